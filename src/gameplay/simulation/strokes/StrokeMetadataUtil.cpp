#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"

#include "core/logging/Logger.h"
#include "platform/math/Mathf.h"

namespace Gameplay::StrokeMetadataUtil {

namespace {

int32_t Ticks(float seconds, float unscaledFixedDeltaTime) {
    return Platform::Mathf::RoundToInt(seconds / unscaledFixedDeltaTime);
}

}  // namespace

const PrepareAnimationInfo& GetAnimatorPrepareType(StrokeType type, const AnimationMetadata& metadata) {
    static const PrepareAnimationInfo None{.Name = "None", .PrepareDuration = 0.2f};
    if (const PrepareAnimationInfo* found = metadata.FindPrepare(type)) return *found;
    Logger::LogError("Prepare animation not found for type {prepareGraphType} ({strokeType})",
                     static_cast<int32_t>(metadata.PrepareState(type)), static_cast<int32_t>(type));
    return None;
}

const SwingAnimationInfo& GetAnimatorSwingType(StrokeType type, const AnimationMetadata& metadata) {
    static const SwingAnimationInfo None{.Name = "None",
                                         .StrokeAnimationDuration = 0.5f,
                                         .StrokeContactTime = 0.1f,
                                         .RootMotion = Platform::AnimationCurve({{.time = 0.0f}, {.time = 0.5f}})};
    if (const SwingAnimationInfo* found = metadata.FindSwing(type)) return *found;
    Logger::LogError("Swing animation not found for type {swingGraphType} ({strokeType})",
                     static_cast<int32_t>(metadata.SwingState(type)), static_cast<int32_t>(type));
    return None;
}

int32_t GetPrepareAnimationTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                        const AnimationMetadata& metadata) {
    return Ticks(GetAnimatorPrepareType(type, metadata).PrepareDuration, unscaledFixedDeltaTime);
}

int32_t GetStrokeTickDuration(StrokeType type, float unscaledFixedDeltaTime, const AnimationMetadata& metadata) {
    return Ticks(GetAnimatorSwingType(type, metadata).StrokeAnimationDuration, unscaledFixedDeltaTime);
}

int32_t GetStrokeContactTimeTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                         const AnimationMetadata& metadata) {
    return Ticks(GetAnimatorSwingType(type, metadata).StrokeContactTime, unscaledFixedDeltaTime);
}

float GetStrokeRecoverDistance(StrokeType type, const AnimationMetadata& metadata) {
    return GetAnimatorSwingType(type, metadata).RecoverDistance();
}

}  // namespace Gameplay::StrokeMetadataUtil
