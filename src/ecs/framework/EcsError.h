#pragma once

#include <stdexcept>
#include <string>

namespace Ecs {

// Thrown if code uses the entity framework incorrectly, for example if it adds the same component twice.
class EcsError : public std::logic_error {
public:
    EcsError(const std::string& message, const std::string& hint) : std::logic_error(message + "\n" + hint) {}
};

}  // namespace Ecs
