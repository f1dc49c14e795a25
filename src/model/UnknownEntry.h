#pragma once

#include "platform/data/DataError.h"

namespace Metagame {

// Thrown for a card, level or league that isn't in the configuration. Whoever sent its id may have a newer
// configuration, so the game downloads the configurations again before it gives up.
class UnknownEntry : public Platform::DataError {
public:
    using DataError::DataError;
};

}  // namespace Metagame
