#pragma once

#include <vector>

#include "metagame/caches/MetagameCache.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

class IFriendsCacheReadonly : public ICacheDelegate<IFriendsCacheReadonly> {
public:
    virtual const std::vector<UIRankingEntry>& FriendsRankings() const = 0;
};

// The player's friends, and which of them are online.
class FriendsCache : public MetagameCache<IFriendsCacheReadonly> {
public:
    // Only notifies the observers. To change the list of friends, call UpdateFriendsRanking.
    void UpdateCache(const boost::json::value&) override { NotifyObservers(); }
    void UpdateFriendsRanking(std::vector<UIRankingEntry> entries);
    // Handles a push message about a player's online status. Notifies the observers if this player is a friend.
    void OnFriendStatusChanged(const boost::json::object& data);

    const std::vector<UIRankingEntry>& FriendsRankings() const override { return friendsRankings; }

private:
    std::vector<UIRankingEntry> friendsRankings;
};

}  // namespace Metagame
