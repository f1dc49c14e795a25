// Draws the court's areas from above as an SVG picture, and prints it to standard output. The picture also shows which
// stroke right-handed and left-handed players use, depending on where the ball reaches them.
//
//   build/check/src/court_chart > court.svg

#include <array>
#include <cstdio>
#include <iostream>
#include <sstream>

#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"

using namespace Gameplay;
using Platform::Vector2;

namespace {

constexpr float PixelsPerMetre = 24.0f;

// An SVG picture whose coordinates are in metres. The y axis points up, unlike in SVG, because it shows the z axis of
// the court.
class Drawing {
public:
    Drawing(float left, float top) : left(left), top(top) {}

    void Box(Rect area, const char* style, const std::string& title = {}) {
        svg << "<rect x='" << X(area.XMin()) << "' y='" << Y(area.YMax()) << "' width='" << area.width * PixelsPerMetre
            << "' height='" << area.height * PixelsPerMetre << "' style='" << style << "'/>\n";
        if (!title.empty()) Text({area.XMin() + 0.1f, area.YMax() - 0.45f}, title);
    }
    void Dot(Vector2 at, const char* color, const std::string& title = {}) {
        svg << "<circle cx='" << X(at.x) << "' cy='" << Y(at.y) << "' r='4' fill='" << color << "'/>\n";
        if (!title.empty()) Text({at.x + 0.25f, at.y - 0.15f}, title);
    }
    void Text(Vector2 at, const std::string& text) {
        svg << "<text x='" << X(at.x) << "' y='" << Y(at.y) << "' font-size='10' font-family='sans-serif'>" << text
            << "</text>\n";
    }
    std::string Svg() const { return svg.str(); }

private:
    float X(float x) const { return (x - left) * PixelsPerMetre; }
    float Y(float y) const { return (top - y) * PixelsPerMetre; }

    float left;
    float top;
    std::ostringstream svg;
};

Vector2 Ground(Vector3 point) { return {point.x, point.z}; }

void DrawCourt(Drawing& drawing, const MatchAssets& assets) {
    const TennisCourtPropertiesAsset& court = assets.SinglesCourtProperties;
    drawing.Box(court.CourtLimitsRect(), "fill:#dde8d5;stroke:#999", "court limits");
    for (const Rect danger : court.DangerRects()) drawing.Box(danger, "fill:#e8a0a0", "danger");
    for (const auto half : {HalfCourtSide::Negative, HalfCourtSide::Positive}) {
        drawing.Box(court.GetRallyWalkArea(half), "fill:none;stroke:#777;stroke-dasharray:6 4", "rally walk area");
    }
    drawing.Box(court.DoublesCourtRect(), "fill:#8fb4d9;stroke:white;stroke-width:2");
    drawing.Box(court.SinglesCourtRect(), "fill:#6f9ccb;stroke:white;stroke-width:2");

    for (const auto half : {HalfCourtSide::Negative, HalfCourtSide::Positive}) {
        const std::string player = half == HalfCourtSide::Negative ? "A" : "B";
        for (const auto side : {CourtSide::AdCourt, CourtSide::DeuceCourt}) {
            const std::string name = player + (side == CourtSide::AdCourt ? " ad" : " deuce");
            drawing.Box(court.GetServiceInboundsRect(side, half), "fill:none;stroke:white;stroke-width:2",
                        "serve of " + name);
            drawing.Box(court.GetServerWalkArea(side, half), "fill:#f5e08a;fill-opacity:0.6;stroke:#b90");
            drawing.Box(court.GetServiceReceiverWalkArea(side, half), "fill:none;stroke:#a6c;stroke-dasharray:2 3");
            drawing.Dot(Ground(court.GetServePosition(side, half)), "#b90", name + " serves");
            drawing.Dot(Ground(court.GetServeReceivePosition(side, half)), "#a6c", name + " receives");
        }
        const BotCourtCoveragePropertiesAsset& bots = assets.BotCourtProperties;
        for (const Rect aim : {bots.GetLeftPerimeterArea(half), bots.GetRightPerimeterArea(half),
                               bots.GetBackPerimeterArea(half), bots.GetFrontPerimeterArea(half)}) {
            drawing.Box(aim, "fill:#ffffff;fill-opacity:0.15;stroke:#036;stroke-width:0.7");
        }
        drawing.Box(bots.GetRandomWalkableArea(half), "fill:none;stroke:#060", "bot walks");
        drawing.Box(bots.GetCloseToNetArea(half), "fill:none;stroke:#060", "bot at the net");
    }
    drawing.Dot(Ground(court.PositiveTPosition()), "white");
    drawing.Dot(Ground(court.NegativeTPosition()), "white");
    const Rect net = court.GetPhysicsNetBounds();
    drawing.Box({net.x, -0.05f, net.width, 0.1f}, "fill:black");
}

const char* ColorOf(StrokeType type) {
    using namespace StrokeTypeExtensionUtil;
    if (IsSmash(type)) return "#d22";
    if (IsForward(type)) return IsForehand(type) ? "#083" : "#148";
    if (IsBody(type)) return "#777";
    if (IsFarOrFurther(type)) return IsForehand(type) ? "#bdc" : "#bcd";
    return IsForehand(type) ? "#3a5" : "#36c";
}

// Colours the area around a player: each colour stands for the stroke with which the player hits a ball at that point.
// The player is on the near half of the court, and the ball comes from the net.
void DrawContacts(Drawing& drawing, Vector2 center, bool leftHanded, bool fromAbove) {
    constexpr float Reach = 0.85f;
    constexpr float Step = 0.1f;
    constexpr float Scale = 2.0f;
    const Vector3 reachCenter{0, 1.35f, -12};
    for (float x = -1.5f; x <= 1.5f; x += Step) {
        for (float up = -1.5f; up <= 1.5f; up += Step) {
            const Vector3 ball =
                fromAbove ? Vector3{x, 1.0f, reachCenter.z + up} : Vector3{x, 1.6f + up, reachCenter.z};
            const StrokeType type = StrokeUtil::GetStrokeContactStrokeType(leftHanded, false, false, Reach, reachCenter,
                                                                           ball, {0.2f, -1, -8});
            drawing.Box({center.x + x * Scale, center.y + up * Scale, Step * Scale, Step * Scale},
                        (std::string("fill:") + ColorOf(type)).c_str());
        }
    }
    drawing.Text({center.x - 3, center.y + 3.4f}, std::string(leftHanded ? "left-hander" : "right-hander") +
                                                      (fromAbove ? " from above" : " from behind"));
}

void DrawLegend(Drawing& drawing, Vector2 at) {
    using enum StrokeType;
    const std::array<std::pair<StrokeType, const char*>, 8> entries = {{
        {Forehand, "forehand"},
        {Backhand, "backhand"},
        {Backhand | Body, "backhand at the body"},
        {Forehand | Far, "forehand, far"},
        {Backhand | Far, "backhand, far"},
        {Forehand | Forward, "forehand, lunging forward"},
        {Backhand | Forward, "backhand, lunging forward"},
        {Smash, "smash"},
    }};
    for (const auto& [type, name] : entries) {
        drawing.Box({at.x, at.y, 0.4f, 0.4f}, (std::string("fill:") + ColorOf(type)).c_str());
        drawing.Text({at.x + 0.6f, at.y + 0.05f}, name);
        at.y -= 0.6f;
    }
}

}  // namespace

int main() {
    const auto assets = GameplayParametersManager().CreateMatchAssets();
    Drawing drawing(-10, 19);
    DrawCourt(drawing, *assets);
    DrawContacts(drawing, {14, 13}, false, true);
    DrawContacts(drawing, {21.5f, 13}, true, true);
    DrawContacts(drawing, {14, 4.5f}, false, false);
    DrawContacts(drawing, {21.5f, 4.5f}, true, false);
    DrawLegend(drawing, {11, -0.5f});
    std::cout << "<svg xmlns='http://www.w3.org/2000/svg' width='" << 35 * PixelsPerMetre << "' height='"
              << 38 * PixelsPerMetre << "'>\n<rect width='100%' height='100%' fill='white'/>\n"
              << drawing.Svg() << "</svg>\n";
}
