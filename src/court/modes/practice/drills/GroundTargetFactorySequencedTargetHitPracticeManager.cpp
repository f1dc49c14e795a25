/*
 * Builds a fixed sequence of target layouts, from a few large areas to small targets in the
 * corners. The constructor creates all layouts once and stores them in targetSequence. Corner
 * calculates the targets around one corner from a grid, and the other helpers return large areas,
 * a central cross and areas without points. Coordinates are fractions of the opponent's half, and
 * values outside 0 to 1 across the court lie beyond a sideline.
 */
#include "court/modes/practice/drills/GroundTargetFactorySequencedTargetHitPracticeManager.h"

#include <algorithm>
#include <array>

namespace Gameplay {

using Platform::Color;
using Platform::Vector2;
using ColorScheme = GroundTargetParams::ColorScheme;
using Size = GroundTargetParams::PointsSizeCategory;
using Targets = GroundTargetManager::Targets;
using enum GroundTargetParams::GroundBorder;

namespace {

// The corner targets and the cross use 150, 100 and 50. The large areas of the first layouts give
// just 2 or 1.
constexpr int32_t HighScore = 150, MidScore = 100, LowScore = 50, MinScore = 1, MainScore = 2;

// Positions across the court, from 0 at the left sideline to 1 at the right sideline.
constexpr float HighLeftPosition = 0.2f, MidLeftPosition = 0.375f, LowHorizontalPosition = 0.5f;
// Mirrors the left positions: 0.2 and 0.8 add up to 1, as do 0.375 and 0.625. Change them in pairs
// to keep both sides equal.
constexpr float MidRightPosition = 0.625f, HighRightPosition = 0.8f;
// Positions along the court, from 0 at the net to 1 at the baseline. LowVerticalPosition is the service line.
constexpr float HighDownPosition = 0.21530698f, MidDownPosition = 0.4037006f, LowVerticalPosition = 0.53826743f;
// Seen from the net or the baseline, the lines lie at about 40% and 75% of the way to the service
// line. For example, 0.2153 / 0.5383 is 0.4. Across the court the proportions are the same: 0.2 /
// 0.5 is 0.4, and 0.375 / 0.5 is 0.75.
constexpr float MidUpPosition = 0.65166014f, HighUpPosition = 0.81421876f;

constexpr Color Dark{0, 0, 0, 0.45f};
constexpr Color LowBorderColor{0.69f, 0.94f, 1};

// The initialiser is positional, so these parameters have to keep the order of the fields in
// ColorScheme. Shadow and outline share one colour.
constexpr ColorScheme Colors(Color border, Color normal, Color hit, Color hitBorder, Color text) {
    return {border, normal, hit, hitBorder, text, Dark, Dark, true, true};
}
// The two schemes made with this differ only in their normal fill, which tells MainArea() and
// OtherArea() apart until they are hit.
constexpr ColorScheme LowColors(Color normal) {
    return Colors(LowBorderColor, normal, {0.67f, 0.98f, 1, 0.7f}, {0.64f, 0.93f, 1}, LowBorderColor);
}
constexpr ColorScheme HighColorScheme =
    Colors({0.83f, 0.48f, 1}, {0.83f, 0.47f, 1, 0.4f}, {0.89f, 0.67f, 1, 0.8f}, {0.89f, 0.67f, 1}, {0.96f, 0.86f, 1});
constexpr ColorScheme MidColorScheme =
    Colors({1, 0.7f, 0.12f}, {1, 0.7f, 0.12f, 0.2f}, {1, 0.82f, 0.48f, 0.8f}, {1, 0.82f, 0.48f}, {1, 0.89f, 0.68f});
constexpr ColorScheme LowColorScheme = LowColors({56 / 255.0f, 248 / 255.0f, 1, 0.45f});
constexpr ColorScheme SecondLowColorScheme = LowColors({166 / 255.0f, 252 / 255.0f, 1, 0.38f});
// The normal fill is fully transparent, so the area turns red only when it's hit.
constexpr ColorScheme ErrorColorScheme =
    Colors(Color::White, {1, 1, 1, 0}, {0.8f, 0, 0, 0.6f}, {0.8f, 0, 0, 0.6f}, Color::White);
// Everything except the text colour is clear, so neither the area nor a hit on it shows a fill or
// a border.
constexpr ColorScheme TriggerColorScheme{.BorderColor = Color::Clear,
                                         .NormalColor = Color::Clear,
                                         .HitColor = Color::Clear,
                                         .HitBorderColor = Color::Clear,
                                         .TextColor = Color::White,
                                         .ShadowColor = Color::Clear,
                                         .OutlineColor = Color::Clear};

constexpr auto Score = GroundTargetType::Score;

// Returns an area that gives no points. It is either a strip beyond a sideline, or a quarter of the opponent's half
// that contains no targets.
GroundTargetParams NoPointsArea(GroundTargetType type, Vector2 min, Vector2 max) {
    const ColorScheme& colors = type == GroundTargetType::Out ? ErrorColorScheme : TriggerColorScheme;
    return {0, min, max, None, colors, Size::SmallSize, type};
}

// Takes the left list by value and appends to that copy, so a shared list such as `outside` stays
// unchanged when several layouts start with it.
Targets operator+(Targets targets, const Targets& more) {
    targets.insert(targets.end(), more.begin(), more.end());
    return targets;
}

// Creates the targets in one corner of the opponent's half. The target in the corner gives the most points. The other
// targets are L-shaped and lie around it.
class Corner {
public:
    // Both arrays run from the corner at index 0 to the middle at index 3, so four lines bound
    // three cells. For a right corner the columns fall from 1 to 0.5, and for a left corner they
    // rise from 0 to 0.5. The rest of the class can therefore ignore which corner it works on.
    Corner(bool isRight, bool isDeep)
        : columns(isRight ? std::array{1.0f, HighRightPosition, MidRightPosition, LowHorizontalPosition}
                          : std::array{0.0f, HighLeftPosition, MidLeftPosition, LowHorizontalPosition}),
          rows(isDeep ? std::array{1.0f, HighUpPosition, MidUpPosition, LowVerticalPosition}
                      : std::array{0.0f, HighDownPosition, MidDownPosition, LowVerticalPosition}),
          inwards(isRight ? Left : Right),
          towardsMiddle(isDeep ? Bottom : Top) {}

    GroundTargetParams High() const {
        return Fields({0, 0}, {0, 0}, inwards | towardsMiddle, HighScore, HighColorScheme, Size::BigSize);
    }
    GroundTargetParams Mid() const { return Around(1, MidScore, MidColorScheme, Size::MidSize); }
    GroundTargetParams Low() const { return Around(2, LowScore, LowColorScheme, Size::SmallSize); }

private:
    // The indices of the first and the last grid cell that a target covers, either across the court or along it. Index
    // 0 is in the corner.
    using Range = std::array<size_t, 2>;

    // Builds the L from the cell on the diagonal and two arms that run from it to the edges of the
    // court. For ring 1 in the short right corner, the diagonal cell covers 0.625 to 0.8 across
    // and 0.215 to 0.404 along. One arm continues to the sideline at 1, the other to the net at 0.
    // `ring` has to be 1 or 2: at 0 the unsigned ring - 1 would wrap around, and at 3 the index
    // ring + 1 would pass the end of the arrays.
    GroundTargetParams Around(size_t ring, int32_t points, const ColorScheme& colors, Size size) const {
        return Fields({ring, ring}, {ring, ring}, inwards | towardsMiddle, points, colors, size,
                      {Fields({0, ring - 1}, {ring, ring}, towardsMiddle, points, colors, Size::Hidden),
                       Fields({ring, ring}, {0, ring - 1}, inwards, points, colors, Size::Hidden)});
    }
    GroundTargetParams Fields(Range across, Range along, int32_t borders, int32_t points, const ColorScheme& colors,
                              Size size, Targets extraTargets = {}) const {
        // Sorting is needed because the lines of right and deep corners are stored in falling
        // order, while the target needs its smaller coordinate first. The references from
        // std::minmax stay valid, because they point to array elements and not to temporaries.
        const auto [left, right] = std::minmax(columns[across[0]], columns[across[1] + 1]);
        const auto [near, far] = std::minmax(rows[along[0]], rows[along[1] + 1]);
        return {points, {left, near}, {right, far}, borders, colors, size, Score, std::move(extraTargets)};
    }

    const std::array<float, 4> columns, rows;
    const int32_t inwards, towardsMiddle;
};

// The next two functions return the large targets of the first layouts. MainArea() gives more points than OtherArea().
GroundTargetParams MainArea(Vector2 min, Vector2 max, int32_t borders) {
    return {MainScore, min, max, borders, LowColorScheme, Size::BigSize, Score};
}
GroundTargetParams OtherArea(Vector2 min, Vector2 max, int32_t borders) {
    return {MinScore, min, max, borders, SecondLowColorScheme, Size::BigSize, Score, {}, false};
}

// Fills exactly the space that High() and Mid() of all four corners leave free, so Low() must not
// be added to the same layout. The middle cell is the main target, and the arms reach both
// sidelines, the net and the baseline.
GroundTargetParams CentreCross() {
    const auto arm = [](Vector2 min, Vector2 max) {
        return GroundTargetParams(LowScore, min, max, None, LowColorScheme, Size::Hidden, Score);
    };
    return {LowScore,
            {MidLeftPosition, MidDownPosition},
            {MidRightPosition, MidUpPosition},
            None,
            LowColorScheme,
            Size::BiggerSize,
            Score,
            {arm({0, MidDownPosition}, {MidLeftPosition, MidUpPosition}),
             arm({MidLeftPosition, 0}, {MidRightPosition, MidDownPosition}),
             arm({MidLeftPosition, MidUpPosition}, {MidRightPosition, 1}),
             arm({MidRightPosition, MidDownPosition}, {1, MidUpPosition})}};
}

}  // namespace

GroundTargetFactorySequencedTargetHitPracticeManager::GroundTargetFactorySequencedTargetHitPracticeManager() {
    constexpr float LH = LowHorizontalPosition, LV = LowVerticalPosition;
    const Targets outside{NoPointsArea(GroundTargetType::Out, {-0.166f, 0}, {0, 1}),
                          NoPointsArea(GroundTargetType::Out, {1, 0}, {1.166f, 1})};
    // A quarter has the same extent as all three targets of a Corner together, so a layout needs
    // one for each corner that it leaves empty.
    const auto quarter = [](Vector2 min, Vector2 max) { return NoPointsArea(GroundTargetType::Trigger, min, max); };
    const GroundTargetParams topLeft = quarter({0, LV}, {LH, 1}), bottomLeft = quarter({0, 0}, {LH, LV}),
                             bottomRight = quarter({LH, 0}, {1, LV}), topRight = quarter({LH, LV}, {1, 1});
    const Corner shortLeft(false, false), shortRight(true, false), deepLeft(false, true), deepRight(true, true);
    const auto highAndMid = [](const Corner& corner) { return Targets{corner.High(), corner.Mid()}; };
    const auto all = [](const Corner& corner) { return Targets{corner.High(), corner.Mid(), corner.Low()}; };

    // The first three layouts split the half into large areas, with the main area first deep, then
    // short left, then short right. The fourth uses all corners and the cross. The later ones use
    // single corners, except the seventh, which combines short right and deep left. In these, the
    // quarters at the start of the list have to be the ones without a corner, or they would
    // overlap its targets. Each layout includes the strips beyond the sidelines.
    targetSequence = {
        outside + Targets{MainArea({0, LV}, {1, 1}, Bottom), OtherArea({0, 0}, {1, LV}, Top)},
        outside + Targets{MainArea({0, 0}, {LH, LV}, Left | Top), OtherArea({LH, 0}, {1, LV}, Right | Top),
                          OtherArea({0, LV}, {1, 1}, Bottom)},
        outside + Targets{MainArea({LH, 0}, {1, LV}, Right | Top), OtherArea({0, 0}, {LH, LV}, Left | Top),
                          OtherArea({0, LV}, {1, 1}, Bottom)},
        outside + highAndMid(shortLeft) + highAndMid(shortRight) + highAndMid(deepLeft) + highAndMid(deepRight) +
            Targets{CentreCross()},
        Targets{topLeft, bottomLeft, bottomRight} + outside + all(deepRight),
        Targets{topRight, bottomLeft, bottomRight} + outside + all(deepLeft),
        Targets{topRight, bottomLeft} + outside + all(shortRight) + all(deepLeft),
        Targets{topRight, bottomLeft, bottomRight} + outside + all(deepLeft),
    };
}

}  // namespace Gameplay
