/*
 * Replaces the list of friends as a whole or changes one friend's online status in place, and then
 * notifies the observers.
 */
#include "metagame/caches/people/FriendsCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

void FriendsCache::UpdateFriendsRanking(std::vector<UIRankingEntry> entries) {
    friendsRankings = std::move(entries);
    // The list is replaced first, so observers that read it now see the new entries.
    NotifyObservers();
}

void FriendsCache::OnFriendStatusChanged(const boost::json::object& data) {
    const std::string publicId = Utils::GetWithDefault(data, "publicId", "");
    const auto entry = std::ranges::find(friendsRankings, publicId, &UIRankingEntry::PublicId);
    if (entry == friendsRankings.end()) return;
    entry->OnlineStatus = PlayerOnlineStatusUtils::Convert(Utils::GetWithDefault(data, "status", ""));
    NotifyObservers();
}

}  // namespace Metagame
