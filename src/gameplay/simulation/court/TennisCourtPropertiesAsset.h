#pragma once

#include <vector>

#include "ecs/components/Team.h"
#include "platform/data/Fields.h"
#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Rect;
using Platform::Vector3;

// The measures of a court in metres: where shots must land, where players may walk, where they start a point, and
// the net. A rectangle lies on the ground, its y is the z of the world.
class TennisCourtPropertiesAsset {
public:
    Rect SinglesCourtRect() const { return singlesCourt; }
    Rect DoublesCourtRect() const { return doublesCourt; }
    // How far the playing area reaches around the lines.
    Rect CourtLimitsRect() const { return courtLimits; }
    // Where things stand that a ball may hit.
    const std::vector<Rect>& DangerRects() const { return dangerRects; }

    // Where shots from that half must land: on the other one.
    Rect GetRallyInboundsRect(HalfCourtSide half) const { return Half(half).rallyInbounds; }
    Rect GetServiceInboundsRect(CourtSide side, HalfCourtSide half) const { return Side(side, half).serviceInbounds; }

    // Where players on that half may walk.
    Rect GetRallyWalkArea(HalfCourtSide half) const { return Half(half).rallyWalkArea; }
    Rect GetServerWalkArea(CourtSide side, HalfCourtSide half) const { return Side(side, half).serverWalkArea; }
    Rect GetServiceReceiverWalkArea(CourtSide side, HalfCourtSide half) const {
        return Side(side, half).receiverWalkArea;
    }

    Vector3 GetServePosition(CourtSide side, HalfCourtSide half) const { return Side(side, half).servePosition; }
    Vector3 GetServeReceivePosition(CourtSide side, HalfCourtSide half) const {
        return Side(side, half).receivePosition;
    }

    // Where the centre line meets the service line.
    Vector3 PositiveTPosition() const { return positive.tPosition; }
    Vector3 NegativeTPosition() const { return negative.tPosition; }

    // The height of the net where the line of a stroke crosses it; 0 beside the posts.
    float GetNetHeight(Vector3 strokeDirection, Vector3 ballPosition) const;
    float GetNetHeight(float xPosition, float outOfBoundsHeight) const;
    // The same as if the net went on at the height of its posts.
    float GetExpandedNetHeight(float xPosition) const;

    Vector3 GetNetCenterPoint() const { return net.center; }
    Vector3 GetNetAdPoint() const { return net.adPost; }
    Vector3 GetNetDeucePoint() const { return net.deucePost; }
    Vector3 GetVisibleNetMeshAdPoint() const { return net.visibleMeshAd; }
    Vector3 GetVisibleNetMeshDeucePoint() const { return net.visibleMeshDeuce; }
    // The net seen from the front, y being the height.
    Rect GetPhysicsNetBounds() const;
    Rect GetVisibleNetBounds() const;

    FIELDS(singlesCourt, doublesCourt, courtLimits, dangerRects, negative, positive, net)

private:
    // One side of a half, by the service box that a serve from there goes to.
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

    // The top of the net at its centre and posts, and the ends of the mesh that is drawn.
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
