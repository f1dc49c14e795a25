/*
 * Answers where a bot walks and aims by turning its team into a half of the court and reading that
 * half's rectangle from one of two assets. The choice between the team's own half and the
 * opponent's half is what differs between most of these functions. Serve areas also need the
 * score, which only selects the service side. The stripes are cut from the perimeter rectangles,
 * so they follow any change to those.
 */
#include "gameplay/simulation/court/ECSBotRules.h"

namespace Gameplay {

namespace {

constexpr float StripeWidth = 0.01f;

}  // namespace

ECSBotRules::ECSBotRules(const TennisCourtPropertiesAsset& courtProperties,
                         const BotCourtCoveragePropertiesAsset& botCourtProperties,
                         std::shared_ptr<const IServeSideRule> serveSideRule,
                         std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule)
    : court(&courtProperties),
      botCourt(&botCourtProperties),
      serveSideRule(std::move(serveSideRule)),
      halfCourtSideRule(std::move(halfCourtSideRule)) {}

// The asset stores this area under the opponent's half, so the opponent's side is passed although
// the bot itself walks there.
Rect ECSBotRules::GetCloseToNetArea(Team team) const {
    return botCourt->GetCloseToNetArea(GetOpponentHalfCourtSide(team));
}

Rect ECSBotRules::GetRandomWalkableArea(Team team) const {
    return botCourt->GetRandomWalkableArea(GetHalfCourtSide(team));
}

Rect ECSBotRules::GetServiceReceiverWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServiceReceiverWalkArea(serveSideRule->GetServeSide(scoreA, scoreB), GetHalfCourtSide(team));
}

// Makes the same lookup as GetServiceReceiverWalkableArea, but for the other half, because here
// the opponent receives.
Rect ECSBotRules::GetServeReceiveWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const {
    return court->GetServiceReceiverWalkArea(serveSideRule->GetServeSide(scoreA, scoreB),
                                             GetOpponentHalfCourtSide(team));
}

Rect ECSBotRules::GetLeftPerimeterRect(Team team) const {
    return botCourt->GetLeftPerimeterArea(GetOpponentHalfCourtSide(team));
}

Rect ECSBotRules::GetRightPerimeterRect(Team team) const {
    return botCourt->GetRightPerimeterArea(GetOpponentHalfCourtSide(team));
}

Rect ECSBotRules::GetBackPerimeterRect(Team team) const {
    return botCourt->GetBackPerimeterArea(GetOpponentHalfCourtSide(team));
}

Rect ECSBotRules::GetFrontPerimeterRect(Team team) const {
    return botCourt->GetFrontPerimeterArea(GetOpponentHalfCourtSide(team));
}

Rect ECSBotRules::GetLeftStripeRect(Team team) const {
    const Rect left = GetLeftPerimeterRect(team);
    return {left.x, left.y, StripeWidth, left.height};
}

Rect ECSBotRules::GetRightStripeRect(Team team) const {
    const Rect right = GetRightPerimeterRect(team);
    return {right.XMax(), right.y, StripeWidth, right.height};
}

// The outer edge depends on the half: it is YMax on the positive half and y on the negative one.
// With FixedCourtSideRule, team A aims at the positive half, so its stripe starts at YMax.
Rect ECSBotRules::GetBackStripeRect(Team team) const {
    const Rect back = GetBackPerimeterRect(team);
    const bool positive = GetOpponentHalfCourtSide(team) == HalfCourtSide::Positive;
    return {back.x, positive ? back.YMax() : back.y, back.width, StripeWidth};
}

}  // namespace Gameplay
