#pragma once

#include "gameplay/simulation/receive/IMaxReachWrapper.h"
#include "gameplay/simulation/receive/ReceiveCandidates.h"

class GameStateEntity;

namespace Gameplay {

struct ReceiveStrategyWrapper;

// Where and when a player meets the ball.
struct FreezeData {
    int32_t TicksTillStrokeContact = -1;  // since the ball's launch; negative when the player cannot meet it
    Vector3 ReceivePosition;              // where to run, also when it is in vain
    Vector3 StrokePoint;
    BallScoreCalculatorUtil::ScoreVariables ScoreVariables;
    AdjustedScoreData AdjustedScore;
    Gameplay::StrokeType StrokeType = Gameplay::StrokeType::None;
    float TimeSurplus = -1.0f;
    bool LongCatch = false;  // only with the boost of the long-catch skill

    bool IsValid() const { return TicksTillStrokeContact >= 0; }
};

// The same for a ball that clips the net.
struct LetFreezeData : FreezeData {
    float TimeTillLetReaction = 0.0f;  // seconds until the ball meets the net
    Vector3 BeforeLetReceivePosition;  // where the player would go if the net were not there
};

// Decides where and when a player meets an incoming ball, at the start of its flight. Only the long-catch boost is
// written to the player; everything that must be tried out happens in the match's look-ahead world, which all
// solvers of a match share.
class ReceiveStrategy {
public:
    // Both must outlive the solver. The look-ahead world need not be ready yet.
    ReceiveStrategy(const IMaxReachWrapper& maxReach, ReceiveStrategyWrapper& lookAhead)
        : candidates(maxReach), lookAhead(lookAhead) {}

    FreezeData GetFreezeDataWithoutLet(const GameEntity& player, const GameEntity& ball,
                                       const GameStateEntity& walkArea, const GameStateEntity& rules);
    LetFreezeData GetFreezeDataWithLet(const GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                       const GameStateEntity& rules);
    // The ball's flight is changed during the call only.
    FreezeData GetFreezeDataIgnoringNet(const GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                        const GameStateEntity& rules);
    // The player cannot meet such a ball; he takes a step towards it.
    static FreezeData GetFreezeDataWhenDoesNotCrossNet(const GameEntity& player, const GameEntity& ball);

    // What the last decision was chosen from.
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
