#pragma once

#include "metagame/clients/events/EventsClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/events/tournaments/UITournamentRoundEndViewController.h"
#include "screens/hub/HubPopups.h"
#include "screens/hub/IUninterrupted.h"
#include "ui/tabs/ModalViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UITournamentTransitionView final : public UI::CanvasView {};

// Shows the result of a tournament round. It says whether the player has dropped out or reached the next round. After
// the final, the player claims their prize here.
class UITournamentTransitionViewController final : public UI::ModalViewController<UITournamentTransitionView>,
                                                   public IUninterrupted {
public:
    UITournamentTransitionViewController(UITournamentTransitionView& view, UIViewControllerFactory& screens,
                                         const TournamentTransitionRequest& request);

    void Present() override;
    void Dismiss() override;

protected:
    void FinishedDisplaying() override;

private:
    using State = UITournamentRoundEndViewController::State;

    void EnqueueResult(const Metagame::TournamentBracketInfo& bracket, State state, std::function<void()> onShow);
    void EnqueueReward();
    void ClaimReward();
    void Fly(const Metagame::MetagamePrize& prize);
    void GoOn();

    UIViewControllerFactory& screens;
    const Platform::Ref<UIMainHubViewController> hub;
    const std::unique_ptr<Metagame::EventsClient> events;
    const std::shared_ptr<Metagame::PlayerTournamentInfo> tournament;
    bool leadsToEvents = false;
    Platform::Ref<Platform::Button> claim;
    bool isOver = false;
};

}  // namespace Marrowvale
