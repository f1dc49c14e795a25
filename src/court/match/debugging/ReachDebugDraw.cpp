#include "court/match/debugging/ReachDebugDraw.h"

#include <cmath>

#include "court/match/debugging/DebugLines.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Color;
namespace Mathf = Platform::Mathf;
using Platform::Quaternion;
using Platform::Vector3;

namespace {

constexpr Color Black{0, 0, 0}, Blue{0, 0, 1}, Red{1, 0, 0}, Yellow{1, 0.92156863f, 0.015686275f}, Cyan{0, 1, 1},
    Magenta{1, 0, 1};

// The player smashes the ball if it is within a certain angle of the vertical. Draws four lines that lean outwards at
// half this angle.
void ArcLines(DebugLines& lines, Vector3 center, float radius, Color color) {
    const float half = std::acos(CharacterUtil::SmashDotThreshold) * Mathf::Rad2Deg / 2.0f;
    const Vector3 leaning = Quaternion::AngleAxis(half, Vector3::Right) * Vector3::Up;
    for (int i = 0; i < 4; ++i) {
        const Quaternion heading = Quaternion::AngleAxis(90.0f * static_cast<float>(i), Vector3::Up);
        lines.Line(center, center + heading * leaning * radius, color);
    }
}

void Cylinder(DebugLines& lines, Vector3 base, float radius, float height, Color color) {
    const Vector3 top = base + Vector3::Up * height;
    const int points = lines.GetPolygonPoints(base, radius);
    lines.RegularPolygon(base, points, radius, color);
    lines.RegularPolygon(top, points, radius, color);
    for (int i = 0; i < 4; ++i) {
        const Vector3 side =
            Quaternion::AngleAxis(90.0f * static_cast<float>(i), Vector3::Up) * Vector3::Right * radius;
        lines.Line(base + side, top + side, color);
    }
}

}  // namespace

void ReachDebugDraw::OnCreated() {
    Object().Add<DebugLines>([this](DebugLines& lines) {
        if (attributes) Draw(lines);
    });
}

void ReachDebugDraw::Draw(DebugLines& lines) const {
    using namespace CharacterUtil;
    const float reach = attributes->Reach(), height = CharacterReachCenterHeight(*attributes);
    const auto place = [this](Vector3 local) { return Object().transform.ToWorld(local); };
    const Vector3 feet = place({}), center = place({0.0f, height, 0.0f});
    const auto shell = [&](float radius, Color color) {
        lines.WireSphere(center, radius, color);
        ArcLines(lines, center, radius, color);
        Cylinder(lines, feet, radius, height, color);
    };
    lines.Line(feet, center, Black);
    shell(reach, Black);
    const float stepBack = SmashStepBackRatio * reach, longest = MaxReachRatio * reach;
    lines.RegularPolygon(place({0.0f, height + stepBack, 0.0f}), lines.GetPolygonPoints(center, stepBack),
                         longest * std::cos(std::asin(stepBack / longest)), Black);
    shell(longest, Blue);
    shell(FarUpperLimitRatio * reach, Red);
    shell(OptimalUpperLimitRatio * reach, Yellow);
    shell(CloseUpperLimitRatio * reach, Cyan);
    shell(BodyUpperLimitRatio * reach, Red);
    // If a far ball is less than 75 degrees to the left or right of straight ahead, the player hits it with a forward
    // stroke. Draw the borders of this sector, and the borders of the same sector behind the player.
    for (const float angle : {-15.0f, 15.0f, 165.0f, 195.0f}) {
        lines.Line(feet, place(Quaternion::AngleAxis(angle, Vector3::Up) * Vector3::Right), Magenta);
    }
}

}  // namespace Gameplay
