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
    // Only notifies observers. UpdateFriendsRanking changes the list.
    void UpdateCache(const boost::json::value&) override { NotifyObservers(); }
    void UpdateFriendsRanking(std::vector<UIRankingEntry> entries);
    // Handles a push about a player's online status. Notifies observers if the player is a friend.
    void OnFriendStatusChanged(const boost::json::object& data);

    const std::vector<UIRankingEntry>& FriendsRankings() const override { return friendsRankings; }

private:
    std::vector<UIRankingEntry> friendsRankings;
};

}  // namespace Metagame
