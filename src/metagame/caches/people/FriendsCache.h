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
    // Only notifies.
    void UpdateCache(const boost::json::value&) override { NotifyObservers(); }
    void UpdateFriendsRanking(std::vector<UIRankingEntry> entries);
    // From a push. Notifies when it is about a friend.
    void OnFriendStatusChanged(const boost::json::object& data);

    const std::vector<UIRankingEntry>& FriendsRankings() const override { return friendsRankings; }

private:
    std::vector<UIRankingEntry> friendsRankings;
};

}  // namespace Metagame
