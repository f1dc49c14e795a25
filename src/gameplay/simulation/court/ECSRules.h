#pragma once

#include <memory>
#include <vector>

#include "gameplay/simulation/court/CourtSideRules.h"
#include "gameplay/simulation/court/ServeRules.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

namespace Gameplay {

// The rules of one match: who serves, where players stand and walk, and where their shots must land. Team::None counts
// as team A.
class ECSRules {
public:
    // `courtProperties` must outlive this object and all copies that Copy() returns.
    ECSRules(int32_t pointsToWinGame, std::unique_ptr<IServeRule> serveRule,
             std::shared_ptr<const IServeSideRule> serveSideRule,
             std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule,
             const TennisCourtPropertiesAsset& courtProperties, bool forfeitAllowed);

    // Returns an independent copy for another match world. The serve order depends on the number of points played,
    // which the copy counts for itself.
    std::unique_ptr<ECSRules> Copy() const;

    int32_t PointsToWinGame() const { return pointsToWinGame; }
    bool ForfeitAllowed() const { return forfeitAllowed; }
    const TennisCourtPropertiesAsset& TennisCourtProperties() const { return *court; }
    IServeRule& ServeRule() { return *serveRule; }

    HalfCourtSide GetHalfCourtSide(Team team) const { return halfCourtSideRule->GetCourtSide(team); }
    CourtSide GetServeSide(int32_t scoreA, int32_t scoreB) const { return serveSideRule->GetServeSide(scoreA, scoreB); }
    // Call GetServer or GetServerTeam at least once for every new score, because some serve rules use these calls to
    // count the points.
    int16_t GetServer(int32_t scoreA, int32_t scoreB) { return serveRule->GetServer(scoreA, scoreB); }
    Team GetServerTeam(int32_t scoreA, int32_t scoreB) { return serveRule->GetServerTeam(scoreA, scoreB); }

    Vector3 GetServerPosition(int32_t scoreA, int32_t scoreB, Team team) const;
    Vector3 GetServeReceiverPosition(int32_t scoreA, int32_t scoreB, Team team) const;

    // The next three functions return the areas where a player of this team is allowed to walk.
    Rect GetServerWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;
    Rect GetServiceReceiverWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;
    Rect GetRallyWalkableArea(Team team) const { return court->GetRallyWalkArea(GetHalfCourtSide(team)); }

    // The next two functions return the areas where this team's shots must land.
    Rect GetServeInboundsRect(int32_t scoreA, int32_t scoreB, Team team) const;
    Rect GetRallyInboundsRect(Team team) const { return court->GetRallyInboundsRect(GetHalfCourtSide(team)); }
    // The next two functions return how far this team's shots may go: the z coordinate of the far edge of the area
    // where they must land.
    float GetServeBaseline(int32_t scoreA, int32_t scoreB, Team team) const;
    float GetRallyBaseline(Team team) const;

    // The T is the point where the centre line meets the service line. The next two functions return the T on the other
    // side of the net, as seen from the team or the position.
    Vector3 GetTPosition(Team team) const;
    Vector3 GetOpposingTPosition(Vector3 position) const;

    float GetNetHeight(Vector3 strokeDirection, Vector3 ballPosition) const {
        return court->GetNetHeight(strokeDirection, ballPosition);
    }
    Vector3 GetNetCenterPoint() const { return court->GetNetCenterPoint(); }
    Vector3 GetNetAdPoint() const { return court->GetNetAdPoint(); }
    Vector3 GetNetDeucePoint() const { return court->GetNetDeucePoint(); }
    Rect GetVisibleNetBounds() const { return court->GetVisibleNetBounds(); }
    Rect GetCourtLimits() const { return court->CourtLimitsRect(); }
    const std::vector<Rect>& GetDangerRects() const { return court->DangerRects(); }

private:
    float FarEdge(Rect inbounds, Team team) const;

    int32_t pointsToWinGame;
    std::unique_ptr<IServeRule> serveRule;
    std::shared_ptr<const IServeSideRule> serveSideRule;
    std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule;
    const TennisCourtPropertiesAsset* court;
    bool forfeitAllowed;
};

}  // namespace Gameplay
