#pragma once

#include <cstdint>
#include <string>

#include "core/config/RemoteConfigurationUtil.h"

namespace Gameplay {

enum class ErrorType { None, PolarDisplacement, Count };
enum class ErrorDistributionType { None, Gaussian, Uniform };
enum class PowerDumpType { AbsoluteWhole, AbsoluteCap, RelativeCap, AbsoluteLinear, Count };

// The next two structs are cheats for testers. They change how the local player's strokes are computed.
struct TimeToLandBuffCheatInfo {
    bool Enabled = false;
    float MinTimeToLandBuffOffset = 0.0f;
    float MinNormalizeSpeedTimeToLandBuffered = 0.0f;
};

struct BallHeightScoreCheatInfo {
    bool AbsoluteHeightEnabled = false;
    int32_t ScoreByBallRelativeHeightCurveIndex = 0;
    int32_t ScoreByBallAbsoluteHeightCurveIndex = 0;
    bool HasCheat() const {
        return AbsoluteHeightEnabled || ScoreByBallRelativeHeightCurveIndex > 0 ||
               ScoreByBallAbsoluteHeightCurveIndex > 0;
    }
};

}  // namespace Gameplay

namespace Utils {
enum class ThrottlingType { Disabled, Custom };
}

// The configuration of the running client or server. Don't store copies of its values, because they can change. The
// defaults below are those of the released game. Development builds use a subclass that changes them.
class IRuntimeConfigurationUtil {
public:
    IRuntimeConfigurationUtil() = default;
    IRuntimeConfigurationUtil(const IRuntimeConfigurationUtil&) = delete;
    virtual ~IRuntimeConfigurationUtil() = default;

    // Options for the random error with which strokes miss the point that the player aims at. PowerDumpType selects how
    // strokes are slowed down after balls that were hard to play.
    Gameplay::ErrorType Error = Gameplay::ErrorType::PolarDisplacement;
    Gameplay::ErrorDistributionType ErrorDistribution = Gameplay::ErrorDistributionType::Gaussian;
    bool ErrorMultiplierWithSwipeSpeed = true;
    Gameplay::PowerDumpType PowerDumpType = Gameplay::PowerDumpType::AbsoluteWhole;

    // Indices that select one curve from each list of alternative curves in the gameplay parameters.
    int32_t RadialErrorByScoreIndex = 0;
    int32_t RadialErrorMultiplierByNormalizedSwipeSpeedIndex = 0;
    int32_t NormalizedSpeedByTimeIndex = 0;
    int32_t MaxTimeToLandByNormalizedSwipeLengthIndex = 0;  // has no effect
    int32_t TimeToLandIncreaseByScoreIndex = 0;
    int32_t RelativeNssPenaltyByScoreIndex = 0;

    // Options for the court and the HUD.
    bool ShowFilledError = false;
    bool UseNewExclamationMark = false;  // has no effect
    bool UseFakeNetProjection = true;
    bool SwipeBar = false;
    bool UseAnimationMetadata = true;  // has no effect

    // Settings of the camera during rallies. They are read when a match is set up.
    float TransposerDamping = 0.5f;
    float AimDamping = 0.2f;
    float FrameDamping = 2.0f;
    float FrameSize = 0.88f;
    float FollowLerp = 2.5f;  // has no effect
    float OffsetToMiddle = 1.0f;
    float ScreenHeightOffset = 0.0f;
    float MaxCameraDistance = 16.0f;
    float MinCameraDistance = 5.0f;
    float PlayerAnchorDistance = 3.0f;
    float PlayerAnchorRadius = 1.5f;
    float TransposerY = 16.0f;
    float TransposerZ = -24.0f;
    float ScreenY = 0.5f;

    // Cheats with which developers can change how a match is played.
    bool HandicappedReach = false;
    bool StatsOverride = false;
    std::string StatsOverrideInfo;       // JSON
    float CustomSlowdownFactor = -1.0f;  // if above 0, the client's match runs slower by this factor
    Gameplay::TimeToLandBuffCheatInfo TimeToLandBuffCheat;
    Gameplay::BallHeightScoreCheatInfo BallHeightScoreCheat;

    // Options that turn on debug drawings.
    bool ReachGizmos = false;
    bool ShowErrorDebugger = false;
    bool ShowAnimationTracker = false;
    bool ShowPowerDumpDebug = false;
    bool ShowScoreHeatmapDebug = false;
    bool ShowAutomaticWalkDebug = false;

    // The simulated latency of the connections to the match server and the metagame server, in seconds.
    Utils::ThrottlingType Throttling = Utils::ThrottlingType::Disabled;
    float ThrottlingMean = 0.0f;
    float ThrottlingVariance = 0.0f;
    bool MetagameThrottling = false;
    float MetagameThrottlingMean = 0.0f;
    float MetagameThrottlingVariance = 0.0f;

    bool GlobalFriends = true;  // the friends' ranking also shows players with a similar world rank
    bool FakeFriends = false;   // has no effect
    bool ForceAccountSyncError = false;
    bool DebugEvent = false;       // has no effect
    bool DebugPingRegion = false;  // has no effect
    bool DebugGameState = false;
    bool EnableSkins = false;  // has no effect

    // Returns the settings that the back-end sent at the last login.
    const Utils::RemoteConfigurationUtil& RemoteConfiguration() const { return remoteConfiguration; }
    // Replaces the settings from the back-end, unless the argument is empty.
    virtual void UpdateRemoteConfiguration(const std::optional<Utils::RemoteConfigurationUtil>& configuration) {
        if (configuration) remoteConfiguration = *configuration;
    }

    // The next four functions do nothing in the released game. Development builds override them.
    virtual void UpdateShowAnimationTracker(bool show) {}
    virtual void UpdateThrottling(Utils::ThrottlingType throttling) {}
    virtual void UpdateThrottlingMean(float seconds) {}
    virtual void UpdateThrottlingVariance(float seconds) {}

    bool IsErrorMultiplierWithSwipeSpeedToPlayer() const {
        return Error == Gameplay::ErrorType::PolarDisplacement && ErrorMultiplierWithSwipeSpeed;
    }
    bool IsCustomThrottlingEnabled() const { return Throttling == Utils::ThrottlingType::Custom; }

protected:
    Utils::RemoteConfigurationUtil remoteConfiguration;
};

namespace Utils {
// The configuration of the released game.
class ReleaseRuntimeConfigurationUtil final : public IRuntimeConfigurationUtil {};
}  // namespace Utils
