#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// Sends requests about the player's friends to the back-end. Each function returns the id of its request, and calls
// `success` with the player's current friends.
class FriendsClient final : public BackendClient, public Utils::ICancelableClient {
public:
    using Rows = std::vector<UIRankingEntry>;

    explicit FriendsClient(Services services) : BackendClient(std::move(services)) {}

    int ListFriends(Success<const Rows&> success, Failure failure = {});  // friends are sorted by rank
    int AddFriend(const std::string& targetPublicId, Success<const Rows&> success, Failure failure = {});
    int DeleteFriend(const std::string& targetPublicId, Success<const Rows&> success, Failure failure = {});
    void CancelRequest(int request) override { services->queue.CancelRequest(request); }

    // Keeps the friends' online status in the caches up to date until UnsubscribeFromFriendStatusChanged is called.
    void SubscribeToFriendStatusChanged(std::function<void()> callback = {});
    void UnsubscribeFromFriendStatusChanged() { statusChanges.End(); }

private:
    ClientQueue::Parameters BodyWith(std::optional<std::string> targetPublicId) const;

    Platform::Subscription statusChanges;
};

}  // namespace Metagame
