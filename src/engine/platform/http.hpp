#pragma once
// Requests to web servers. They travel in the background; answers come at the beginning of a frame.
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/ref.hpp"

namespace eng::Http {

struct Reply {
  std::string error;  ///< of the network or the server's refusal; empty when all went well
  std::string body;
};
/// Sent in this order, encoded for the web.
using Form = std::vector<std::pair<std::string, std::string>>;
using Done = std::function<void(const Reply&)>;

/// The owner's end drops the answer, not the request.
void post(Alive* owner, const std::string& address, const Form&, Done);
void get(Alive* owner, const std::string& address, Done);

}  // namespace eng::Http
