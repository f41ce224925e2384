#pragma once
// Which class models which kind of gun or enemy. A class enters itself, in its own .cpp file beside REGISTER:
//
//   static const bool knownKinds = EnemyKinds::add<mEnemyArtillery>({"Artillery"});
//   static const bool known = GunKinds::add<mCannon_rc3>({31, 33});
#include <initializer_list>
#include <map>
#include <memory>
#include <string>

template <class Base, class Key>
class Kinds {
 public:
  template <class Kind>
  static bool add(std::initializer_list<Key> keys) {
    for (auto& key : keys) makers()[key] = []() -> std::unique_ptr<Base> { return std::make_unique<Kind>(); };
    return true;
  }
  /// A new model; a plain `Base` when nothing is known of the key.
  static std::unique_ptr<Base> make(const Key& key) {
    auto found = makers().find(key);
    return found == makers().end() ? std::make_unique<Base>() : found->second();
  }

 private:
  using Make = std::unique_ptr<Base> (*)();
  static std::map<Key, Make>& makers() {
    static std::map<Key, Make> table;
    return table;
  }
};

class mCannon;
class mEnemy;
using EnemyKinds = Kinds<mEnemy, std::string>;  ///< by the enemy's name
using GunKinds = Kinds<mCannon, int>;           ///< by the cannon model's id
