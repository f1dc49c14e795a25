#pragma once

#include <memory>

#include "gameplay/simulation/court/BotCourtCoveragePropertiesAsset.h"
#include "gameplay/simulation/court/CourtSideRules.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

namespace Gameplay {

// The areas of the court where a team's bot walks and where it aims.
class ECSBotRules {
public:
    // Both assets must outlive this object.
    ECSBotRules(const TennisCourtPropertiesAsset& courtProperties,
                const BotCourtCoveragePropertiesAsset& botCourtProperties,
                std::shared_ptr<const IServeSideRule> serveSideRule,
                std::shared_ptr<const IHalfCourtSideRule> halfCourtSideRule);

    HalfCourtSide GetHalfCourtSide(Team team) const { return halfCourtSideRule->GetCourtSide(team); }
    HalfCourtSide GetOpponentHalfCourtSide(Team team) const { return halfCourtSideRule->GetOpponentCourtSide(team); }

    // The next three functions return the areas where the bot walks.
    Rect GetCloseToNetArea(Team team) const;
    Rect GetRandomWalkableArea(Team team) const;
    Rect GetServiceReceiverWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;
    // Returns the area where the bot's opponent is allowed to walk while receiving a serve.
    Rect GetServeReceiveWalkableArea(int32_t scoreA, int32_t scoreB, Team team) const;

    // The next seven functions return the areas at which the bot aims, along the edges of the opponent's half. The
    // Stripe functions return much narrower areas than the Perimeter functions.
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
