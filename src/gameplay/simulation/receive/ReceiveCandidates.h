#pragma once

#include <array>
#include <vector>

#include "ecs/components/ScoreVariables.h"
#include "ecs/components/StrokeType.h"
#include "gameplay/simulation/receive/PlayerStartReceiveState.h"
#include "platform/math/Rect.h"

class GameEntity;

namespace Gameplay {

class IMaxReachWrapper;
struct ECSFlightStateComponent;

// A point on the ball's path where the player could strike it.
struct BallPositionData {
    bool IsValid = false;
    float ParametricTime = 0.0f;
    Vector3 BallPosition;
    Vector3 BallVelocity;
    bool IsVolley = false;
    // The angle above the horizontal, in degrees, at which the ball is seen from the middle of the net: 90 if the ball
    // is straight above. The viewpoint is as high as the net at the place where the ball crosses it.
    float PositioningAngleWithNet = 0.0f;
};

// Bonuses and penalties that are added to the accuracy score when the possible receive positions are compared.
struct AdjustedScoreData {
    float BallAngleAdjustment = 0.0f;
    float InputPositionAdjustment = 0.0f;
    float StrokePowerAdjustment = 0.0f;
};

// A candidate: a position from which the player could strike the ball at a certain point of its path.
struct ScoreData {
    float Score = 0.0f;
    Vector3 CharacterReceivePosition;
    // How many seconds earlier than the ball the player arrives. Negative if the ball arrives first.
    float TimeSurplus = 0.0f;
    AdjustedScoreData AdjustedScore;
    BallPositionData Ball;
    BallScoreCalculatorUtil::ScoreVariables ScoreVariables;

    // Returns true if the player arrives before the ball and has enough time to swing.
    bool IsFullyReachable() const { return TimeSurplus >= 0.0f && ScoreVariables.HandicapTime >= 0.0f; }
};

// Finds and scores the positions from which a player could strike an incoming ball. All matches on a thread share one
// list of candidates, so the candidates are only valid until the next search on the same thread. Separate lists would
// take up a quarter of each match's memory.
class ReceiveCandidates {
public:
    static constexpr int VolleyBallPositionSamples = 10;
    static constexpr int BouncedBallPositionSamples = 20;
    using Samples = std::array<BallPositionData, VolleyBallPositionSamples + BouncedBallPositionSamples>;

    // `maxReach` must outlive this object.
    explicit ReceiveCandidates(const IMaxReachWrapper& maxReach) : maxReach(maxReach) {}

    // Searches for candidates. Always finds at least one, but it can be one that the player can't reach.
    void PickScoreData(const GameEntity& player, const Platform::Rect& walkArea, const ECSFlightStateComponent& flight,
                       float timeUnableToMove, const PlayerStartReceiveState& start);

    // The best candidates by three different criteria. `LongCatch` and `QuickCatch` are meant for players whose racket
    // string helps them to reach the ball. Both can be null.
    struct Best {
        ScoreData* LongCatch;              // the player has the most time to spare
        ScoreData* HighestReachableScore;  // the best score of all that the player can reach
        ScoreData* QuickCatch;             // the player arrives in time and has the most time to swing
    };
    Best PickBestScoreData();

    const Samples& GetBallPositionData() const { return samples; }
    const std::vector<ScoreData>& GetScoreData() const { return candidates; }

private:
    class Grading;

    void SampleFlight(const ECSFlightStateComponent& flight, int first, int count, float from, float to);
    void FindReceiveSmashPositions(const Grading& grading);
    void FindFrontAndBackhandPositions(const Grading& grading, const BallPositionData& ball);

    const IMaxReachWrapper& maxReach;
    Samples samples;
    static thread_local std::vector<ScoreData> candidates;
};

}  // namespace Gameplay
