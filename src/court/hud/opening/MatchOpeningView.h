#pragma once

#include <functional>
#include <string>

#include "court/presentation/surroundings/MessageVFX.h"
#include "match/building/MatchPresentation.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// Calls both players by their names, one after the other, when a match is seen for the first time.
class MatchOpeningView final : public Platform::Behaviour {
public:
    void Setup(const std::string& opponentName, const std::string& playerName, std::function<bool()> shouldOpen);

    void OnStart() override;

    FIELDS(opponent, player)

private:
    Platform::Ref<RefereeMessageVFX> opponent, player;
    std::string opponentName, playerName;
    std::function<bool()> shouldOpen;  // and begins what goes with it
};

// Lets a match begin with a look at the opponent. Who comes back into one is spared it.
void AddMatchOpening(MatchPresentation& match);

}  // namespace Gameplay
