#pragma once

#include <cstdint>
#include <string>

#include "ecs/components/ScoreVariables.h"
#include "match/data/PlayerProfile.h"

namespace Gameplay {
class NewTennisBallTrajectory;
}

namespace Analytics {

struct PointResult;

// The player's results so far in a training session. `elapsedTime` is in whole seconds.
struct PracticeCounts {
    int32_t elapsedTime = 0;
    int32_t totalPoints = 0;
    int32_t ballsWithPoints = 0;
    int32_t ballsWithoutPoints = 0;
};

struct PracticeHit {
    float ballSpeed = 0.0f;
    float ballSpeedOut = 0.0f;
    float distance = 0.0f;
    float ballHeight = 0.0f;
    float ballRelativeHeight = 0.0f;
    Platform::Vector3 playerPosition;
    Platform::Vector3 ballLandingPosition;
    bool ballLandedInbounds = false;
    int32_t ballPoints = 0;
};

// A stroke by the player in a tutorial match.
struct TutorialHit {
    Gameplay::BallScoreCalculatorUtil::ScoreVariables contact;
    bool isServe = false;
    bool ballWillLandInbounds = false;
    Platform::Vector3 opponentPosition;
    Platform::Vector3 playerPosition;
    int32_t playerPoints = 0;
    int32_t opponentPoints = 0;
};

// Counts of the player's strokes and misses in one lesson.
struct DrillCounts {
    int32_t ballsHit = 0;
    int32_t inCourtMisses = 0;
    int32_t sideCourtMisses = 0;
    int32_t outCourtMisses = 0;
    int32_t swipeMisses = 0;
    float normalizedSwipeSpeed = 0.0f;
    int32_t totalStrokes = 0;
};

// Analytics events in training and in the tutorial for new players.
class ITutorialAnalytics {
public:
    virtual ~ITutorialAnalytics() = default;

    // Reports each step at most once per installation.
    virtual void TutorialStepCompleted(const std::string& step) {}

    virtual void SetPracticeMemory(const PracticeCounts& counts) {}
    virtual void ResetPracticeMemory() {}
    virtual void TrainingCampEnter() {}
    virtual void TrainingCampHitBall(const PracticeHit& hit) {}
    virtual void TrainingCampEnd(const PracticeCounts& counts) {}
    virtual void TrainingCampInterruptedOnExit(const PracticeCounts& counts) {}
    virtual void TrainingCampInterruptedOnApplicationPause() {}  // reports the counts that SetPracticeMemory stored

    virtual void SetOnboardMemory(int32_t stage) {}
    virtual void SetOnboardingStartMemory() {}
    virtual void TutorialLetsHitBallsScreen() {}
    virtual void TutorialHitStrongShotsScreen() {}
    virtual void TutorialFinalScreen() {}
    virtual void TutorialWinScreen() {}
    virtual void TutorialStartTrainingMatch() {}
    virtual void TutorialTapScreen() {}
    virtual void TutorialStartMatch(int32_t tourNumber, const std::string& matchId,
                                    const Gameplay::PlayerProfile& player, const Gameplay::PlayerProfile& opponent) {}
    virtual void TutorialHitBall(const TutorialHit& hit, const Gameplay::NewTennisBallTrajectory& trajectory) {}
    virtual void TutorialPointHappenedEvent(const PointResult& point) {}
    virtual void TutorialWonMatch(int32_t opponentScore, int32_t softCurrencyDelta) {}
    virtual void TutorialLostMatch(int32_t playerScore, int32_t softCurrencyDelta) {}
    virtual void TutorialPointsRoundChanged(int32_t round, const DrillCounts& counts) {}
    virtual void TutorialStepChanged(int64_t elapsedTime, int32_t tutorialStep, const DrillCounts& counts) {}
    virtual void TutorialUpgradeRacket(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost) {}
    virtual void TutorialChangeName(const std::string& newNick) {}
    virtual void TutorialCompleted() {}
};

}  // namespace Analytics
