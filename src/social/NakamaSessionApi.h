#pragma once

#include <boost/json/value.hpp>

#include "core/config/EnvironmentData.h"
#include "core/tasks/Singleton.h"
#include "social/nakama/INakamaClient.h"

namespace Marrowvale {

// The player's session with the social service, and by it his identity in guilds and chats.
class NakamaSessionApi final : public AutoCreateManager<NakamaSessionApi> {
public:
    // What a remote procedure answers with.
    struct NakamaResponse {
        int32_t status_code = 0;
        boost::json::value payload;

        FIELDS(status_code, payload)
    };
    // Words to mask beside those that the game knows, and others of those to let pass.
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

    // An account was loaded.
    Platform::Event<NakamaSessionApi&> OnAuthenticate;

    // Where the service is. Counts for the client that is made next.
    void SetEnvironment(EnvironmentData value) { environment = std::move(value); }

    const std::shared_ptr<Nakama::IClient>& Client() const { return client; }
    void SetClient(std::shared_ptr<Nakama::IClient> value) { client = std::move(value); }
    const std::optional<Nakama::Session>& Session() const { return session; }
    void SetSession(std::optional<Nakama::Session> value) { session = std::move(value); }
    const std::optional<Nakama::User>& Account() const { return account; }
    void SetAccount(std::optional<Nakama::User> value) { account = std::move(value); }

    // With a session that has not expired, and its account.
    bool IsAuthenticated() const;
    std::string Uid() const { return account ? account->id : ""; }
    // The service has refused him, be it in an earlier run.
    bool IsBanned() const;
    void SetIsBanned(bool value);
    // The account has not changed since it was made.
    bool IsFirst() const { return account && account->create_time == account->update_time; }
    // Nobody has answered the last time that somebody should have.
    bool IsUnavailable() const { return isUnavailable; }

    std::shared_ptr<Nakama::IClient> CreateClient() const;
    // Without an id the player is the same as before. False when that failed.
    Platform::Task<bool> Authenticate(std::string authId = {});
    // Forgets the session, but not who the player is.
    void Invalidate();
    Platform::Task<std::optional<WordsBlackList>> GetWordsBlackList();

    // An empty one when it cannot be read.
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
    bool sessionInited = false;  // in this run; the tokens of others are not used
    bool isUnavailable = false;
    std::string lastAuthId;
};

}  // namespace Marrowvale
