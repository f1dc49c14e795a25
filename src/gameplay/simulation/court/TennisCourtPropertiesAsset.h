#pragma once

#include <vector>

#include "ecs/components/Team.h"
#include "platform/data/Fields.h"
#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Rect;
using Platform::Vector3;

// The dimensions of a court in metres: where shots must land, where players walk, where they stand at the start of a
// point, and the net. Rectangles lie on the ground, so their y is the z coordinate in the world.
class TennisCourtPropertiesAsset {
public:
    Rect SinglesCourtRect() const { return singlesCourt; }
    Rect DoublesCourtRect() const { return doublesCourt; }
    // The whole playing area, including the space outside the lines.
    Rect CourtLimitsRect() const { return courtLimits; }
    // Areas with obstacles that the ball could hit.
    const std::vector<Rect>& DangerRects() const { return dangerRects; }

    // The next two functions return the areas where shots from `half` must land. These areas are on the opposite half.
    Rect GetRallyInboundsRect(HalfCourtSide half) const { return Half(half).rallyInbounds; }
    Rect GetServiceInboundsRect(CourtSide side, HalfCourtSide half) const { return Side(side, half).serviceInbounds; }

    // The next three functions return the areas where players on `half` are allowed to walk.
    Rect GetRallyWalkArea(HalfCourtSide half) const { return Half(half).rallyWalkArea; }
    Rect GetServerWalkArea(CourtSide side, HalfCourtSide half) const { return Side(side, half).serverWalkArea; }
    Rect GetServiceReceiverWalkArea(CourtSide side, HalfCourtSide half) const {
        return Side(side, half).receiverWalkArea;
    }

    Vector3 GetServePosition(CourtSide side, HalfCourtSide half) const { return Side(side, half).servePosition; }
    Vector3 GetServeReceivePosition(CourtSide side, HalfCourtSide half) const {
        return Side(side, half).receivePosition;
    }

    // The points where the centre line meets the service lines.
    Vector3 PositiveTPosition() const { return positive.tPosition; }
    Vector3 NegativeTPosition() const { return negative.tPosition; }

    // The next two functions return the height of the net where the stroke crosses it. If the stroke passes outside the
    // posts, the first function returns 0, and the second returns outOfBoundsHeight.
    float GetNetHeight(Vector3 strokeDirection, Vector3 ballPosition) const;
    float GetNetHeight(float xPosition, float outOfBoundsHeight) const;
    // Returns the height of the net at xPosition, or the height of the posts if xPosition isn't between them.
    float GetExpandedNetHeight(float xPosition) const;

    Vector3 GetNetCenterPoint() const { return net.center; }
    Vector3 GetNetAdPoint() const { return net.adPost; }
    Vector3 GetNetDeucePoint() const { return net.deucePost; }
    Vector3 GetVisibleNetMeshAdPoint() const { return net.visibleMeshAd; }
    Vector3 GetVisibleNetMeshDeucePoint() const { return net.visibleMeshDeuce; }
    // The next two functions return the net as a rectangle that is seen from the front, with its y axis pointing up.
    // The first rectangle ends at the posts, the second one at the ends of the visible mesh.
    Rect GetPhysicsNetBounds() const;
    Rect GetVisibleNetBounds() const;

    FIELDS(singlesCourt, doublesCourt, courtLimits, dangerRects, negative, positive, net)

private:
    // Positions and areas for serves on the deuce side or on the ad side: where a player in this half of the court
    // stands and may walk, as the server or as the receiver, and where their own serve must land.
    struct ServeSide {
        Rect serviceInbounds;
        Rect serverWalkArea;
        Rect receiverWalkArea;
        Vector3 servePosition;
        Vector3 receivePosition;

        FIELDS(serviceInbounds, serverWalkArea, receiverWalkArea, servePosition, receivePosition)
    };

    struct HalfCourt {
        Rect rallyInbounds;
        Rect rallyWalkArea;
        Vector3 tPosition;
        ServeSide ad;
        ServeSide deuce;

        FIELDS(rallyInbounds, rallyWalkArea, tPosition, ad, deuce)
    };

    // The top of the net at its centre and at the posts, and the two ends of its visible mesh.
    struct Net {
        Vector3 center;
        Vector3 adPost;
        Vector3 deucePost;
        Vector3 visibleMeshAd;
        Vector3 visibleMeshDeuce;

        FIELDS(center, adPost, deucePost, visibleMeshAd, visibleMeshDeuce)
    };

    const HalfCourt& Half(HalfCourtSide half) const { return half == HalfCourtSide::Positive ? positive : negative; }
    const ServeSide& Side(CourtSide side, HalfCourtSide half) const {
        return side == CourtSide::AdCourt ? Half(half).ad : Half(half).deuce;
    }

    Rect singlesCourt;
    Rect doublesCourt;
    Rect courtLimits;
    std::vector<Rect> dangerRects;
    HalfCourt negative;
    HalfCourt positive;
    Net net;
};

}  // namespace Gameplay
