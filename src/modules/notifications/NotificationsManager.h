#pragma once

#include <random>

#include "metagame/caches/CacheCollection.h"
#include "modules/notifications/Notifications.h"

namespace Marrowvale {

// What players are called back for: the end of their league, rounds of tournaments, a tutorial that they have not
// finished.
class NotificationsManager {
public:
    // What it is given must outlive it.
    NotificationsManager(Platform::Engine& engine, const Metagame::CacheCollection& caches, const Localization& texts)
        : engine(engine), caches(caches), texts(texts) {}

    // Tells them while he is away, and takes them back when he returns.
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
