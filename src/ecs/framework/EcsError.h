#pragma once

#include <stdexcept>
#include <string>

namespace Ecs {

// Thrown if the framework is used incorrectly, for example if a component is added twice.
class EcsError : public std::logic_error {
public:
    EcsError(const std::string& message, const std::string& hint) : std::logic_error(message + "\n" + hint) {}
};

}  // namespace Ecs
