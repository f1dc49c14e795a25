#include "core/config/DebugRuntimeConfigurationUtil.h"

#include <algorithm>

#include "core/device/Preferences.h"

using Marrowvale::Preferences;

namespace Utils {

namespace {

template <class T>
void Read(const Preferences& preferences, const char* key, T& value) {
    if constexpr (std::is_same_v<T, float>) {
        value = preferences.GetFloat(key, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = preferences.GetString(key, value);
    } else if constexpr (std::is_same_v<T, bool>) {
        value = preferences.GetInt(key, value) != 0;
    } else {
        auto number = preferences.GetInt(key, static_cast<int32_t>(value));
        if constexpr (requires { T::Count; }) number = std::min(number, static_cast<int32_t>(T::Count) - 1);
        value = static_cast<T>(number);
    }
}

void Write(Preferences& preferences, const char* key, float value) { preferences.SetFloat(key, value); }
void Write(Preferences& preferences, const char* key, const std::string& value) { preferences.SetString(key, value); }
template <class T>
void Write(Preferences& preferences, const char* key, T value) {
    preferences.SetInt(key, static_cast<int32_t>(value));
}

}  // namespace

template <class Visitor>
void DebugRuntimeConfigurationUtil::VisitStored(Visitor&& visit) {
    visit(DebugEvent, "enable_debug_event");
    visit(DebugPingRegion, "enable_debug_ping_region");
    visit(DebugGameState, "enable_debug_game_state");
    visit(Error, "error_type");
    visit(ErrorDistribution, "error_distribution_type");
    visit(PowerDumpType, "power_dump_mode");
    visit(ReachGizmos, "reach_gizmos");
    visit(FakeFriends, "fake_friends");
    visit(ForceAccountSyncError, "force_account_sync_error");
    visit(HandicappedReach, "handicapped_reach");
    visit(StatsOverride, "stats_override");
    visit(StatsOverrideInfo, "stats_override_info");
    visit(TimeToLandBuffCheat.Enabled, "timeToLandBuffEnabled");
    visit(TimeToLandBuffCheat.MinTimeToLandBuffOffset, "minTimeToLandBuffOffset");
    visit(TimeToLandBuffCheat.MinNormalizeSpeedTimeToLandBuffered, "minNormalizedSwipeSpeedBuffered");
    visit(ShowErrorDebugger, "error_debugger");
    visit(Throttling, "throttling");
    visit(ShowAnimationTracker, "animation_tracker");
    visit(ShowPowerDumpDebug, "power_dump_debug");
    visit(ShowScoreHeatmapDebug, "score_heatmap_debug");
    visit(ShowAutomaticWalkDebug, "automatic_walk_debug");
    visit(UseAnimationMetadata, "use_animation_metadata");
    visit(ThrottlingMean, "throttling_mean");
    visit(ThrottlingVariance, "throttling_variance");
    visit(RadialErrorByScoreIndex, "radial_error_by_score_index");
    visit(RadialErrorMultiplierByNormalizedSwipeSpeedIndex, "radial_error_multiplier_by_normalized_speed_index");
    visit(NormalizedSpeedByTimeIndex, "normalized_speed_by_time_index");
    visit(MaxTimeToLandByNormalizedSwipeLengthIndex, "max_time_to_land_by_normalized_swipe_length_index");
    visit(TimeToLandIncreaseByScoreIndex, "time_to_land_increase_by_score_index");
    visit(RelativeNssPenaltyByScoreIndex, "relative_nss_penalty_by_score_index");
    visit(BallHeightScoreCheat.AbsoluteHeightEnabled, "enabledScoreByBallAbsoluteHeight");
    visit(BallHeightScoreCheat.ScoreByBallRelativeHeightCurveIndex, "scoreByBallHeightCurveIndex");
    visit(BallHeightScoreCheat.ScoreByBallAbsoluteHeightCurveIndex, "scoreByBallAbsoluteHeightCurveIndex");
    visit(GlobalFriends, "global_friends");
    visit(MetagameThrottling, "metagame_throttling");
    visit(MetagameThrottlingMean, "metagame_throttling_mean");
    visit(MetagameThrottlingVariance, "metagame_throttling_variance");
    visit(ShowFilledError, "show_filled_error");
    visit(TransposerDamping, "transposer_damping");
    visit(AimDamping, "aim_damping");
    visit(FrameDamping, "frame_damping");
    visit(FrameSize, "frame_size");
    visit(FollowLerp, "follow_lerp");
    visit(OffsetToMiddle, "offset_middle");
    visit(ScreenHeightOffset, "screen_height_offset");
    visit(MaxCameraDistance, "max_camera_distance");
    visit(MinCameraDistance, "min_camera_distance");
    visit(PlayerAnchorDistance, "player_anchor_distance");
    visit(PlayerAnchorRadius, "player_anchor_radius");
    visit(TransposerY, "transposer_y");
    visit(TransposerZ, "transposer_z");
    visit(ScreenY, "screen_y");
    visit(NewOnboarding, "new_onboarding");
    visit(DisableStrongShotTutorial, "disable_strong_shot_tutorial");
    visit(EnableSequencedTargetHitPractice, "enable_sequenced_target_hit_practice");
    visit(EnableSkins, "enable_skins");
}

DebugRuntimeConfigurationUtil::DebugRuntimeConfigurationUtil(Preferences& preferences) : preferences(preferences) {
    TimeToLandBuffCheat.MinTimeToLandBuffOffset = 0.4f;
    TimeToLandBuffCheat.MinNormalizeSpeedTimeToLandBuffered = 0.7f;
    ThrottlingMean = MetagameThrottlingMean = 0.5f;
    ThrottlingVariance = MetagameThrottlingVariance = 0.25f;
    VisitStored([&](auto& value, const char* key) { Read(preferences, key, value); });
    ApplyOverrides();
}

void DebugRuntimeConfigurationUtil::Store(const void* changed) {
    VisitStored([&](auto& value, const char* key) {
        if (&value == changed) Write(preferences, key, value);
    });
    preferences.Save();
}

void DebugRuntimeConfigurationUtil::UpdateRemoteConfiguration(
    const std::optional<RemoteConfigurationUtil>& configuration) {
    IRuntimeConfigurationUtil::UpdateRemoteConfiguration(configuration);
    ApplyOverrides();
}

void DebugRuntimeConfigurationUtil::Override(const char* key, bool enable) {
    preferences.SetInt(key, enable);
    preferences.Save();
    ApplyOverrides();
}

void DebugRuntimeConfigurationUtil::ApplyOverrides() {
    remoteConfiguration.EnableSkins = preferences.GetInt("enable_skins", 1) != 0;
    remoteConfiguration.EnableTournaments = preferences.GetInt("enable_tournaments", 1) != 0;
    remoteConfiguration.EnableBullseye = preferences.GetInt("enable_bullseye", 1) != 0;
}

}  // namespace Utils
