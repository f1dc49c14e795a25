#pragma once

#include <stdexcept>
#include <string>

namespace Ecs {

// A broken rule of the entity framework: the fault is in the calling code.
class EcsError : public std::logic_error {
public:
    EcsError(const std::string& message, const std::string& hint) : std::logic_error(message + "\n" + hint) {}
};

}  // namespace Ecs
