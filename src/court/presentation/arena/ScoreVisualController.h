#pragma once

#include "court/presentation/arena/NumberDisplayController.h"

namespace Gameplay {

// The scoreboard in an arena. It can show the same number on several panels.
class ScoreVisualController final : public Platform::Behaviour {
public:
    using Panels = std::vector<Platform::Ref<NumberDisplayController>>;

    Panels homeScores, opponentScores, ballSpeeds, bullseyeScores;
    std::vector<Platform::Ref<Platform::SceneObject>> scoreObjects;  // what ShowScoreObj and HideScoreObj show and hide

    void SetHomeScore(int32_t number) { Show(homeScores, number); }
    void SetOpponentScore(int32_t number) { Show(opponentScores, number); }
    void SetBullseyeScore(int32_t number) { Show(bullseyeScores, number); }
    // Waits `delay` seconds, then shows a ball's speed. Clears the speed `duration` seconds after this call, or never
    // if `duration` is 0.
    void SetBallSpeed(float number, float delay, float duration);
    void ResetBallSpeed() { Clear(ballSpeeds); }
    void ResetDisplays();
    // Shows or hides all numbers, but not the scoreboard itself.
    void SetNumbersShown(bool shown);

    void ShowScoreObj() { SetShown(true); }
    void HideScoreObj() { SetShown(false); }

private:
    void Show(const Panels& panels, int32_t number);
    static void Clear(const Panels& panels);
    void SetShown(bool shown);

    std::vector<int32_t> digits;  // a buffer that Show reuses
};

// Returns the arena's scoreboard, or null if the arena has none. The first call for an arena sets its scoreboard up.
ScoreVisualController* ScoreboardOf(const Platform::SceneObject& arena);

}  // namespace Gameplay
