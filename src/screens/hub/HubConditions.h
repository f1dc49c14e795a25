#pragma once

#include "metagame/caches/CacheCollection.h"

// Conditions for popups that open automatically in the hub.
namespace Marrowvale::HubConditions {

// Returns whether the player has reached a reward of the pass but hasn't claimed it yet.
bool ShowPassCardView(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo::Cycle& rewards);
bool ShowPassCardView(const Metagame::CacheCollection& caches, Metagame::PassCardType type);

// The next two functions return whether to announce the next tournament or Bullseye event. The announcement appears
// once a day before the event begins, for players who are allowed to take part.
bool ShouldShowTournamentNotice(const Metagame::CacheCollection& caches);
bool ShouldShowBullseyeNotice(const Metagame::CacheCollection& caches);

// Returns whether to tell the player that their first purchase of gems counts double. Players who have never bought
// gems see this once.
bool ShouldShowFirstPurchaseGem(const Metagame::CacheCollection& caches);

// The next three functions return true if this device hasn't shown a popup today: the popup for the daily pass, for the
// login pass, and for inviting friends.
bool ShowDailyPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowLoginPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowInviteNewPlayerPromote(Preferences& preferences, const Utils::IClockUtil& clock);

}  // namespace Marrowvale::HubConditions
