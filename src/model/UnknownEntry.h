#pragma once

#include "platform/data/DataError.h"

namespace Metagame {

// A card, level or league that a configuration does not have. Whoever names it may know a newer one.
class UnknownEntry : public Platform::DataError {
public:
    using DataError::DataError;
};

}  // namespace Metagame
