#pragma once

#include <cstdint>

// The sounds that game systems can request, and the values that the parameters of these requests can have.
namespace Audio {

enum class AudioEventType : int32_t {
    Stroke,
    StrokeCollision,
    Footstep,
    BallHit,
    NetHit,
    NetStripeHit,
    DialogEvent,  // its parameter is a GameState, as for CrowdReaction
    StrokeCounterRTCP,
    StrokeCounterOneShotRTCP,
    PlayerVO,
    UmpireScoreOneShotVO,
    UmpireScoreVO,
    CrowdReaction,
    BullsEyeScore,
    BallMachineLaunch,
    PracticeTargetHit
};

enum class PlayerEffortLevel : int32_t { None = -1, Light, Medium, Strong };
enum class PlayerVOType : int32_t { CongratulateSelf, Effort, Fatigue, Serve, UpsetWithSelf };
enum class UmpireScoreOneShot : int32_t { Advantage, Deuce, MatchPoint };
// The sound that a racket's strings make when they hit the ball.
enum class StringSfxType : int32_t { Common, Fart };

}  // namespace Audio
