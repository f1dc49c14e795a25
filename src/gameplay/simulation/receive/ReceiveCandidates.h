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

// A point of the ball's path at which it might be struck.
struct BallPositionData {
    bool IsValid = false;
    float ParametricTime = 0.0f;
    Vector3 BallPosition;
    Vector3 BallVelocity;
    bool IsVolley = false;
    // How high the ball stands over the middle of the net, in degrees.
    float PositioningAngleWithNet = 0.0f;
};

// What speaks for a candidate besides the shot that it allows.
struct AdjustedScoreData {
    float BallAngleAdjustment = 0.0f;
    float InputPositionAdjustment = 0.0f;
    float StrokePowerAdjustment = 0.0f;
};

// A place from which the player could strike the ball at one of those points.
struct ScoreData {
    float Score = 0.0f;
    Vector3 CharacterReceivePosition;
    // Seconds between the player's arrival and the ball's.
    float TimeSurplus = 0.0f;
    AdjustedScoreData AdjustedScore;
    BallPositionData Ball;
    BallScoreCalculatorUtil::ScoreVariables ScoreVariables;

    // Whether the player is there in time and can swing by then.
    bool IsFullyReachable() const { return TimeSurplus >= 0.0f && ScoreVariables.HandicapTime >= 0.0f; }
};

// Finds the places from which a player could strike an incoming ball, and grades them. The candidates are there until
// the next search of any match: they would be a quarter of what a match takes.
class ReceiveCandidates {
public:
    static constexpr int VolleyBallPositionSamples = 10;
    static constexpr int BouncedBallPositionSamples = 20;
    using Samples = std::array<BallPositionData, VolleyBallPositionSamples + BouncedBallPositionSamples>;

    // The wrapper must outlive this.
    explicit ReceiveCandidates(const IMaxReachWrapper& maxReach) : maxReach(maxReach) {}

    // Afterwards there is at least one candidate, if only one that cannot be reached.
    void PickScoreData(const GameEntity& player, const Platform::Rect& walkArea, const ECSFlightStateComponent& flight,
                       float timeUnableToMove, const PlayerStartReceiveState& start);

    // The best candidates in three respects. Each may be missing but the highest score.
    struct Best {
        ScoreData* LongCatch;              // most time to spare
        ScoreData* HighestReachableScore;  // the best shot of those in reach
        ScoreData* QuickCatch;             // in time for it, and closest to being able to swing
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
