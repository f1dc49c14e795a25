#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/clients/events/EventsClient.h"
#include "platform/data/Fields.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/views/RegularView.h"
#include "ui/screens/hub/HubTabs.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UIEventsView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Button> bullseyeCard;
    Platform::Ref<Platform::SceneObject> bullseyeLock;
    Platform::Ref<Platform::Text> bullseyeTime;

    Platform::Event<> Updated;  // every frame
    void OnFrame() override { Updated(); }

    FIELDS(bullseyeCard, bullseyeLock, bullseyeTime)
};

// The hub's page of the events, with a card for each.
class UIEventsViewController final : public UI::UITabBarItemViewController<UIEventsView>, public IHubEventsPage {
public:
    UIEventsViewController(UIEventsView& view, UIViewControllerFactory& screens,
                           const HubPageRequest<HubTab::Events>& request);

    void Present() override;
    // An event that the player may not enter stays closed.
    void GotoActivity(ActivityName activity, bool hasSignedTournament) override;

private:
    bool IsOpen() const;  // to this player, or soon
    void ShowCard();
    // That there is something new is said once a day, until the player has looked; a free try as long as there is one.
    void UpdateTabBarItem();
    void ShowTime();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::EventsClient> events;
    Metagame::LifetimeEvents lifetimeEvents;
    bool hasNews;
    Platform::Subscription bullseye;
};

}  // namespace Marrowvale
