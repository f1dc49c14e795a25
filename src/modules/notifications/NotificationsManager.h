#pragma once

#include <random>

#include "metagame/caches/CacheCollection.h"
#include "modules/notifications/Notifications.h"

namespace Marrowvale {

// Creates the notifications for the player: when their league ends, one day before a round of a tournament ends, and if
// they haven't finished the tutorial.
class NotificationsManager {
public:
    // All arguments must outlive this object.
    NotificationsManager(Platform::Engine& engine, const Metagame::CacheCollection& caches, const Localization& texts)
        : engine(engine), caches(caches), texts(texts) {}

    // Schedules the notifications when the game goes to the background, and cancels them when the player returns.
    void OnApplicationPause(bool paused);
    void Schedule();
    Notifications::List GetLocalNotifications() const;

    bool IsTournamentPending() const;
    bool IsTournamentQualificationRound() const { return IsIn(Metagame::PlayerTournamentState::Qualify); }
    bool IsTournamentFinalRound() const { return IsIn(Metagame::PlayerTournamentState::Final); }

private:
    bool IsIn(Metagame::PlayerTournamentState state) const;
    void AddLeague(Notifications::List& list) const;
    void AddTournaments(Notifications::List& list) const;
    void AddTutorials(Notifications::List& list) const;

    Platform::Engine& engine;
    const Metagame::CacheCollection& caches;
    const Localization& texts;
};

}  // namespace Marrowvale
