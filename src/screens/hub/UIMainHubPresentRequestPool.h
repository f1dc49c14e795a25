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

// What may come up by itself when the player is in the hub.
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

// Decides which popup comes up when a page of the hub is shown. Each package of screens adds the steps for its popups;
// the pages ask for a list of triggers, of which the first that is due wins. Matches leave requests here, which outlive
// the hubs.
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
    // By a way of the hub's presenter. What it presents counts as seen at once, even while it waits for others.
    void AddStep(UIMainHubTrigger trigger, std::function<bool()> isDue,
                 std::function<void(const UIMainHubPresenter&)> present, std::function<void()> markSeen = {});

    // Requests stay until their popup was presented or they are withdrawn; a change of rank only until the next pass.
    void RequestPresentRating() { session.insert(UIMainHubTrigger::Rating); }
    void ForgetPresentRating() { session.erase(UIMainHubTrigger::Rating); }
    void RequestPresentDoubleOfferLoss() { session.insert(UIMainHubTrigger::DoubleLossOffers); }
    // For who leaves it to get gems, and comes back with them.
    void RequestPresentDoubleOfferLossAgain() { session.insert(UIMainHubTrigger::DoubleLossOfferAgain); }
    void ForgetPresentDoubleOfferLossAgain() { session.erase(UIMainHubTrigger::DoubleLossOfferAgain); }
    void RequestPresentLeagueRankUp(LeagueRankUp change) { rankUp = std::move(change); }
    void ForgetPresentLeagueRankUpRequest() { rankUp.reset(); }
    bool IsRequested(UIMainHubTrigger trigger) const { return session.contains(trigger); }
    const std::optional<LeagueRankUp>& RankUp() const { return rankUp; }

    // The hub that presents. A hub that goes may have a successor already.
    void Setup(UIMainHubViewController& newHub) { hub = &newHub; }
    void Clear(const UIMainHubViewController& oldHub) {
        if (hub == &oldHub) hub = nullptr;
    }
    // As long as somebody keeps one, nothing comes up by itself: the player is on his way to something else, such as a
    // match, and the hub only stands under it.
    using Lead = std::shared_ptr<const void>;
    [[nodiscard]] Lead TakeLead();
    bool DoesAnotherLead() const { return !leader.expired(); }
    // Whether one was presented. Without a hub nothing is lost, and the answer is yes.
    bool PresentAny(std::span<const UIMainHubTrigger> triggers);
    // All that are due, one after another.
    void PresentAll(std::span<const UIMainHubTrigger> triggers);

private:
    // Unless it is not due.
    bool Present(UIMainHubTrigger trigger);

    std::map<UIMainHubTrigger, Step> steps;
    std::set<UIMainHubTrigger> session;
    std::optional<LeagueRankUp> rankUp;
    std::weak_ptr<const void> leader;
    UIMainHubViewController* hub = nullptr;
};

// What the player is told when he is back in the hub, such as why a match did not take place; also after a new start of
// the program.
class MatchWarning {
public:
    MatchWarning(Preferences& preferences, const Metagame::Player& player) : events(preferences, player) {}

    void Remember(const std::string& text) { events.SetStringData(Key, text); }
    // Nothing the next time.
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
