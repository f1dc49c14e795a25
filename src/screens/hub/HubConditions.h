#pragma once

#include "metagame/caches/CacheCollection.h"

// What the hub looks at before something comes up by itself.
namespace Marrowvale::HubConditions {

// Whether a reward of the pass has been reached that the player has not claimed.
bool ShowPassCardView(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo::Cycle& rewards);
bool ShowPassCardView(const Metagame::CacheCollection& caches, Metagame::PassCardType type);

// Once a day, before the event begins, for whoever may take part.
bool ShouldShowTournamentNotice(const Metagame::CacheCollection& caches);
bool ShouldShowBullseyeNotice(const Metagame::CacheCollection& caches);

// Once, for whoever has never bought gems, which brings more of them.
bool ShouldShowFirstPurchaseGem(const Metagame::CacheCollection& caches);

// Whether nobody has seen the popup of the daily pass, of the one for logins, or the call to invite somebody, on this
// device today.
bool ShowDailyPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowLoginPromote(Preferences& preferences, const Utils::IClockUtil& clock);
bool ShowInviteNewPlayerPromote(Preferences& preferences, const Utils::IClockUtil& clock);

}  // namespace Marrowvale::HubConditions
