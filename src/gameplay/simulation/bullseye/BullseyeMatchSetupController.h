#pragma once

#include <vector>

#include "model/cards/ItemTypes.h"
#include "platform/data/Fields.h"
#include "platform/math/Vector2.h"

namespace Gameplay {

// A target on the ground, with up to three rings. All rings have the same radius, so a ball hits all of them at once.
// Only the most valuable ring counts: A, then B, then C.
struct BullseyeSetupTargetKeyController {
    Platform::Vector2 Position;  // x and z on the ground
    float Radius = 0.7f;
    bool HasRingA = false;
    bool HasRingB = false;
    bool HasRingC = false;

    float RadiusA() const { return HasRingA ? Radius : 0.0f; }
    float RadiusB() const { return HasRingB ? Radius : 0.0f; }
    float RadiusC() const { return HasRingC ? Radius : 0.0f; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("position", self.Position);
        visit("radius", self.Radius);
        visit("hasRingA", self.HasRingA);
        visit("hasRingB", self.HasRingB);
        visit("hasRingC", self.HasRingC);
    }
};

struct BullseyeSetupTurnController {
    int32_t BallCount = 0;
    std::vector<BullseyeSetupTargetKeyController> TargetKeys;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ballCount", self.BallCount);
        visit("targetKeys", self.TargetKeys);
    }
};

// The setup of a Bullseye match: the balls and targets of each turn, the score of each ring, and the player's cards.
class BullseyeMatchSetupController {
public:
    const std::vector<BullseyeSetupTurnController>& Turn() const { return turns; }
    int32_t ScoreA() const { return scoreA; }
    int32_t ScoreB() const { return scoreB; }
    int32_t ScoreC() const { return scoreC; }
    // The number of targets that are created for a match. A turn may use fewer targets, but not more.
    int32_t MaxTargetCount() const { return maxTargetCount; }
    int32_t TotalBallsGet() const { return CurrentTurnBallCountStart(0); }
    // Returns the total number of balls in this turn and all later turns.
    int32_t CurrentTurnBallCountStart(int32_t turn) const;
    // Converts the number of balls left in the whole match to the number left in this turn.
    int32_t BallsLeftInTurn(int32_t turn, int32_t ballsLeft) const {
        return ballsLeft - CurrentTurnBallCountStart(turn + 1);
    }

    const std::vector<Metagame::ServerItem>& CharacterItem() const { return characterItems; }
    void SetCharacterItem(std::vector<Metagame::ServerItem> items) { characterItems = std::move(items); }

    // Throws a DataError if a turn has more than maxTargetCount targets.
    void OnLoaded() const;

    FIELDS(turns, scoreA, scoreB, scoreC, maxTargetCount, characterItems)

private:
    std::vector<BullseyeSetupTurnController> turns;
    int32_t scoreA = 30;
    int32_t scoreB = 20;
    int32_t scoreC = 10;
    int32_t maxTargetCount = 6;
    std::vector<Metagame::ServerItem> characterItems;
};

}  // namespace Gameplay
