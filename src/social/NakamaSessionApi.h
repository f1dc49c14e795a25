#pragma once

#include <boost/json/value.hpp>

#include "core/config/EnvironmentData.h"
#include "core/tasks/Singleton.h"
#include "social/nakama/INakamaClient.h"

namespace Marrowvale {

// Logs the player in to the social service, which provides guilds and chats, and keeps the session.
class NakamaSessionApi final : public AutoCreateManager<NakamaSessionApi> {
public:
    // The response of a remote procedure.
    struct NakamaResponse {
        int32_t status_code = 0;
        boost::json::value payload;

        FIELDS(status_code, payload)
    };
    // Changes to the game's own list of forbidden words: words to add to it, and words to remove from it.
    struct WordsBlackList {
        std::vector<std::string> Include, Exclude;

        FIELDS(Include, Exclude)
    };
    struct UserMetadata {
        std::string PublicId;
        int32_t Level = 0, Vip_Level = 0, Vip_Point = 0, Play_Time = 0;
        int64_t Save_Timestamp = 0;
        bool Disabled = false;
        std::string Servovexmor_Id;
        int32_t Profile_Image = 0, Assist_Count = 0, Helped_Count = 0;
        std::string Request_Message_Key;

        FIELDS(PublicId, Level, Vip_Level, Vip_Point, Play_Time, Save_Timestamp, Disabled, Servovexmor_Id,
               Profile_Image, Assist_Count, Helped_Count, Request_Message_Key)
    };

    // Fired when the player has logged in and their account has been loaded.
    Platform::Event<NakamaSessionApi&> OnAuthenticate;

    // Sets the address of the service. Requests that are already in flight still use the former one.
    void SetEnvironment(EnvironmentData value);

    const std::shared_ptr<Nakama::IClient>& Client() const { return client; }
    void SetClient(std::shared_ptr<Nakama::IClient> value) { client = std::move(value); }
    const std::optional<Nakama::Session>& Session() const { return session; }
    void SetSession(std::optional<Nakama::Session> value) { session = std::move(value); }
    const std::optional<Nakama::User>& Account() const { return account; }
    void SetAccount(std::optional<Nakama::User> value) { account = std::move(value); }

    // Whether the player's account has been loaded and their session hasn't expired.
    bool IsAuthenticated() const;
    std::string Uid() const { return account ? account->id : ""; }
    // Whether the service has banned the player. This is stored on the device until a login succeeds.
    bool IsBanned() const;
    void SetIsBanned(bool value);
    // Whether the account is new: nothing has changed in it since it was created.
    bool IsFirst() const { return account && account->create_time == account->update_time; }
    // Whether the last login failed because the service didn't respond.
    bool IsUnavailable() const { return isUnavailable; }

    std::shared_ptr<Nakama::IClient> CreateClient() const;
    // Logs in with the given id, or with the previous one if authId is empty. Returns false if the login failed.
    Platform::Task<bool> Authenticate(std::string authId = {});
    // Discards the session and the account. Keeps the login id, so that the player can log in again.
    void Invalidate();
    Platform::Task<std::optional<WordsBlackList>> GetWordsBlackList();

    // Parses the metadata of a user. Returns empty metadata if this fails.
    static UserMetadata GetUserMetadata(const std::string& metaData);

private:
    static constexpr const char* KEY_SESSION_AUTH_TOKEN = "__nakama_session_auth_token";
    static constexpr const char* KEY_SESSION_REFRESH_TOKEN = "__nakama_session_refresh_token";
    static constexpr const char* KEY_IS_BANNED = "__nakama_acount_is_banned";

    Platform::Task<bool> Enter(bool mayRestart);
    Platform::Task<bool> OpenSession();
    void RestoreSession();
    void DropExpiredSession();
    void SavePreferences() const;

    EnvironmentData environment;
    std::shared_ptr<Nakama::IClient> client;
    std::optional<Nakama::Session> session;
    std::optional<Nakama::User> account;
    bool isBanned = false;
    // Whether a session was opened since the game started. Tokens from earlier runs aren't used.
    bool sessionInited = false;
    bool isUnavailable = false;
    std::string lastAuthId;
};

}  // namespace Marrowvale
