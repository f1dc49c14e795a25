#pragma once

#include <memory>
#include <vector>

#include "gameplay/simulation/court/CourtSideRules.h"
#include "gameplay/simulation/court/ServeRules.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

namespace Gameplay {

// The court and serve rules of one match: answers every question about the court for a team and a score.
// No team counts as team A.
class ECSRules {
public:
    // The court must outlive the rules and their copies.
    ECSRules(int32_t pointsToWinGame, std::unique_ptr<IServeRule> serveRule,
             std::shared_ptr<const IServeSideRule> serveSideRule,
             std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule,
             const TennisCourtPropertiesAsset& courtProperties, bool forfeitAllowed);

    // For another world, whose serve order goes on by itself.
    std::unique_ptr<ECSRules> Copy() const;

    int32_t PointsToWinGame() const { return pointsToWinGame; }
    bool ForfeitAllowed() const { return forfeitAllowed; }
    const TennisCourtPropertiesAsset& TennisCourtProperties() const { return *court; }
    IServeRule& ServeRule() { return *serveRule; }

    HalfCourtSide GetHalfCourtSide(Team team) const { return halfCourtSideRule->GetCourtSide(team); }
    CourtSide GetServeSide(int32_t scoreA, int32_t scoreB) const { return serveSideRule->GetServeSide(scoreA, scoreB); }
    // To be asked at least once for every score.
    int16_t GetServer(int32_t scoreA, int32_t scoreB) { return serveRule->GetServer(scoreA, scoreB); }
    Team GetServerTeam(int32_t scoreA, int32_t scoreB) { return serveRule->GetServerTeam(scoreA, scoreB); }

    Vector3 GetServerPosition(int32_t scoreA, int32_t scoreB, Team team) const;
    Vector3 GetServeReceiverPosition(int32_t scoreA, int32_t scoreB, Team team) const;

    // Where a player of the team may walk.
    Rect GetServerWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;
    Rect GetServiceReceiverWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;
    Rect GetRallyWalkableArea(Team team) const { return court->GetRallyWalkArea(GetHalfCourtSide(team)); }

    // Where the shots of the team must land.
    Rect GetServeInboundsRect(int32_t scoreA, int32_t scoreB, Team team) const;
    Rect GetRallyInboundsRect(Team team) const { return court->GetRallyInboundsRect(GetHalfCourtSide(team)); }
    // The z of the far edge of that area, as the team sees it.
    float GetServeBaseline(int32_t scoreA, int32_t scoreB, Team team) const;
    float GetRallyBaseline(Team team) const;

    // The T across the net from the team.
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
