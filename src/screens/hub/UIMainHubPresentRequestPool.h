#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>

#include "metagame/caches/account/LifetimeEvents.h"
#include "model/leagues/PlayerLeague.h"

namespace Marrowvale {

class UIMainHubPresenter;
class UIMainHubViewController;

// Reasons to open a popup automatically in the hub.
enum class UIMainHubTrigger {
    DoubleLossOffers,
    Rating,
    TournamentEvent,
    LeagueChange,
    LeagueRankUp,
    TournamentTransition,
    BullseyeIntro,
    InboxPopup,
    ComebackPopup,
    InviteFriendPopup,
    LoginPassPopup,
    CumulativeRecharge,
    CurrencyPromotion,
    InboxPopupForce,
    TournamentNotice,
    BullseyeNotice,
    ShopDiscountPromotion,
    UpgradePromotion,
    ShopGetMorePromotion,
    DoubleLossOfferAgain,
};

// Decides which popup opens when a page of the hub is shown. Each package of screens adds a step for each of its
// popups. The pages pass a list of triggers, and the first one that is due opens its popup. Matches request popups
// here, too, because this object outlives every hub.
class UIMainHubPresentRequestPool {
public:
    struct Step {
        std::function<bool()> isDue;
        std::function<void(UIMainHubViewController& hub)> present;
    };
    struct LeagueRankUp {
        Metagame::LeagueRankingInfo Ranking;
        int32_t PreviousPosition, NextPosition;
    };

    void AddStep(UIMainHubTrigger trigger, Step step) { steps[trigger] = std::move(step); }
    // Adds a step that opens its popup through the hub's presenter. The popup counts as seen at once, even while it
    // waits for other popups to close.
    void AddStep(UIMainHubTrigger trigger, std::function<bool()> isDue,
                 std::function<void(const UIMainHubPresenter&)> present, std::function<void()> markSeen = {});

    // Requests a popup for the player's next visit to the hub. A request stays until its popup has opened or the
    // request is withdrawn. A change of rank is dropped after the next PresentAny() or PresentAll().
    void RequestPresentRating() { session.insert(UIMainHubTrigger::Rating); }
    void ForgetPresentRating() { session.erase(UIMainHubTrigger::Rating); }
    void RequestPresentDoubleOfferLoss() { session.insert(UIMainHubTrigger::DoubleLossOffers); }
    // Requests the same offer again, for players who leave it to get gems.
    void RequestPresentDoubleOfferLossAgain() { session.insert(UIMainHubTrigger::DoubleLossOfferAgain); }
    void ForgetPresentDoubleOfferLossAgain() { session.erase(UIMainHubTrigger::DoubleLossOfferAgain); }
    void RequestPresentLeagueRankUp(LeagueRankUp change) { rankUp = std::move(change); }
    void ForgetPresentLeagueRankUpRequest() { rankUp.reset(); }
    bool IsRequested(UIMainHubTrigger trigger) const { return session.contains(trigger); }
    const std::optional<LeagueRankUp>& RankUp() const { return rankUp; }

    // Sets the hub that presents the popups. Clear() does nothing if a new hub has already replaced the old one.
    void Setup(UIMainHubViewController& newHub) { hub = &newHub; }
    void Clear(const UIMainHubViewController& oldHub) {
        if (hub == &oldHub) hub = nullptr;
    }
    // While anyone keeps a Lead, no popup opens automatically, because the player is on the way to something else, such
    // as a match.
    using Lead = std::shared_ptr<const void>;
    [[nodiscard]] Lead TakeLead();
    bool DoesAnotherLead() const { return !leader.expired(); }
    // Opens the first popup that is due, and returns whether there was one. Also returns true if there is no hub; all
    // requests then stay for the next hub.
    bool PresentAny(std::span<const UIMainHubTrigger> triggers);
    // Opens all popups that are due, one after another.
    void PresentAll(std::span<const UIMainHubTrigger> triggers);

private:
    // Returns false if this popup isn't due.
    bool Present(UIMainHubTrigger trigger);

    std::map<UIMainHubTrigger, Step> steps;
    std::set<UIMainHubTrigger> session;
    std::optional<LeagueRankUp> rankUp;
    std::weak_ptr<const void> leader;
    UIMainHubViewController* hub = nullptr;
};

// A message that the player sees on returning to the hub, such as why a match was cancelled. It's stored on the device,
// so it survives a restart of the program.
class MatchWarning {
public:
    MatchWarning(Preferences& preferences, const Metagame::Player& player) : events(preferences, player) {}

    void Remember(const std::string& text) { events.SetStringData(Key, text); }
    // Returns the message and deletes it. Returns an empty string if there is none.
    std::string Take() {
        std::string text = events.GetStringData(Key);
        if (!text.empty()) events.ClearEvent(Key);
        return text;
    }

private:
    static constexpr const char* Key = "cancelledMatch";
    Metagame::LifetimeEvents events;
};

}  // namespace Marrowvale
