#include "flight/OfficialReviewUtil.h"

#include <algorithm>
#include <cmath>

#include "platform/math/Mathf.h"

namespace Gameplay::OfficialReviewUtil {

namespace {

using Platform::Rect;
using Platform::Vector2;

// Compares the ball's mark with the lines of a rectangle. The mark is an ellipse that extends √xx from its centre
// across the court, and √yy along the court. A point (dx, dy) from the centre is on the edge of the mark if
// yy dx² - 2 xy dx dy + xx dy² = (P Q)².
class Mark {
public:
    Mark(const BallEllipse& ball, const Rect& inbounds) : center(ball.Position), inbounds(inbounds) {
        const Vector2 given = ball.Alignment.Normalized();
        const Vector2 way = given == Vector2{} ? Vector2{1, 0} : given;
        const float p = ball.P * ball.P;
        const float q = ball.Q * ball.Q;
        xx = p * way.y * way.y + q * way.x * way.x;
        yy = p * way.x * way.x + q * way.y * way.y;
        xy = (q - p) * way.x * way.y;
        area = ball.P * ball.Q;
    }

    // The next two functions return true if the mark touches this side of the rectangle. It isn't enough if the mark
    // only touches the extension of the side beyond a corner.
    bool ReachesSideAtX(float x) const {
        return Overlaps(center.y, x - center.x, xx, inbounds.YMin(), inbounds.YMax());
    }
    bool ReachesSideAtY(float y) const {
        return Overlaps(center.x, y - center.y, yy, inbounds.XMin(), inbounds.XMax());
    }
    // The next two functions return the distance between the line and the edge of the mark. The distance is never
    // negative, no matter whether the mark reaches the line.
    float GapAtX(float x) const { return std::abs(std::abs(x - center.x) - std::sqrt(xx)); }
    float GapAtY(float y) const { return std::abs(std::abs(y - center.y) - std::sqrt(yy)); }

private:
    // Returns true if the mark touches the line, and the touched part of the line overlaps the side of the rectangle.
    bool Overlaps(float along, float distance, float reach, float sideBegin, float sideEnd) const {
        const float left = reach - distance * distance;
        if (left < 0.0f) return false;
        const float middle = along + xy * distance / reach;
        const float half = area * std::sqrt(left) / reach;
        return middle + half >= sideBegin && middle - half <= sideEnd;
    }

    Vector2 center;
    const Rect& inbounds;
    float xx, yy, xy, area;
};

// The region outside the rectangle in which the centre of a mark lies: beyond one side, or beyond two sides at a
// corner.
struct Region {
    bool corner = false;
    bool beyondX = false;
    float x = 0.0f;
    float y = 0.0f;
};

Region FindRegion(Vector2 center, const Rect& inbounds) {
    const bool right = center.x >= inbounds.XMax(), left = center.x <= inbounds.XMin();
    const bool far = center.y >= inbounds.YMax(), near = center.y <= inbounds.YMin();
    Region region;
    region.corner = (right || left) && (far || near);
    region.beyondX = right || left;
    region.x = right ? inbounds.XMax() : inbounds.XMin();
    region.y = far ? inbounds.YMax() : inbounds.YMin();
    return region;
}

}  // namespace

bool BallInsideInbounds(Vector2 ballPosition, const Rect& inbounds) { return inbounds.Contains(ballPosition); }

bool BallCenterOnOppositeHalfCourt(Vector2 ballPosition, const Rect& inbounds) {
    return inbounds.Center().y * ballPosition.y < 0.0f;
}

bool BallLandedInsideCourt(const BallEllipse& ballEllipse, const Rect& inbounds) {
    const Vector2 center = ballEllipse.Position;
    if (BallCenterOnOppositeHalfCourt(center, inbounds)) return false;
    if (BallInsideInbounds(center, inbounds)) return true;
    const Mark mark(ballEllipse, inbounds);
    const Region region = FindRegion(center, inbounds);
    if (region.corner) return mark.ReachesSideAtX(region.x) && mark.ReachesSideAtY(region.y);
    return region.beyondX ? mark.ReachesSideAtX(region.x) : mark.ReachesSideAtY(region.y);
}

bool CloseToLine(const BallEllipse& ballEllipse, const Rect& inbounds, float epsilon) {
    const Vector2 center = ballEllipse.Position;
    if (BallCenterOnOppositeHalfCourt(center, inbounds) || BallInsideInbounds(center, inbounds)) return false;
    const Mark mark(ballEllipse, inbounds);
    const Region region = FindRegion(center, inbounds);
    if (region.corner) return std::max(mark.GapAtX(region.x), mark.GapAtY(region.y)) < epsilon;
    return (region.beyondX ? mark.GapAtX(region.x) : mark.GapAtY(region.y)) < epsilon;
}

float BallDistanceToInbounds(const BallEllipse& ballEllipse, const Rect& inbounds) {
    const Vector2 center = ballEllipse.Position;
    const Mark mark(ballEllipse, inbounds);
    const Region region = FindRegion(center, inbounds);
    if (region.corner) return std::min(mark.GapAtX(region.x), mark.GapAtY(region.y));
    if (region.beyondX) return mark.GapAtX(region.x);
    if (center.y > inbounds.YMin() && center.y < inbounds.YMax()) return Platform::Mathf::Infinity;
    return mark.GapAtY(region.y);
}

}  // namespace Gameplay::OfficialReviewUtil
