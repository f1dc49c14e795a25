#pragma once

#include "core/tasks/Singleton.h"
#include "social/NakamaSessionApi.h"

namespace Marrowvale {

// The social service's own friends, gifts and profiles. What is asked fails quietly: the result tells, and the log why.
//
// The fields of the records are named as the service names them.
class NakamaFriendApi final : public AutoCreateManager<NakamaFriendApi> {
public:
    struct Request {
        struct CheckUserName {
            std::string user_name;
            FIELDS(user_name)
        };
        struct CreateProfile {
            std::string user_name;
            int32_t profile_image = 0;
            std::string avatar_url;
            FIELDS(user_name, profile_image, avatar_url)
        };
        using UpdateInfo = CreateProfile;
        struct FindRandomSuggestion {
            std::string search;
            FIELDS(search)
        };
    };
    struct Payload {
        struct Stats {
            std::string best_level;
            int32_t tortoise_power = 0, tortoises_discovered = 0, score = 0, stars = 0;
            FIELDS(best_level, tortoise_power, tortoises_discovered, score, stars)
        };
        struct CheckUserNameResponse {
            std::string clean_word;
            FIELDS(clean_word)
        };
        struct UpdateInfoResponse {
            std::string tag;
            FIELDS(tag)
        };
        struct Invite {
            int64_t timestamp = 0;
            FIELDS(timestamp)
        };
        struct Metadata {
            struct Gifts {
                std::vector<std::string> recipients;
                int64_t reset_timestamp = 0;
                FIELDS(recipients, reset_timestamp)
            };
            struct Invite {
                int32_t rewards_claimed = 0, invites_sent = 0;
                int64_t reset_timestamp = 0;
                FIELDS(rewards_claimed, invites_sent, reset_timestamp)
            };
            Gifts gifts;
            Invite invite;
            FIELDS(gifts, invite)
        };
        struct Gift {
            std::string gift_id;
            int64_t reg_timestamp = 0, expire_timestamp = 0;
            FIELDS(gift_id, reg_timestamp, expire_timestamp)
        };
        struct UserMetadata {
            int32_t level = 0;
            int64_t save_timestamp = 0;
            std::string tag, best_level, servovexmor_id, user_name, garden_content;
            int32_t profile_image = 0, helped_count = 0;
            std::string request_message_key;
            int32_t tortoise_power = 0, tortoises_discovered = 0, score = 0, stars = 0;
            bool disabled = false;
            FIELDS(level, save_timestamp, tag, best_level, servovexmor_id, user_name, garden_content, profile_image,
                   helped_count, request_message_key, tortoise_power, tortoises_discovered, score, stars, disabled)
        };
        struct User {
            std::string id, username, display_name, avatar_url;
            UserMetadata metadata;
            FIELDS(id, username, display_name, avatar_url, metadata)
        };
    };
    struct CheckResponse {
        bool success = false;
    };
    using Response = NakamaSessionApi::NakamaResponse;
    enum class GiftErrorCode : int32_t {
        Success = 0,
        ServerError = -1,
        RecipientInboxFull = -2,
        RecipientLimitReached = -3,
        RecipientAlreadySent = -4,
    };
    struct VisitData {
        std::string camp, tortoises;
        FIELDS(camp, tortoises)
    };
    struct VisitResponse {
        bool success = false;
        VisitData data = {};
    };
    struct NotificationResponse {
        bool success = false;
        std::string cursor = {};  // of the next page
        std::vector<Nakama::Notification> notifications = {};
    };

    template <class T = bool>
    using Result = Platform::Task<T>;
    using Callback = std::function<void(bool success)>;

    // The name as the service would have it; empty when it takes none like this.
    Result<std::string> CheckUserName(std::string userName);
    // The player's tag; empty when there is no profile.
    Result<std::string> CreateProfile(std::string userName, int32_t profileImage, std::string avatarUrl);
    Result<> UpdateInfo(std::string userName, int32_t profileImage, std::string avatarUrl);
    // True as soon as it has arrived, whatever is made of it.
    void UpdateStats(const Payload::Stats& stats, Callback callback);
    // Throws what goes wrong.
    Result<Payload::Metadata> GetMetadata();
    void ClaimSocialReward(Callback callback);
    void SendSocialNetworkInvite(std::function<void(bool success, int64_t timestamp)> callback);
    // Its status is a GiftErrorCode.
    Result<Response> SendGift(std::string toUserId, std::string giftId);
    Result<VisitResponse> VisitFriend(std::string userId);

    // The first 20 of each kind: friends, those whom the player has invited, who has invited him, who is blocked.
    Result<std::optional<std::vector<Nakama::Friend>>> GetFriends();
    Result<> AddFriend(std::string userId);
    Result<> RemoveFriend(std::string userId);
    void BlockUser(std::string userId, Callback callback);
    void UnblockUser(std::string userId, Callback callback);
    Result<> AcceptInvitation(std::string id, std::string notificationId);
    // The tag is the other's user name.
    Result<> DeclineInvitation(std::string tag, std::string notificationId, bool block);
    Result<NotificationResponse> GetNotifications(int32_t limit, std::string cursor);
    Result<> ConsumeNotifications(std::vector<std::string> ids);
    Result<> ConsumeGifts(std::vector<std::string> giftUids);
    Result<std::optional<std::vector<Nakama::User>>> GetUsers(std::vector<std::string> ids);

    void Log(const std::string& message) const;

private:
    // What is asked of the service, with the session that there is.
    using Work = std::function<Platform::Task<>(Nakama::IClient& client, const Nakama::Session& session)>;

    // Both throw when there is no session.
    Nakama::IClient& Client() const;
    const Nakama::Session& Session() const;
    // An empty payload stands for none.
    Platform::Task<Response> Call(std::string id, std::string payload = {});
    Platform::Task<bool> Do(std::string what, Work work);
    void Tell(std::string what, Platform::Task<bool> request, Callback callback);
};

}  // namespace Marrowvale
