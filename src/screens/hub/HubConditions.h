#pragma once

#include "metagame/caches/CacheCollection.h"

// Conditions for popups that open automatically in the hub.
namespace Marrowvale::HubConditions {

// Returns whether the player has reached a reward of the pass but hasn't claimed it yet.
bool ShowPassCardView(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo::Cycle& rewards);
bool ShowPassCardView(const Metagame::CacheCollection& caches, Metagame::PassCardType type);

// Returns whether to announce the next event. Players who may take part see this once a day before the event begins.
bool ShouldShowTournamentNotice(const Metagame::CacheCollection& caches);
bool ShouldShowBullseyeNotice(const Metagame::CacheCollection& caches);

// Returns whether to announce that the first purchase of gems counts double. Players who haven't bought any see this
// once.
bool ShouldShowFirstPurchaseGem(const Metagame::CacheCollection& caches);

// Return whether a popup has not been shown on this device today: the one for the daily pass, the one for the login
// pass, and the one for inviting friends.
bool ShowDailyPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowLoginPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowInviteNewPlayerPromote(Preferences& preferences, const Utils::IClockUtil& clock);

}  // namespace Marrowvale::HubConditions
