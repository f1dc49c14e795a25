#pragma once

#include "gameplay/simulation/receive/IMaxReachWrapper.h"
#include "gameplay/simulation/receive/ReceiveCandidates.h"

class GameStateEntity;

namespace Gameplay {

struct ReceiveStrategyWrapper;

// Where and when a player strikes the ball.
struct FreezeData {
    int32_t TicksTillStrokeContact = -1;  // since the opponent's stroke; negative if the player can't reach the ball
    Vector3 ReceivePosition;              // where the player runs, even if they can't reach the ball
    Vector3 StrokePoint;
    BallScoreCalculatorUtil::ScoreVariables ScoreVariables;
    AdjustedScoreData AdjustedScore;
    Gameplay::StrokeType StrokeType = Gameplay::StrokeType::None;
    float TimeSurplus = -1.0f;
    bool LongCatch = false;  // whether the player needs the speed boost from their racket string

    bool IsValid() const { return TicksTillStrokeContact >= 0; }
};

// Where and when a player strikes a ball that clips the net first.
struct LetFreezeData : FreezeData {
    float TimeTillLetReaction = 0.0f;  // seconds until the ball touches the net
    Vector3 BeforeLetReceivePosition;  // where the player would run if the net weren't there
};

// Decides where and when the receiver will strike the ball, as soon as the opponent has struck it. To find out,
// simulates the players and the ball in a private copy of the match, the look-ahead world. The match itself doesn't
// change, except for the player's long-catch boost.
class ReceiveStrategy {
public:
    // Both arguments must outlive this object. `lookAhead` may still be empty during construction.
    ReceiveStrategy(const IMaxReachWrapper& maxReach, ReceiveStrategyWrapper& lookAhead)
        : candidates(maxReach), lookAhead(lookAhead) {}

    FreezeData GetFreezeDataWithoutLet(const GameEntity& player, const GameEntity& ball,
                                       const GameStateEntity& walkArea, const GameStateEntity& rules);
    LetFreezeData GetFreezeDataWithLet(const GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                       const GameStateEntity& rules);
    // Plans the stroke as if there were no net. Changes the ball's flight for this, but restores it before returning.
    FreezeData GetFreezeDataIgnoringNet(const GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                        const GameStateEntity& rules);
    // Returns where the player runs if the ball doesn't get over the net. They can't strike it, so they only take a
    // step towards it.
    static FreezeData GetFreezeDataWhenDoesNotCrossNet(const GameEntity& player, const GameEntity& ball);

    // The possible receive positions that the last decision was based on.
    const ReceiveCandidates& Candidates() const { return candidates; }

private:
    FreezeData GetFreezeByReceivePosition(const GameEntity& player, const GameEntity& ball,
                                          const GameStateEntity& walkArea, const GameStateEntity& rules,
                                          int32_t ticksUnableToMove, Vector3 preview);
    PlayerStartReceiveState GetPlayerReceiveStartState(const GameEntity& player, int32_t ticks, Vector3 receivePosition,
                                                       const GameStateEntity& rules);
    FreezeData GetFreezeOnClosestReceivePosition(const GameEntity& player, const GameEntity& ball,
                                                 const GameStateEntity& walkArea, Vector3 position);
    FreezeData GetFreezingTickByIteration(int32_t ticksTillPoint, const GameEntity& player, const GameEntity& ball,
                                          const GameStateEntity& walkArea, Vector3 attempt);
    Vector3 GetHighestTimeSurplusPosition(const PlayerStartReceiveState& start, float power) const;

    ReceiveCandidates candidates;
    ReceiveStrategyWrapper& lookAhead;
};

}  // namespace Gameplay
