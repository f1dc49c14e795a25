/*
 * Turns a team and a score into positions and areas on the court. The side rules reduce them to a
 * service side and a half, and the court asset supplies the geometry for that pair. The score has
 * no other effect here, so two scores with the same service side give the same result.
 */
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

ECSRules::ECSRules(int32_t pointsToWinGame, std::unique_ptr<IServeRule> serveRule,
                   std::shared_ptr<const IServeSideRule> serveSideRule,
                   std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule,
                   const TennisCourtPropertiesAsset& courtProperties, bool forfeitAllowed)
    : pointsToWinGame(pointsToWinGame),
      serveRule(std::move(serveRule)),
      serveSideRule(std::move(serveSideRule)),
      halfCourtSideRule(std::move(halfCourtSideRule)),
      court(&courtProperties),
      forfeitAllowed(forfeitAllowed) {}

// Only the serve rule is cloned, because it can change while it counts points. The side rules are
// const and can be shared, and the copy points to the same court asset.
std::unique_ptr<ECSRules> ECSRules::Copy() const {
    return std::make_unique<ECSRules>(pointsToWinGame, serveRule->Copy(), serveSideRule, halfCourtSideRule, *court,
                                      forfeitAllowed);
}

Vector3 ECSRules::GetServerPosition(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServePosition(GetServeSide(scoreA, scoreB), GetHalfCourtSide(team));
}

Vector3 ECSRules::GetServeReceiverPosition(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServeReceivePosition(GetServeSide(scoreA, scoreB), GetHalfCourtSide(team));
}

Rect ECSRules::GetServerWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServerWalkArea(GetServeSide(scoreA, scoreB), GetHalfCourtSide(team));
}

Rect ECSRules::GetServiceReceiverWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServiceReceiverWalkArea(GetServeSide(scoreA, scoreB), GetHalfCourtSide(team));
}

// Passes the half where the serving team stands, not the half where the ball must land.
Rect ECSRules::GetServeInboundsRect(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServiceInboundsRect(GetServeSide(scoreA, scoreB), GetHalfCourtSide(team));
}

float ECSRules::GetServeBaseline(int32_t scoreA, int32_t scoreB, Team team) const {
    return FarEdge(GetServeInboundsRect(scoreA, scoreB, team), team);
}

float ECSRules::GetRallyBaseline(Team team) const { return FarEdge(GetRallyInboundsRect(team), team); }

// The rectangle's y axis is the court's z axis. A team on the positive half hits towards negative
// z, so its far edge is the minimum: an area from -12 to 0 gives -12. For a team on the negative
// half, an area from 0 to 12 gives 12.
float ECSRules::FarEdge(Rect inbounds, Team team) const {
    return GetHalfCourtSide(team) == HalfCourtSide::Positive ? inbounds.YMin() : inbounds.YMax();
}

Vector3 ECSRules::GetTPosition(Team team) const {
    return GetHalfCourtSide(team) == HalfCourtSide::Positive ? court->NegativeTPosition() : court->PositiveTPosition();
}

// A position exactly at z = 0 counts as the positive side and gets the negative T.
Vector3 ECSRules::GetOpposingTPosition(Vector3 position) const {
    return position.z < 0.0f ? court->PositiveTPosition() : court->NegativeTPosition();
}

}  // namespace Gameplay
