#pragma once
// Addresses, ids and switches of the outside services; content/services.txt explains them.
#include <string>

/// Empty when it isn't set.
std::string serviceSetting(const std::string& name);
