#pragma once

#include <boost/json/value.hpp>

#include "core/config/EnvironmentData.h"
#include "core/tasks/Singleton.h"
#include "social/nakama/INakamaClient.h"

namespace Marrowvale {

// The player's session with the social service, which identifies the player in guilds and chats.
class NakamaSessionApi final : public AutoCreateManager<NakamaSessionApi> {
public:
    // The response of a remote procedure.
    struct NakamaResponse {
        int32_t status_code = 0;
        boost::json::value payload;

        FIELDS(status_code, payload)
    };
    // Changes to the game's own list of masked words: words to add to it, and words to remove from it.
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

    // Fired when the player's account has been loaded.
    Platform::Event<NakamaSessionApi&> OnAuthenticate;

    // Sets the address of the service for clients that are created later.
    void SetEnvironment(EnvironmentData value) { environment = std::move(value); }

    const std::shared_ptr<Nakama::IClient>& Client() const { return client; }
    void SetClient(std::shared_ptr<Nakama::IClient> value) { client = std::move(value); }
    const std::optional<Nakama::Session>& Session() const { return session; }
    void SetSession(std::optional<Nakama::Session> value) { session = std::move(value); }
    const std::optional<Nakama::User>& Account() const { return account; }
    void SetAccount(std::optional<Nakama::User> value) { account = std::move(value); }

    // Whether the player has an unexpired session and their account is loaded.
    bool IsAuthenticated() const;
    std::string Uid() const { return account ? account->id : ""; }
    // Whether the service has banned the player. This is remembered across runs, until a login succeeds.
    bool IsBanned() const;
    void SetIsBanned(bool value);
    // Whether the account is new, that is, unchanged since its creation.
    bool IsFirst() const { return account && account->create_time == account->update_time; }
    // Whether the service didn't respond to the last login.
    bool IsUnavailable() const { return isUnavailable; }

    std::shared_ptr<Nakama::IClient> CreateClient() const;
    // Logs in with this id. An empty id stands for the previous one. Returns false if the login failed.
    Platform::Task<bool> Authenticate(std::string authId = {});
    // Forgets the session and the account, but keeps the id, so that the player can log in again.
    void Invalidate();
    Platform::Task<std::optional<WordsBlackList>> GetWordsBlackList();

    // Returns empty metadata if the text can't be parsed.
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
    // Whether a session was opened in this run. Tokens stored by earlier runs aren't used.
    bool sessionInited = false;
    bool isUnavailable = false;
    std::string lastAuthId;
};

}  // namespace Marrowvale
