#pragma once

#include <optional>
#include <string>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Utils {

// How many milliseconds a host takes to echo. Nothing when it does not within two seconds, or cannot be
// found.
Platform::Task<std::optional<double>> Ping(Platform::Engine& engine, std::string host);

}  // namespace Utils
