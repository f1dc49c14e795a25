#pragma once

#include "metagame/clients/events/EventsClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/events/tournaments/UITournamentScorecardView.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UITournamentScorecardHolderView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Picture> playerImage, regionFlag;
    Platform::Ref<Platform::Text> playerName, standing;
    Platform::Ref<Platform::SceneObject> cellsHolder, loadingHolder;
    const Platform::ViewTemplate* card = nullptr;

    FIELDS(playerImage, regionFlag, playerName, standing, cellsHolder, loadingHolder, card)
};

// Shows a player's results in the local player's tournament, with a score card for each round.
class UITournamentScorecardHolderViewController final
    : public UI::UITabBarItemViewController<UITournamentScorecardHolderView> {
public:
    // Calls `failed` if the back-end doesn't return the player's results.
    UITournamentScorecardHolderViewController(UITournamentScorecardHolderView& view, UIViewControllerFactory& screens,
                                              std::shared_ptr<const Metagame::PlayerTournamentInfo> tournament,
                                              const std::string& playerId, std::function<void()> failed);

private:
    void ShowPlayer(UIViewControllerFactory& screens);
    void UpdateRounds(const Metagame::TournamentScoreCardInfo& card);

    const std::shared_ptr<const Metagame::PlayerTournamentInfo> tournament;
    const std::string playerId;
    const std::unique_ptr<Metagame::EventsClient> events;
};

}  // namespace Marrowvale
