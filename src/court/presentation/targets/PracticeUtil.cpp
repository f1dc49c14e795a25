#include "court/presentation/targets/PracticeUtil.h"

#include "ecs/generated/components/practice.h"

namespace Gameplay::PracticeUtil {

using Platform::Color;

namespace {

struct Level {
    const char* messageKey;
    Color color;
};
constexpr Level Levels[LevelCount] = {
    {"tutorial_target_good_done", Color::White},
    {"tutorial_target_excellent_done", {114 / 255.0f, 247 / 255.0f, 1.0f}},
    {"tutorial_target_perfect_done", {249 / 255.0f, 1.0f, 159 / 255.0f}},
    {"tutorial_target_best_done", {254 / 255.0f, 175 / 255.0f, 50 / 255.0f}},
};

}  // namespace

StrokeStrength GetStrokeStrength(float normalizedSpeed) {
    if (normalizedSpeed <= 0.5f) return StrokeStrength::Weak;
    return normalizedSpeed <= 0.75f ? StrokeStrength::Regular : StrokeStrength::Strong;
}

const char* GetStrokeSpeedMessageKey(StrokeStrength strength) {
    switch (strength) {
        case StrokeStrength::Strong: return "tutorial_progress_powerstrike_done";
        case StrokeStrength::Weak: return "tutorial_progress_weakstrike_done";
        default: return "tutorial_progress_regularstrike_done";
    }
}

Color GetMessageColor(StrokeStrength strength) {
    switch (strength) {
        case StrokeStrength::Weak: return Color::White;
        case StrokeStrength::Strong: return {168 / 255.0f, 0.0f, 1.0f};
        default: return {1.0f, 0.0f, 0.0f};
    }
}

int32_t GetLevelByPoints(int32_t points) {
    switch (points) {
        case 100: return 1;
        case 150: return 2;
        case 200: return 3;
        default: return 0;
    }
}

// Returns the level that selects the message for a hit. Unlike GetLevelByPoints, this also works for the first targets
// of a lesson, which are worth only one or two points.
static int32_t GetMessageLevel(int32_t points) { return points == 2 ? 1 : GetLevelByPoints(points); }

const char* GetPointsMessageKeyByLevel(int32_t level) { return Levels[level].messageKey; }
const char* GetPointsMessageKey(int32_t points) { return GetPointsMessageKeyByLevel(GetMessageLevel(points)); }
Color GetMessageColorByLevel(int32_t level) { return Levels[level].color; }
Color GetPointsMessageColor(int32_t points) { return GetMessageColorByLevel(GetMessageLevel(points)); }

}  // namespace Gameplay::PracticeUtil

const char* Gameplay::ECSTargetHitEventComponent::GetPointsMessage() const {
    return PracticeUtil::GetPointsMessageKey(BasePoints);
}
