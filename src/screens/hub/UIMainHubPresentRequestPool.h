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

// The events and promotions for which the hub can open a popup automatically.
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

// Decides which popup opens automatically when the hub shows a page. Packages of screens add a step for each popup. The
// step knows when the popup is due and how to open it. The page passes a list of triggers, and this class opens the
// popup of the first trigger that is due. Matches also request popups here, because no hub exists during a match.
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
    // Adds a step that opens its popup through the hub's presenter. markSeen runs immediately after `present`, even if
    // the popup must still wait until other popups have closed.
    void AddStep(UIMainHubTrigger trigger, std::function<bool()> isDue,
                 std::function<void(const UIMainHubPresenter&)> present, std::function<void()> markSeen = {});

    // The next functions request or withdraw a popup for the player's next visit to the hub. A request remains until
    // its popup has opened. Only the request for the popup about a change of rank ends earlier, with the next call of
    // PresentAny() or PresentAll() while a hub exists and popups aren't held back.
    void RequestPresentRating() { session.insert(UIMainHubTrigger::Rating); }
    void ForgetPresentRating() { session.erase(UIMainHubTrigger::Rating); }
    void RequestPresentDoubleOfferLoss() { session.insert(UIMainHubTrigger::DoubleLossOffers); }
    // Requests the popup of RequestPresentDoubleOfferLoss() once more, because the player has too few gems for the
    // offer and might leave the popup to get some.
    void RequestPresentDoubleOfferLossAgain() { session.insert(UIMainHubTrigger::DoubleLossOfferAgain); }
    void ForgetPresentDoubleOfferLossAgain() { session.erase(UIMainHubTrigger::DoubleLossOfferAgain); }
    void RequestPresentLeagueRankUp(LeagueRankUp change) { rankUp = std::move(change); }
    void ForgetPresentLeagueRankUpRequest() { rankUp.reset(); }
    bool IsRequested(UIMainHubTrigger trigger) const { return session.contains(trigger); }
    const std::optional<LeagueRankUp>& RankUp() const { return rankUp; }

    // Setup() sets the hub that presents the popups. Clear() removes it, but does nothing if a new hub has already
    // replaced it.
    void Setup(UIMainHubViewController& newHub) { hub = &newHub; }
    void Clear(const UIMainHubViewController& oldHub) {
        if (hub == &oldHub) hub = nullptr;
    }
    // While anyone holds a PopupHold, no popup opens automatically. Hold one while the player is entering a match, for
    // example.
    using PopupHold = std::shared_ptr<const void>;
    [[nodiscard]] PopupHold HoldBackPopups();
    bool ArePopupsHeldBack() const { return !popupHold.expired(); }
    // Opens the first popup that is due, and returns whether there was one. If no hub exists, returns true and keeps
    // all requests for the next hub.
    bool PresentAny(std::span<const UIMainHubTrigger> triggers);
    // Opens all popups that are due, one after another.
    void PresentAll(std::span<const UIMainHubTrigger> triggers);

private:
    // Opens the popup for this trigger. Returns false if the popup isn't due.
    bool Present(UIMainHubTrigger trigger);

    std::map<UIMainHubTrigger, Step> steps;
    std::set<UIMainHubTrigger> session;
    std::optional<LeagueRankUp> rankUp;
    std::weak_ptr<const void> popupHold;
    UIMainHubViewController* hub = nullptr;
};

// A message that the player sees when they next return to the hub, such as why a match was cancelled. It's stored on
// the device, so it survives a restart of the game.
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
