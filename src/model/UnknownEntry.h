#pragma once

#include "platform/data/DataError.h"

namespace Metagame {

// Thrown if a card, level or league isn't in the configuration. It might exist only in a newer configuration, so the
// game updates its configurations and tries again before it gives up.
class UnknownEntry : public Platform::DataError {
public:
    using DataError::DataError;
};

}  // namespace Metagame
