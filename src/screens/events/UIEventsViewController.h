#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/clients/events/EventsClient.h"
#include "modules/monitoring/IGameMonitor.h"
#include "platform/data/Fields.h"
#include "platform/loop/CoroutineUtil.h"
#include "screens/events/tournaments/UITournamentGroundView.h"
#include "screens/events/tournaments/UITournamentTimelineView.h"
#include "screens/hub/HubTabs.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIMainHubTabBarItemView;
class UIMainHubViewController;
class UIViewControllerFactory;

class UIEventsView final : public UI::RegularView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Part = Platform::Ref<Platform::SceneObject>;

    Platform::Ref<Platform::Button> tournamentCard, tournamentRules, bullseyeCard, bullseyeRules;
    Part tournamentLock, tournamentPrize, tournamentOffer, tournamentClosed;
    Part bullseyeLock, bullseyePlay, bullseyeClosed;
    Text tournamentName, tournamentTime, tournamentAction, tournamentGems, bullseyeTime, bullseyeDates;
    Platform::Ref<UITournamentTimelineView> steps;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS(tournamentCard, tournamentRules, bullseyeCard, bullseyeRules, tournamentLock, tournamentPrize,
           tournamentOffer, tournamentClosed, bullseyeLock, bullseyePlay, bullseyeClosed, tournamentName,
           tournamentTime, tournamentAction, tournamentGems, bullseyeTime, bullseyeDates, steps)
};

// The hub's events page, with a card for the Bullseye event and a card for the tournament. A card looks locked while
// the player can't enter its event.
class UIEventsViewController final : public UI::UITabBarItemViewController<UIEventsView>, public IHubEventsPage {
public:
    UIEventsViewController(UIEventsView& view, UIViewControllerFactory& screens,
                           const HubPageRequest<HubTab::Events>& request);

    void Present() override;
    void Dismiss() override;
    // Opens an event. If the player can't enter it yet, shows a notice instead. Does nothing if the event has ended.
    void GotoActivity(ActivityName activity, bool hasSignedTournament) override;

private:
    bool IsThere(ActivityName activity) const;
    void Tap(ActivityName activity);
    void GotoBullseye();
    void GotoTournament(bool hasSigned);
    // Returns the tournament that the player has joined. If there is none, returns the next tournament, or null if
    // there is no tournament at all.
    std::shared_ptr<const Metagame::TournamentInfo> ShownTournament() const;
    bool HasUnlockedTournaments() const;
    bool HasBullseye() const;
    bool IsRoundSettled() const;
    // Returns true if the Bullseye event's card is shown without a lock. This is already the case some time before the
    // event opens, but only for players who have unlocked the event.
    bool IsBullseyeOpen() const;
    void ShowCards();
    void ShowBullseye();
    void ShowTournament();
    // Shows the result of a tournament round that has ended.
    void PresentResults();
    // Updates the label on the hub's events tab. If the player has a free Bullseye ticket, the label says so.
    // Otherwise, it announces news about the events. This announcement appears once a day, and disappears when the
    // player opens this page.
    void UpdateTabBarItem();
    bool ShowNews(UIMainHubTabBarItemView& tab) const;
    void Update();
    void RefreshSoon();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::EventsClient> events;
    Metagame::LifetimeEvents lifetimeEvents;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    std::shared_ptr<const Metagame::TournamentInfo> shown;  // the tournament on the card
    bool hasNews = false;
    double nextRefresh = 0.0;  // the earliest time for reloading the events again
    std::vector<Platform::Subscription> observations;
};

}  // namespace Marrowvale
