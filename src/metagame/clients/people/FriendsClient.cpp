#include "metagame/clients/people/FriendsClient.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/people/RankingRows.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;

// Returns a function that creates the request's body. This function runs only when the request is sent, because the
// player's id in the social service can change before that.
ClientQueue::Parameters FriendsClient::BodyWith(std::optional<std::string> targetPublicId) const {
    return [services = services, targetPublicId = std::move(targetPublicId)] {
        object body = {{"uid", services->socialUserId()}};
        if (targetPublicId) body["target_names"] = array{boost::json::value(*targetPublicId)};
        return body;
    };
}

int FriendsClient::ListFriends(Success<const Rows&> success, Failure failure) {
    return SendOffQueue(
        "metagame.friendsHandler.listFriends", BodyWith({}),
        [](const ClientServices& at, const object& payload) {
            Rows rows = ReadRankingRows(at, payload);
            std::ranges::stable_sort(rows, {}, &UIRankingEntry::Rank);
            return rows;
        },
        std::move(success), IgnoreConnectionLoss(std::move(failure)), RetryAfterReconnect());
}

int FriendsClient::AddFriend(const std::string& targetPublicId, Success<const Rows&> success, Failure failure) {
    return SendOffQueue("metagame.friendsHandler.addFriend", BodyWith(targetPublicId), ReadRankingRows,
                        std::move(success), std::move(failure));
}

int FriendsClient::DeleteFriend(const std::string& targetPublicId, Success<const Rows&> success, Failure failure) {
    return SendOffQueue("metagame.friendsHandler.deleteFriend", BodyWith(targetPublicId), ReadRankingRows,
                        std::move(success), std::move(failure));
}

void FriendsClient::SubscribeToFriendStatusChanged(std::function<void()> callback) {
    statusChanges = services->connection.Subscribe(
        "metagame.friendsHandler.statusNotification", [=, caches = services->caches](const object& push) {
            caches->FriendsCache.OnFriendStatusChanged(Utils::Get<object>(push, "payload"));
            if (callback) callback();
        });
}

}  // namespace Metagame
