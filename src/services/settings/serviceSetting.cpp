/*
 * Looks a setting up in the data folder first, so its entry wins over the content folder's, even
 * when empty.
 */
#include "services/settings/serviceSetting.hpp"

std::string serviceSetting(const std::string& name) {
  for (auto& folder : {Files::data(), Files::content()}) {
    auto values = Files::readValues(folder + "/services.txt");
    if (auto found = values.find(name); found != values.end()) return found->second;
  }
  return "";
}
