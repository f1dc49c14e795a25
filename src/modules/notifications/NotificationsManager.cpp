/*
 * Builds the player's local notifications from the caches and hands them to Notifications whenever
 * the game is paused. Schedule registers a temporary scheduler, and the reschedule calls it back
 * to collect the list. Players who have finished the tutorial get league and tournament
 * notifications, others get tutorial reminders. Dates that have already passed may be added here,
 * because Notifications::ScheduleNotifications drops them.
 */
#include "modules/notifications/NotificationsManager.h"

#include "core/device/DeviceProfile.h"
#include "core/util/TextUtil.h"

namespace Marrowvale {

using Metagame::PlayerTournamentState;

namespace {

constexpr auto OneDay = std::chrono::days(1);

GameNotification Make(std::string title, std::string message, DateTime date, std::string tag) {
    GameNotification notification;
    notification.Title = std::move(title);
    notification.Message = std::move(message);
    notification.FireUtcDate = date;
    notification.AnalyticsId = std::move(tag);
    return notification;
}

}  // namespace

void NotificationsManager::OnApplicationPause(bool paused) {
    if (paused) return Schedule();
    Notifications::Instance(engine)->CancelAllLocalNotifications();
}

void NotificationsManager::Schedule() {
    Notifications& notifications = *Notifications::Instance(engine);
    // This also removes schedulers that other classes registered, so the reschedule below runs
    // only the one added here.
    notifications.ClearRegisteredLocalSchedulers();
    notifications.RegisterLocalScheduler([this] { return GetLocalNotifications(); });
    notifications.RescheduleNotificationsManually();
    // The scheduler holds a plain `this` pointer. It has already run during the reschedule, so
    // removing it here keeps it from being called after this object is gone.
    notifications.ClearRegisteredLocalSchedulers();
}

// Returns false if the player hasn't signed up for a tournament, so a true result also means that
// SignedTournament returns one.
bool NotificationsManager::IsIn(PlayerTournamentState state) const {
    const auto signedUp = caches.TournamentCache.SignedTournament();
    return signedUp && signedUp->State() == state;
}

bool NotificationsManager::IsTournamentPending() const {
    return caches.TournamentCache.HasAvailableTournament() && !caches.TournamentCache.HasSignedTournament();
}

Notifications::List NotificationsManager::GetLocalNotifications() const {
    Notifications::List list;
    if (caches.TutorialCache.HasFinishedTutorial()) {
        AddLeague(list);
        AddTournaments(list);
    } else {
        AddTutorials(list);
    }
    // Remove emojis on old devices, which would show boxes instead.
    if (DeviceProfile::Load(engine.application).SystemSdkInt <= 22) {
        for (GameNotification& notification : list) {
            notification.Title = Utils::StringFormatterUtil::WithoutEmojis(notification.Title);
            notification.Message = Utils::StringFormatterUtil::WithoutEmojis(notification.Message);
        }
    }
    return list;
}

// Adds the notification without checking the time left. With 0 seconds left, its date is the
// current time, which ScheduleNotifications then skips.
void NotificationsManager::AddLeague(Notifications::List& list) const {
    list.push_back(Make(texts.GetLocalizedString("notification_league_ended", {"", "", "", ""}),
                        texts.GetLocalizedString("notification_play_now", {caches.PlayerCache.Name()}),
                        DeviceUtcNow() + std::chrono::seconds(caches.LeagueCache.LeagueSecondsLeft()), "LEAGUE_ENDED"));
}

void NotificationsManager::AddTournaments(Notifications::List& list) const {
    // Players whose highest unlocked tour is still the first one get no tournament notifications
    // at all.
    if (caches.PlayerCache.HighestUnlockedTour(caches.Configs->TourConfig).TourId == "Tour1") return;
    const auto next = caches.TournamentCache.NextTournament();
    // The order of the conditions matters: `next` is used only once a tournament is known to be
    // available and the player hasn't signed up.
    if (IsTournamentPending() && next->FirstRound()) {
        const std::string name = next->Name(texts);
        // Fires one day before the first round ends. If the round ends on the 10th at 18:00, that
        // is the 9th at 18:00, and a player who leaves the game later than that gets no reminder.
        list.push_back(
            Make(texts.GetLocalizedString("notification_tournament_enroll_ending_title", {name, "", "", "", ""}),
                 texts.GetLocalizedString("notification_tournament_enroll_ending_message", {name}),
                 next->FirstRound()->EndDate() - OneDay, "TOURNAMENT_ENROLL_ENDING"));
    }
    // Either state implies a signed tournament, which is why `signedUp` is used below without a
    // null check.
    if (!IsTournamentQualificationRound() && !IsTournamentFinalRound()) return;
    const auto signedUp = caches.TournamentCache.SignedTournament();
    const auto* bracket = signedUp->LastBracket();
    if (!bracket) return;
    const Metagame::TournamentRoundInfo& round = bracket->Round;
    namespace Rounds = Metagame::TournamentRoundExtensionUtil;
    list.push_back(Make(texts.GetLocalizedString("notification_tournament_round_ending_title",
                                                 {Rounds::GetRoundName(round.RoundType(), texts), "", "", "", ""}),
                        texts.GetLocalizedString("notification_tournament_round_ending_message",
                                                 {Rounds::GetName(round.RoundType(), texts)}),
                        round.EndDate() - OneDay, "TOURNAMENT_ROUND_ENDING"));
    // In the final the player can get two notifications: the reminder above, one day before the
    // round ends, and this one at the round's limit date.
    if (!IsTournamentFinalRound()) return;
    list.push_back(Make(
        texts.GetLocalizedString("notification_tournament_final_title", {caches.PlayerCache.Name(), "", "", "", ""}),
        texts.GetLocalizedString("notification_tournament_final_message"), round.LimitDate(),
        "TOURNAMENT_ROUND_RESULTS"));
}

void NotificationsManager::AddTutorials(Notifications::List& list) const {
    // There must be at least as many titles as delays in the loop below, since each pass takes one
    // off the end. Shuffling first gives every delay a random title without repeating an entry.
    std::vector<std::string> titles = {
        texts.GetLocalizedString("notification_tutorial_1", {""}),
        texts.GetLocalizedString("notification_tutorial_2", {""}),
        texts.GetLocalizedString("notification_tutorial_3", {"", ""}),
        texts.GetLocalizedString("notification_tutorial_4", {""}),
    };
    std::ranges::shuffle(titles, engine.random);
    const std::string message = texts.GetLocalizedString("notification_play_now", {caches.PlayerCache.Name()});
    // The delays are 5 minutes, 1 hour, 2 hours and 60 hours. The number of minutes is also part
    // of the analytics tag, so changing a delay changes its tag, such as
    // "TUTORIAL_UNFINISHED_3600".
    for (const int minutes : {5, 60, 120, 3600}) {
        list.push_back(Make(titles.back(), message, DeviceUtcNow() + std::chrono::minutes(minutes),
                            "TUTORIAL_UNFINISHED_" + std::to_string(minutes)));
        titles.pop_back();
    }
}

}  // namespace Marrowvale
