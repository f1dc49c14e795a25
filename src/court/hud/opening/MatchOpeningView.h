#pragma once

#include <functional>
#include <string>

#include "court/presentation/surroundings/MessageVFX.h"
#include "match/building/MatchPresentation.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// Announces both players by name, one after the other, at the start of a match.
class MatchOpeningView final : public Platform::Behaviour {
public:
    void Setup(const std::string& opponentName, const std::string& playerName, std::function<bool()> shouldOpen);

    void OnStart() override;

    FIELDS(opponent, player)

private:
    Platform::Ref<RefereeMessageVFX> opponent, player;
    std::string opponentName, playerName;
    std::function<bool()> shouldOpen;  // also starts the camera if it returns true
};

// Starts a match with a close view of the opponent. It's skipped once a point has been played, so players who rejoin a
// match don't see it again.
void AddMatchOpening(MatchPresentation& match);

}  // namespace Gameplay
