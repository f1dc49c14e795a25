/*
 * Describes the target layouts of the time trial and the strong stroke exercises. Positions are
 * fractions of the opponent's half, with X from the left sideline and the second coordinate from
 * the net. The generators ignore their argument, so each returns the same layout on every call. In
 * the time trial the points of a target also choose its colours.
 */
#include "court/modes/practice/drills/GroundTargetDrills.h"

namespace Gameplay {

using Platform::Color;
using ColorScheme = GroundTargetParams::ColorScheme;
using Size = GroundTargetParams::PointsSizeCategory;
using enum GroundTargetParams::GroundBorder;

namespace {

// Returns the colours of a target. `strength` is the opacity of the fill, which should be higher for targets that give
// more points.
constexpr ColorScheme FrameColors(Color fill, float strength) {
    constexpr Color Border{1, 1, 1, 0.9f}, Hit{1, 1, 1, 0.9f};
    return {.BorderColor = Border,
            .NormalColor = fill.WithAlpha(strength),
            .HitColor = Hit,
            .HitBorderColor = Border,
            .TextColor = Color::White,
            .ShadowColor = Color::Clear,
            .OutlineColor = Color::Black,
            .EnableOutline = true};
}
constexpr ColorScheme HighestColorScheme = FrameColors({254 / 255.0f, 175 / 255.0f, 50 / 255.0f}, 0.9f);
constexpr ColorScheme HighFrame = FrameColors({249 / 255.0f, 1.0f, 159 / 255.0f}, 0.75f);
constexpr ColorScheme MidFrame = FrameColors({114 / 255.0f, 247 / 255.0f, 1.0f}, 0.5f);
constexpr ColorScheme LowFrame = FrameColors(Color::White, 0.25f);

// Returns a reference, which stays valid because the schemes are constants of the file. Scores
// without a case of their own, such as the 40 of the middle target, get the faintest fill.
const ColorScheme& ColorsFor(int32_t points) {
    switch (points) {
        case 200: return HighestColorScheme;
        case 150: return HighFrame;
        case 100: return MidFrame;
        default: return LowFrame;
    }
}

constexpr ColorScheme HalfColors(Color normal, Color hit) {
    return {.BorderColor = Color::White,
            .NormalColor = normal,
            .HitColor = hit,
            .HitBorderColor = Color::White,
            .TextColor = Color::White,
            .ShadowColor = Color::Clear,
            .OutlineColor = {0, 0, 0, 0.45f},
            .EnableOutline = true};
}

// Spans the full depth from the net (0) to the baseline (1), so callers choose only the extent
// across the court. Values below 0 or above 1 lie beyond the sidelines.
GroundTargetParams Half(int32_t points, float left, float right, const ColorScheme& colors) {
    return {points, {left, 0}, {right, 1}, None, colors, Size::Hidden, GroundTargetType::Score};
}

}  // namespace

GroundTargetManager::Targets GroundTargetFactoryTargetHitPracticeManager::GenerateTarget(int32_t) const {
    // The lines between the targets, as fractions of the court's half: X from the left sideline, Z from the net.
    constexpr float X1 = 0.125f, X2 = 0.25f, X3 = 0.75f, X4 = 0.875f;
    constexpr float Z1 = 0.18174173f, Z2 = 0.27303311f, Z3 = 0.63651657f, Z4 = 0.81825829f;
    const auto zone = [](int32_t points, Platform::Vector2 min, Platform::Vector2 max, int32_t borders,
                         Size size = Size::SmallSize) {
        return GroundTargetParams(points, min, max, borders, ColorsFor(points), size, GroundTargetType::Score, {},
                                  false);
    };
    // The zones cover the half without gaps or overlaps: 200 in the corners, 150 along the edges,
    // a ring of 100 inside them and 40 in the middle. A ball at (0.05, 0.9) gives 200, for
    // example, and one at (0.5, 0.5) gives 40. Zones that touch share a constant, so moving a line
    // moves both sides. The ring has no borders of its own, because its neighbours draw the lines
    // around it, and so its four parts look like one frame.
    return {
        zone(200, {0, Z4}, {X1, 1}, Bottom | Right),
        zone(150, {X1, Z4}, {X4, 1}, Bottom),
        zone(200, {X4, Z4}, {1, 1}, Left | Bottom),
        zone(150, {0, Z1}, {X1, Z4}, Right),
        zone(100, {X1, Z2}, {X2, Z3}, None),
        zone(100, {X1, Z1}, {X4, Z2}, None),
        zone(100, {X3, Z2}, {X4, Z3}, None),
        zone(100, {X1, Z3}, {X4, Z4}, None),
        zone(40, {X2, Z2}, {X3, Z3}, Left | Bottom | Right | Top, Size::MidSize),
        zone(150, {X4, Z1}, {1, Z4}, Left),
        zone(200, {0, 0}, {X1, Z1}, Right | Top),
        zone(150, {X1, 0}, {X4, Z1}, Top),
        zone(200, {X4, 0}, {1, Z1}, Left | Top),
    };
}

GroundTargetManager::Targets GroundTargetFactoryStrongStrokePracticeManager::GenerateTarget(int32_t) const {
    // The fill has the same low opacity before and after a hit, and only its colour changes, from
    // black to blue.
    static constexpr ColorScheme Colors = HalfColors({0, 0, 0, 0.12f}, {0.32f, 0.62f, 0.97f, 0.12f});
    return {Half(1, 0, 1, Colors)};
}

GroundTargetManager::Targets GroundTargetFactoryAlternativeStrongStrokePracticeManager::GenerateTarget(int32_t) const {
    static constexpr ColorScheme NormalColorScheme = HalfColors({0.34f, 0.96f, 1, 0.6f}, {0.67f, 0.98f, 1, 0.7f});
    // The normal fill has an opacity of 0, so the strips can't be seen as filled areas until a hit
    // turns them red.
    static constexpr ColorScheme ErrorColorScheme = HalfColors({1, 1, 1, 0}, {0.8f, 0, 0, 0.6f});
    // The strips share the sidelines 0 and 1 with the main target, so there is no gap between
    // them. Each is 0.166 of the court's width.
    return {Half(1, 0, 1, NormalColorScheme), Half(0, -0.166f, 0, ErrorColorScheme),
            Half(0, 1, 1.166f, ErrorColorScheme)};
}

}  // namespace Gameplay
