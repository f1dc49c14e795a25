/*
 * Turns a login id into a session and a loaded account, and keeps both until they expire, fail or
 * give way to another id. Authenticate records the id and hands over to Enter, which reuses a
 * valid session or calls OpenSession, then loads the account and fires OnAuthenticate. The login
 * steps share lastAuthId: after a wait they compare it with their own copy, and ignore the result
 * if the player has changed. A failed request for the current id ends in Invalidate, so the next
 * attempt opens a new session.
 */
#include "social/NakamaSessionApi.h"

#include "core/device/Preferences.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/time/AppDateTime.h"
#include "core/util/AnyCase.h"
#include "platform/data/JsonText.h"
#include "social/nakama/NakamaClient.h"

namespace Marrowvale {

using Nakama::ApiError;
using Platform::Task;

// A session alone isn't enough: until the account has been loaded, or once either token has
// expired, this returns false.
bool NakamaSessionApi::IsAuthenticated() const {
    const DateTime now = AppDateTime::UtcNow(GetEngine());
    return session && account && !session->HasExpired(now) && !session->HasRefreshExpired(now);
}

// The stored flag outlasts the process: after a restart isBanned is false, but a stored 1 still
// makes this return true.
bool NakamaSessionApi::IsBanned() const { return isBanned || Preferences::Of(GetEngine()).GetInt(KEY_IS_BANNED) == 1; }

void NakamaSessionApi::SetIsBanned(bool value) {
    isBanned = value;
    Preferences::Of(GetEngine()).SetInt(KEY_IS_BANNED, value ? 1 : 0);
    SavePreferences();
}

void NakamaSessionApi::SavePreferences() const {
    try {
        Preferences::Of(GetEngine()).Save();
    } catch (const Platform::DataError& error) {  // the session can be used without being stored
        LogException(error, "Could not save the session with the social service");
    }
}

void NakamaSessionApi::SetEnvironment(EnvironmentData value) {
    environment = std::move(value);
    if (!client) return;
    const auto former = std::exchange(client, CreateClient());
    // The new client would otherwise lack the retry settings until Enter next sets them.
    client->GlobalRetryConfiguration = former->GlobalRetryConfiguration;
}

std::shared_ptr<Nakama::IClient> NakamaSessionApi::CreateClient() const {
    return std::make_shared<Nakama::Client>(
        GetEngine(), Nakama::ServerAddress{environment.NakamaUseSsl, environment.NakamaServerHost,
                                           environment.NakamaServerPort, environment.NakamaServerKey});
}

void NakamaSessionApi::Invalidate() {
    session.reset();
    account.reset();
    // The refresh token stays stored, but RestoreSession needs both tokens, so removing this one
    // is enough to prevent a restore.
    Preferences::Of(GetEngine()).DeleteKey(KEY_SESSION_AUTH_TOKEN);
    SavePreferences();
}

void NakamaSessionApi::DropExpiredSession() {
    const DateTime now = AppDateTime::UtcNow(GetEngine());
    if (session && (session->HasExpired(now) || session->HasRefreshExpired(now))) session.reset();
}

void NakamaSessionApi::RestoreSession() {
    const Preferences& preferences = Preferences::Of(GetEngine());
    const std::string authToken = sessionInited ? preferences.GetString(KEY_SESSION_AUTH_TOKEN) : "";
    const std::string refreshToken = preferences.GetString(KEY_SESSION_REFRESH_TOKEN);
    if (authToken.empty() || refreshToken.empty()) return;
    const Nakama::Session restored = Nakama::Session::Restore(authToken, refreshToken);
    const DateTime now = AppDateTime::UtcNow(GetEngine());
    // If the stored tokens have expired, the current session stays as it is, and
    // DropExpiredSession decides about it.
    if (!restored.HasExpired(now) && !restored.HasRefreshExpired(now)) session = restored;
}

Task<bool> NakamaSessionApi::Authenticate(std::string authId) {
    if (!authId.empty() && authId != lastAuthId) {
        // The stored tokens belong to the former id. They must go before Enter calls
        // RestoreSession, which would otherwise log the new id in with them.
        Invalidate();
        lastAuthId = std::move(authId);
    }
    return Enter(true);
}

// Logs in if necessary, and loads the account. If the service rejects the session, logs in once more in the background,
// but only if mayRestart is true. If another player logs in on this device in the meantime, ignores the response and
// returns false.
Task<bool> NakamaSessionApi::Enter(bool mayRestart) {
    if (IsAuthenticated()) co_return true;
    if (lastAuthId.empty()) co_return false;
    const std::string authId = lastAuthId;
    if (!client) client = CreateClient();
    RestoreSession();
    DropExpiredSession();
    if (!session && !co_await OpenSession()) co_return false;

    client->GlobalRetryConfiguration = {.BaseDelayMs = 100, .MaxRetries = 3};
    bool hasToRestart = false;
    try {
        Nakama::User loaded = co_await client->GetAccount(*session);
        // If Authenticate("B") runs while the account of "A" is loading, lastAuthId is now "B",
        // and the account of "A" is dropped here.
        if (authId != lastAuthId) co_return false;
        account = std::move(loaded);
        isUnavailable = false;
        OnAuthenticate(*this);
        co_return IsAuthenticated();
    } catch (const ApiError& error) {
        isUnavailable = error.IsUnavailable();
        hasToRestart = error.code == ApiError::NotFound || error.code == ApiError::Unauthenticated;
    } catch (const std::exception& error) {
        Logger::LogError(error, "Could not load the player's account from the social service");
    }
    if (authId != lastAuthId) co_return false;
    Invalidate();
    if (hasToRestart && mayRestart) {
        // Takes self as a parameter because the closure is destroyed when Enter finishes, while
        // the routine may still be running and couldn't read a capture any more. Passing false
        // limits this to one restart.
        const auto restart = [](NakamaSessionApi& self) -> Task<> { co_await self.Enter(false); };
        StartRoutine(restart(*this));
    }
    co_return false;
}

Task<bool> NakamaSessionApi::OpenSession() {
    const std::string authId = lastAuthId;
    try {
        Nakama::Session opened = co_await client->AuthenticateCustom(authId, true);
        if (authId != lastAuthId) co_return false;
        session = std::move(opened);
        sessionInited = true;
        isUnavailable = false;
        Preferences& preferences = Preferences::Of(GetEngine());
        preferences.SetString(KEY_SESSION_AUTH_TOKEN, session->AuthToken);
        preferences.SetString(KEY_SESSION_REFRESH_TOKEN, session->RefreshToken);
        SetIsBanned(false);  // this also saves the tokens
        co_return true;
    } catch (const ApiError& error) {
        // A late failure for a former id must not mark the current player as banned or discard
        // their session.
        if (authId != lastAuthId) co_return false;
        isUnavailable = error.IsUnavailable();
        if (error.code == ApiError::PermissionDenied) {
            Logger::LogError("Authenticate error: {Message}", std::string(error.what()));
            SetIsBanned(true);
        }
    } catch (const std::exception& error) {
        if (authId != lastAuthId) co_return false;
        Logger::LogError(error, "Could not log in to the social service");
    }
    Invalidate();
    co_return false;
}

Task<std::optional<NakamaSessionApi::WordsBlackList>> NakamaSessionApi::GetWordsBlackList() {
    if (!IsAuthenticated() && !co_await Authenticate()) co_return std::nullopt;
    try {
        // Both ways past the check above imply IsAuthenticated, so the session has a value here.
        const std::string reply = co_await client->Rpc(*session, "get_words_black_list", "{}");
        const auto response = Utils::ReadAnyCaseAs<NakamaResponse>(Platform::Json::Parse(reply));
        if (response.status_code == 1) co_return Utils::ReadAnyCaseAs<WordsBlackList>(response.payload);
    } catch (const std::exception&) {  // keep the current word list
    }
    co_return std::nullopt;
}

// Whether parsing or conversion fails, the caller gets the defaults, such as level 0 and not
// disabled, so one broken profile doesn't interrupt it.
NakamaSessionApi::UserMetadata NakamaSessionApi::GetUserMetadata(const std::string& metaData) {
    try {
        return Utils::ReadAnyCaseAs<UserMetadata>(Platform::Json::Parse(metaData));
    } catch (const std::exception& error) {
        Logger::LogError(error, "[GetUserMetadata] {Reason}", std::string(error.what()));
        return {};
    }
}

}  // namespace Marrowvale
