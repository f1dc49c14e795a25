#pragma once

#include "platform/data/DataError.h"

namespace Metagame {

// Thrown for a card, level or league that isn't in the configuration. The sender of the id may have a newer one, so the
// game updates its configurations and tries again before it gives up.
class UnknownEntry : public Platform::DataError {
public:
    using DataError::DataError;
};

}  // namespace Metagame
