/*
 * Declares a system that keeps the latest debug texts between frames and hides the timed ones when
 * they get old. The static methods only format their arguments, so they work without a match.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Shows developers the latest swipe, and how the accuracy score for returning the opponent's ball was calculated.
class ECSDebugHUDSystem final : public Ecs::IExecuteSystem {
public:
    // The system keeps references to the time and the game context, so both must outlive it.
    ECSDebugHUDSystem(const Platform::Time& time, GameContext& game, InputContext& input);
    void Execute() override;

    static std::string GetSwipeText(float milliseconds, float percentOfSpeed);
    static std::string GetAdjustedScore(float ballScore, float angle, float inputPosition, float power);
    static std::string GetBallScore(float ballScore, float height, float distance, float speed, float handicap);

private:
    void ReadSwipe();
    void ReadOpponentsShot();
    void ReadStrokeTypes();
    std::string GetDebugString() const;
    // A message is no longer recent when its age is exactly MessageShowTime.
    bool IsRecent(double timestamp) const { return time.time - timestamp < MessageShowTime; }

    static constexpr double MessageShowTime = 3.0;  // in seconds

    const Platform::Time& time;
    GameContext& game;
    const Ecs::Group<GameEntity>&views, &swipes, &swipers, &balls, &players;
    const Ecs::Group<InputEntity>& ballInputs;
    // Starting at -3 makes both timestamps too old even at time 0, so no empty swipe or score
    // lines appear before the first input.
    double swipeTimestamp = -MessageShowTime, scoresTimestamp = -MessageShowTime;
    std::string swipeText, adjustedScoreText, rawScoreText, localStroke, opponentStroke;
};

}  // namespace Gameplay
