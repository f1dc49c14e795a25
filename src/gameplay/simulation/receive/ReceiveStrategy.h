#pragma once

#include "gameplay/simulation/receive/IMaxReachWrapper.h"
#include "gameplay/simulation/receive/ReceiveCandidates.h"

class GameStateEntity;

namespace Gameplay {

struct ReceiveStrategyWrapper;

// Where and when a player strikes the ball.
struct FreezeData {
    int32_t TicksTillStrokeContact = -1;  // since the ball was struck; negative if the player can't reach the ball
    Vector3 ReceivePosition;              // where the player runs, even if they can't reach the ball
    Vector3 StrokePoint;
    BallScoreCalculatorUtil::ScoreVariables ScoreVariables;
    AdjustedScoreData AdjustedScore;
    Gameplay::StrokeType StrokeType = Gameplay::StrokeType::None;
    float TimeSurplus = -1.0f;
    bool LongCatch = false;  // whether this needs the speed boost of the long-catch skill

    bool IsValid() const { return TicksTillStrokeContact >= 0; }
};

// Where and when a player strikes a ball that clips the net first.
struct LetFreezeData : FreezeData {
    float TimeTillLetReaction = 0.0f;  // seconds until the ball touches the net
    Vector3 BeforeLetReceivePosition;  // where the player would go without the net
};

// Decides at the start of a ball's flight where and when the receiver strikes it. Changes nothing in the match except
// the player's long-catch boost. Simulations run in the match's look-ahead world, which all strategies of the match
// share.
class ReceiveStrategy {
public:
    // Both arguments must outlive this object. The look-ahead world can still be empty here.
    ReceiveStrategy(const IMaxReachWrapper& maxReach, ReceiveStrategyWrapper& lookAhead)
        : candidates(maxReach), lookAhead(lookAhead) {}

    FreezeData GetFreezeDataWithoutLet(const GameEntity& player, const GameEntity& ball,
                                       const GameStateEntity& walkArea, const GameStateEntity& rules);
    LetFreezeData GetFreezeDataWithLet(const GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                       const GameStateEntity& rules);
    // Changes the ball's flight temporarily, and restores it before returning.
    FreezeData GetFreezeDataIgnoringNet(const GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                        const GameStateEntity& rules);
    // The player can't reach a ball that stays in the net, and only takes a step towards it.
    static FreezeData GetFreezeDataWhenDoesNotCrossNet(const GameEntity& player, const GameEntity& ball);

    // The candidates from which the last decision was made.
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
