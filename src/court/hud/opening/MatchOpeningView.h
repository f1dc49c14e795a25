#pragma once

#include <functional>
#include <string>

#include "court/presentation/surroundings/MessageVFX.h"
#include "match/building/MatchPresentation.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// At the start of a match, announces both players by name, one after the other.
class MatchOpeningView final : public Platform::Behaviour {
public:
    void Setup(const std::string& opponentName, const std::string& playerName, std::function<bool()> shouldOpen);

    void OnStart() override;

    FIELDS(opponent, player)

private:
    Platform::Ref<RefereeMessageVFX> opponent, player;
    std::string opponentName, playerName;
    std::function<bool()> shouldOpen;  // starts the camera's close-up; returns false to skip the opening
};

// Opens the match with a close-up of the opponent. Does nothing once a point has been played, so that players who
// rejoin a match don't see the opening again.
void AddMatchOpening(MatchPresentation& match);

}  // namespace Gameplay
