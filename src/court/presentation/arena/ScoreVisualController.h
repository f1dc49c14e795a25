#pragma once

#include "court/presentation/arena/NumberDisplayController.h"

namespace Gameplay {

// The scoreboard that stands in an arena. Several panels may show the same number.
class ScoreVisualController final : public Platform::Behaviour {
public:
    using Panels = std::vector<Platform::Ref<NumberDisplayController>>;

    Panels homeScores, opponentScores, ballSpeeds, bullseyeScores;
    std::vector<Platform::Ref<Platform::SceneObject>> scoreObjects;  // shown and hidden as a whole

    void SetHomeScore(int32_t number) { Show(homeScores, number); }
    void SetOpponentScore(int32_t number) { Show(opponentScores, number); }
    void SetBullseyeScore(int32_t number) { Show(bullseyeScores, number); }
    // Shows it after the delay, and clears it when the duration has passed since the call; 0: it stays.
    void SetBallSpeed(float number, float delay, float duration);
    void ResetBallSpeed() { Clear(ballSpeeds); }
    void ResetDisplays();
    // Whether its numbers are seen at all.
    void SetNumbersShown(bool shown);

    void ShowScoreObj() { SetShown(true); }
    void HideScoreObj() { SetShown(false); }

private:
    void Show(const Panels& panels, int32_t number);
    static void Clear(const Panels& panels);
    void SetShown(bool shown);

    std::vector<int32_t> digits;  // of the number that is shown right now
};

// That of an arena, which it gets with the first call. None where the arena has no scoreboard.
ScoreVisualController* ScoreboardOf(const Platform::SceneObject& arena);

}  // namespace Gameplay
