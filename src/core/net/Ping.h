#pragma once

#include <optional>
#include <string>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Utils {

// Measures the round-trip time to a host in milliseconds. Returns nothing if the host can't be found or doesn't answer
// within two seconds.
Platform::Task<std::optional<double>> Ping(Platform::Engine& engine, std::string host);

}  // namespace Utils
