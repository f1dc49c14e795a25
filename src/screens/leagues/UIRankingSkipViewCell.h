#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A row that says how many players are missing between two parts of a ranking.
class UIRankingSkipViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> positionsLabel;

    FIELDS(positionsLabel)
};

}  // namespace Marrowvale
