#pragma once

#include "metagame/caches/CacheCollection.h"

// Conditions for popups that open automatically in the hub.
namespace Marrowvale::HubConditions {

// Returns whether to show the pass to the player, which is the case while they can claim one of its rewards.
bool ShowPassCardView(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo::Cycle& rewards);
bool ShowPassCardView(const Metagame::CacheCollection& caches, Metagame::PassCardType type);

// The next two functions return whether to announce the next tournament or the next Bullseye event. The announcement
// appears once a day for players who are allowed to take part. It stops when the tournament's registration opens, or
// when the Bullseye event begins.
bool ShouldShowTournamentNotice(const Metagame::CacheCollection& caches);
bool ShouldShowBullseyeNotice(const Metagame::CacheCollection& caches);

// Returns whether to announce that players get twice as many gems with their first purchase. Players who have never
// bought gems see this announcement once a day.
bool ShouldShowFirstPurchaseGem(const Metagame::CacheCollection& caches);

// The next three functions return whether to advertise the daily pass, the login pass or inviting friends. Each of
// these popups appears on a device at most once a day.
bool ShowDailyPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowLoginPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowInviteNewPlayerPromote(Preferences& preferences, const Utils::IClockUtil& clock);

}  // namespace Marrowvale::HubConditions
