#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// The player's friends. The operations tell the number of their request, and succeed with all friends that he
// has then.
class FriendsClient final : public BackendClient, public Utils::ICancelableClient {
public:
    using Rows = std::vector<UIRankingEntry>;

    explicit FriendsClient(Services services) : BackendClient(std::move(services)) {}

    int ListFriends(Success<const Rows&> success, Failure failure = {});  // by their rank
    int AddFriend(const std::string& targetPublicId, Success<const Rows&> success, Failure failure = {});
    int DeleteFriend(const std::string& targetPublicId, Success<const Rows&> success, Failure failure = {});
    void CancelRequest(int request) override { services->queue.CancelRequest(request); }

    // The cache learns when friends come and go, for as long as somebody listens.
    void SubscribeToFriendStatusChanged(std::function<void()> callback = {});
    void UnsubscribeFromFriendStatusChanged() { statusChanges.End(); }

private:
    ClientQueue::Parameters BodyWith(std::optional<std::string> targetPublicId) const;

    Platform::Subscription statusChanges;
};

}  // namespace Metagame
