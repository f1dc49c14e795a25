#include "social/NakamaFriendApi.h"

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/util/AnyCase.h"
#include "platform/data/JsonRecord.h"

namespace Marrowvale {

using Nakama::ApiError;
using Nakama::FriendState;
using Nakama::IClient;
using Platform::Task;

namespace {

using Texts = std::vector<std::string>;

constexpr int32_t FriendsOfAKind = 20;

template <class Record>
std::string Write(const Record& record) {
    return Platform::Json::Write(Platform::Json::ToJson(record));
}

template <class Record>
Record ReadPayload(const NakamaFriendApi::Response& response) {
    if (response.payload.is_null()) throw std::runtime_error("the reply has no payload");
    return Utils::ReadAnyCaseAs<Record>(response.payload);
}

// Throws if the response's status code isn't `success`. Remote procedures use different codes for success.
void Expect(const NakamaFriendApi::Response& response, int32_t success, const std::string& otherwise = "") {
    if (response.status_code != success) throw std::runtime_error(otherwise + Platform::Json::Write(response.payload));
}

void LogFailure(const std::string& what, const std::exception& error) {
    Logger::LogError(error, "[Nakama] " + what + " failed");
}

}  // namespace

void NakamaFriendApi::Log(const std::string& message) const { Logger::LogInfo("[Nakama] {Message}", message); }

IClient& NakamaFriendApi::Client() const {
    const auto& client = NakamaSessionApi::Instance(GetEngine())->Client();
    if (!client) throw std::runtime_error("not logged in to the social service");
    return *client;
}

const Nakama::Session& NakamaFriendApi::Session() const {
    const auto& session = NakamaSessionApi::Instance(GetEngine())->Session();
    if (!session) throw std::runtime_error("not logged in to the social service");
    return *session;
}

Task<NakamaFriendApi::Response> NakamaFriendApi::Call(std::string id, std::string payload) {
    const std::string reply = co_await Client().Rpc(Session(), id, payload);
    co_return Utils::ReadAnyCaseAs<Response>(Platform::Json::Parse(reply));
}

Task<bool> NakamaFriendApi::RunAndLogFailure(std::string what, Work work) {
    try {
        co_await work(Client(), Session());
        co_return true;
    } catch (const std::exception& error) {
        LogFailure(what, error);
        co_return false;
    }
}

// Calls the callback with the result of the request. If the callback throws when it's called with true, calls it again
// with false.
void NakamaFriendApi::ReportResult(std::string what, Task<bool> request, Callback callback) {
    const auto run = [](std::string name, Task<bool> asked, Callback told) -> Task<> {
        if (co_await asked) {
            try {
                told(true);
                co_return;
            } catch (const std::exception& error) {
                LogFailure(name, error);
            }
        }
        told(false);
    };
    StartRoutine(run(std::move(what), std::move(request), std::move(callback)));
}

Task<std::string> NakamaFriendApi::CheckUserName(std::string userName) {
    std::string cleanWord;
    try {
        const std::string payload = Write(Request::CheckUserName{userName});
        const Response response = co_await Call("check_user_name", payload);
        Expect(response, 1);
        cleanWord = ReadPayload<Payload::CheckUserNameResponse>(response).clean_word;
    } catch (const std::exception& error) {
        LogException(error, "[CheckUserName]");
    }
    if (cleanWord.empty()) Logger::LogError("[CheckUserName] Failed to: missing cleanWord");
    co_return cleanWord;
}

Task<std::string> NakamaFriendApi::CreateProfile(std::string userName, int32_t profileImage, std::string avatarUrl) {
    std::string tag;
    try {
        const std::string payload = Write(Request::CreateProfile{userName, profileImage, avatarUrl});
        const Response response = co_await Call("create_profile", payload);
        Expect(response, 0, "create_profile returned error: ");
        tag = ReadPayload<Payload::UpdateInfoResponse>(response).tag;
    } catch (const std::exception& error) {
        LogException(error, "[CreateProfile]");
    }
    if (tag.empty()) Logger::LogError("[CreateProfileFail][Friends] Failed to create_profile: missing tag");
    co_return tag;
}

Task<bool> NakamaFriendApi::UpdateInfo(std::string userName, int32_t profileImage, std::string avatarUrl) {
    try {
        const std::string payload = Write(Request::UpdateInfo{userName, profileImage, avatarUrl});
        const Response response = co_await Call("update_account", payload);
        co_return response.status_code == 0;
    } catch (const std::exception& error) {
        LogException(error, "[UpdateInfo]");
        co_return false;
    }
}

void NakamaFriendApi::UpdateStats(const Payload::Stats& stats, Callback callback) {
    const Work update = [payload = Write(stats)](IClient& client, const Nakama::Session& session) -> Task<> {
        const auto run = [](Task<std::string> sent) -> Task<> { co_await sent; };
        return run(client.Rpc(session, "update_user_stats", payload));
    };
    ReportResult("update stats", RunAndLogFailure("update stats", update), std::move(callback));
}

Task<NakamaFriendApi::Payload::Metadata> NakamaFriendApi::GetMetadata() {
    const Response response = co_await Call("get_metadata");
    co_return ReadPayload<Payload::Metadata>(response);
}

void NakamaFriendApi::ClaimSocialReward(Callback callback) {
    const auto claim = [](NakamaFriendApi& self) -> Task<bool> {
        try {
            const Response response = co_await self.Call("claim_social_reward");
            co_return response.status_code == 0;
        } catch (const std::exception& error) {
            LogFailure("claim social reward", error);
            co_return false;
        }
    };
    ReportResult("claim social reward", claim(*this), std::move(callback));
}

void NakamaFriendApi::SendSocialNetworkInvite(std::function<void(bool, int64_t)> callback) {
    const auto invite = [](NakamaFriendApi& self, std::function<void(bool, int64_t)> told) -> Task<> {
        try {
            const Response response = co_await self.Call("send_social_network_invite");
            told(response.status_code == 0, ReadPayload<Payload::Invite>(response).timestamp);
            co_return;
        } catch (const std::exception&) {  // the callback reports the failure below
        }
        told(false, 0);
    };
    StartRoutine(invite(*this, std::move(callback)));
}

Task<NakamaFriendApi::Response> NakamaFriendApi::SendGift(std::string toUserId, std::string giftId) {
    try {
        const boost::json::object gift = {{"user_id", toUserId}, {"gift_id", giftId}};
        co_return co_await Call("send_gift", Platform::Json::Write(gift));
    } catch (const std::exception& error) {
        LogFailure("send gift", error);
        Response failure;
        failure.status_code = static_cast<int32_t>(GiftErrorCode::ServerError);
        co_return failure;
    }
}

Task<NakamaFriendApi::VisitResponse> NakamaFriendApi::VisitFriend(std::string userId) {
    VisitResponse visit;
    try {
        const boost::json::object whom = {{"userId", userId}};
        const Response response = co_await Call("friend_visit", Platform::Json::Write(whom));
        if (response.status_code == 1) {
            visit.data = ReadPayload<VisitData>(response);
            visit.success = true;
        }
    } catch (const std::exception& error) {
        LogFailure("visit friend", error);
    }
    co_return visit;
}

Task<std::optional<std::vector<Nakama::Friend>>> NakamaFriendApi::GetFriends() {
    NakamaSessionApi& api = *NakamaSessionApi::Instance(GetEngine());
    if (!api.IsAuthenticated() && !co_await api.Authenticate()) co_return std::nullopt;
    std::vector<Nakama::Friend> friends;
    try {
        for (const FriendState state : {FriendState::Friend, FriendState::InvitationSent,
                                        FriendState::InvitationReceived, FriendState::Blocked}) {
            const auto page = co_await Client().ListFriends(Session(), state, FriendsOfAKind);
            friends.insert(friends.end(), page.begin(), page.end());
        }
        co_return friends;
    } catch (const ApiError& error) {
        if (error.code == ApiError::NotFound || error.code == ApiError::Unauthenticated) {
            api.Invalidate();
            const auto enter = [](NakamaSessionApi& session) -> Task<> { co_await session.Authenticate(); };
            StartRoutine(enter(api));
        }
    } catch (const std::exception& error) {
        LogFailure("get friends", error);
    }
    co_return std::nullopt;
}

Task<bool> NakamaFriendApi::AddFriend(std::string userId) {
    return RunAndLogFailure(
        "add friend", [userId](IClient& client, const auto& session) { return client.AddFriends(session, {userId}); });
}

Task<bool> NakamaFriendApi::RemoveFriend(std::string userId) {
    return RunAndLogFailure("remove friend", [userId](IClient& client, const auto& session) {
        return client.DeleteFriends(session, {userId}, {});
    });
}

void NakamaFriendApi::BlockUser(std::string userId, Callback callback) {
    const Work block = [userId](IClient& client, const auto& session) {
        return client.BlockFriends(session, {userId}, {});
    };
    ReportResult("block user", RunAndLogFailure("block user", block), std::move(callback));
}

void NakamaFriendApi::UnblockUser(std::string userId, Callback callback) {
    const Work unblock = [userId](IClient& client, const auto& session) {
        return client.DeleteFriends(session, {userId}, {});
    };
    ReportResult("unblock user", RunAndLogFailure("unblock user", unblock), std::move(callback));
}

Task<bool> NakamaFriendApi::AcceptInvitation(std::string id, std::string notificationId) {
    const Texts ids = {id}, notifications = {notificationId};
    try {
        co_await Client().AddFriends(Session(), ids);
        if (!notificationId.empty()) co_await Client().DeleteNotifications(Session(), notifications);
        co_return true;
    } catch (const std::exception& error) {
        LogFailure("accept invitation", error);
        co_return false;
    }
}

Task<bool> NakamaFriendApi::DeclineInvitation(std::string tag, std::string notificationId, bool block) {
    const Texts nobody, names = {tag}, notifications = {notificationId};
    try {
        Task<> decline =
            block ? Client().BlockFriends(Session(), nobody, names) : Client().DeleteFriends(Session(), nobody, names);
        co_await decline;
        co_await Client().DeleteNotifications(Session(), notifications);
        co_return true;
    } catch (const std::exception& error) {
        LogFailure("decline invitation", error);
        co_return false;
    }
}

Task<NakamaFriendApi::NotificationResponse> NakamaFriendApi::GetNotifications(int32_t limit, std::string cursor) {
    NotificationResponse response;
    NakamaSessionApi& api = *NakamaSessionApi::Instance(GetEngine());
    if (!api.IsAuthenticated() && !co_await api.Authenticate()) co_return response;
    try {
        Nakama::NotificationList list = co_await Client().ListNotifications(Session(), limit, cursor);
        response.cursor = std::move(list.cacheable_cursor);
        response.notifications = std::move(list.notifications);
        response.success = true;
    } catch (const std::exception& error) {
        LogFailure("get notifications", error);
    }
    co_return response;
}

Task<bool> NakamaFriendApi::ConsumeNotifications(std::vector<std::string> ids) {
    return RunAndLogFailure("consume notification", [ids](IClient& client, const auto& session) {
        return client.DeleteNotifications(session, ids);
    });
}

Task<bool> NakamaFriendApi::ConsumeGifts(std::vector<std::string> giftUids) {
    return RunAndLogFailure("consume gifts", [giftUids](IClient& client, const auto& session) {
        return client.DeleteNotifications(session, giftUids);
    });
}

Task<std::optional<std::vector<Nakama::User>>> NakamaFriendApi::GetUsers(std::vector<std::string> ids) {
    try {
        co_return co_await Client().GetUsers(Session(), ids);
    } catch (const std::exception& error) {
        LogFailure("get user", error);
        co_return std::nullopt;
    }
}

}  // namespace Marrowvale
