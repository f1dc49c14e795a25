#pragma once

#include <memory>

#include "gameplay/simulation/court/BotCourtCoveragePropertiesAsset.h"
#include "gameplay/simulation/court/CourtSideRules.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

namespace Gameplay {

// Where the bot of a team may walk and aim.
class ECSBotRules {
public:
    // Both assets must outlive the rules.
    ECSBotRules(const TennisCourtPropertiesAsset& courtProperties,
                const BotCourtCoveragePropertiesAsset& botCourtProperties,
                std::shared_ptr<const IServeSideRule> serveSideRule,
                std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule);

    HalfCourtSide GetHalfCourtSide(Team team) const { return halfCourtSideRule->GetCourtSide(team); }
    HalfCourtSide GetOpponentHalfCourtSide(Team team) const { return halfCourtSideRule->GetOpponentCourtSide(team); }

    // Where the bot walks.
    Rect GetCloseToNetArea(Team team) const;
    Rect GetRandomWalkableArea(Team team) const;
    Rect GetServiceReceiverWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;
    // The same on the opponent's half.
    Rect GetServeReceiveWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;

    // Where it aims: along the edges of the opponent's half, or at thin stripes of them.
    Rect GetLeftPerimeterRect(Team team) const;
    Rect GetRightPerimeterRect(Team team) const;
    Rect GetBackPerimeterRect(Team team) const;
    Rect GetFrontPerimeterRect(Team team) const;
    Rect GetLeftStripeRect(Team team) const;
    Rect GetRightStripeRect(Team team) const;
    Rect GetBackStripeRect(Team team) const;

private:
    const TennisCourtPropertiesAsset* court;
    const BotCourtCoveragePropertiesAsset* botCourt;
    std::shared_ptr<const IServeSideRule> serveSideRule;
    std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule;
};

}  // namespace Gameplay
