#pragma once

#include "core/tasks/Singleton.h"
#include "social/NakamaSessionApi.h"

namespace Marrowvale {

// Sends requests about friends, gifts and profiles to the social service. Each function's result shows whether the
// request has succeeded. If it has failed, the reason is usually logged. Functions throw only if their comment says so.
//
// The fields of the structs have the same names as in the service's JSON.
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
        std::string cursor = {};  // pass this to GetNotifications to get only newer notifications
        std::vector<Nakama::Notification> notifications = {};
    };

    template <class T = bool>
    using Result = Platform::Task<T>;
    using Callback = std::function<void(bool success)>;

    // Asks the service whether a name is allowed, and returns the name without forbidden words. Returns an empty string
    // if the name was refused or the request failed.
    Result<std::string> CheckUserName(std::string userName);
    // Creates the player's profile, and returns its tag. Returns an empty string if this failed.
    Result<std::string> CreateProfile(std::string userName, int32_t profileImage, std::string avatarUrl);
    Result<> UpdateInfo(std::string userName, int32_t profileImage, std::string avatarUrl);
    // Passes true to the callback if the service has responded, even if the response contains an error status.
    void UpdateStats(const Payload::Stats& stats, Callback callback);
    // Throws an exception if the request fails.
    Result<Payload::Metadata> GetMetadata();
    void ClaimSocialReward(Callback callback);
    void SendSocialNetworkInvite(std::function<void(bool success, int64_t timestamp)> callback);
    // The response's status_code is a GiftErrorCode.
    Result<Response> SendGift(std::string toUserId, std::string giftId);
    Result<VisitResponse> VisitFriend(std::string userId);

    // Returns the player's friends, the players they have invited, the players who have invited them, and the players
    // they have blocked. The list contains at most 20 players of each kind. Returns nullopt if the request failed.
    Result<std::optional<std::vector<Nakama::Friend>>> GetFriends();
    Result<> AddFriend(std::string userId);
    Result<> RemoveFriend(std::string userId);
    void BlockUser(std::string userId, Callback callback);
    void UnblockUser(std::string userId, Callback callback);
    Result<> AcceptInvitation(std::string id, std::string notificationId);
    // `tag` is the user name of the player who sent the invitation.
    Result<> DeclineInvitation(std::string tag, std::string notificationId, bool block);
    Result<NotificationResponse> GetNotifications(int32_t limit, std::string cursor);
    Result<> ConsumeNotifications(std::vector<std::string> ids);
    Result<> ConsumeGifts(std::vector<std::string> giftUids);
    Result<std::optional<std::vector<Nakama::User>>> GetUsers(std::vector<std::string> ids);

    void Log(const std::string& message) const;

private:
    // A function that sends a request with this client and this session.
    using Work = std::function<Platform::Task<>(Nakama::IClient& client, const Nakama::Session& session)>;

    // The next two functions throw an exception if the player isn't logged in to the social service.
    Nakama::IClient& Client() const;
    const Nakama::Session& Session() const;
    // Calls a remote procedure of the service. `payload` is JSON text, or empty if the procedure needs no arguments.
    Platform::Task<Response> Call(std::string id, std::string payload = {});
    Platform::Task<bool> RunAndLogFailure(std::string what, Work work);
    void ReportResult(std::string what, Platform::Task<bool> request, Callback callback);
};

}  // namespace Marrowvale
