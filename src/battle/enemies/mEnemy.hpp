#pragma once
// An enemy on the battlefield.
#include "battle/views/vEnemy.hpp"

class mEnemy : public Alive {
 public:
  CLASS(mEnemy)
  STATE(Ref<vEnemy>, view);
};
