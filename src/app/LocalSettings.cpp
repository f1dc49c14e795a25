#include "app/LocalSettings.h"

#include <cstdlib>

#include "app/Address.h"
#include "core/config/BuildSettings.h"
#include "core/logging/Enrichers.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/HttpClientUtil.h"
#include "core/security/Digest.h"
#include "core/security/HashedNames.h"
#include "core/security/SealedBox.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "platform/data/LocalFolder.h"
#include "platform/loop/Engine.h"

namespace App {

using Marrowvale::BuildSettings;

namespace {

std::string SecretOfServers(const std::string& name, const std::optional<std::string>& secret) {
    if (!secret || secret->empty())
        throw Platform::DataError(name + ": missing from the settings, but servers need it");
    return *secret;
}

Marrowvale::ServerDefines SettingsInEnvironment() {
    auto settings = Marrowvale::ServerDefines::FromEnvironment();
    if (!IsSet("TENNIS_SERVER_ID")) settings.serverId = NameOfServerOn(settings.serverId);
    return settings;
}

// Earlier versions of the game named the player's data folder after the server's address. Renames that folder to `own`.
// Recognises the folder by its preferences, which can be decrypted with the current key.
void TakeFormerDevice(const std::filesystem::path& local, const std::filesystem::path& own) {
    if (!std::filesystem::exists(local)) return;
    const std::string key = Marrowvale::Sha256(BuildSettings::Current().preferencesKey);
    for (const auto& entry : std::filesystem::directory_iterator(local)) {
        const auto preferences = entry.path() / "data/preferences";
        if (std::filesystem::exists(preferences) && Marrowvale::Unseal(Platform::ReadFile(preferences), key))
            return std::filesystem::rename(entry, own);
    }
}

}  // namespace

bool IsSet(const char* variable) {
    const char* value = std::getenv(variable);
    return value && *value;
}

std::filesystem::path DeviceFolder() {
    const BuildSettings& build = BuildSettings::Current();
    const std::filesystem::path local = Platform::LocalFolder();
    if (build.IsBackendOnThisMachine()) return local;
    // Name the folder after the key that encrypts the player's files, because this key never changes, unlike the
    // server's address.
    const auto own = local / Marrowvale::MD5Util::Hash(build.preferencesKey);
    if (!std::filesystem::exists(own)) TakeFormerDevice(local, own);
    return own;
}

std::string NameOfServerOn(const std::string& machine) {
    const bool isTaken = machine == Backend::BackendSettings().serverId;
    return isTaken || Utils::EscapeUriData(machine) != machine ? "match-server" : machine;
}

Marrowvale::ServerDefines ServerSettings() {
    auto settings = SettingsInEnvironment();
    const BuildSettings& build = BuildSettings::Current();
    const std::string password = SecretOfServers("matchServerPassword", build.matchServerPassword);
    settings.bundlesUrl = build.bundlesUrl;
    if (!IsSet("REPLAY_URL")) {
        settings.ReplayUrl = build.replayUrl;
        settings.ReplayAuthPassword = password;
    }
    if (!IsSet("MAESTRO_URL")) {
        const Address backend(build.replayUrl);
        settings.maestroUrl = backend.scheme + "server:" + password + "@" + backend.authority;
    }
    return settings;
}

Marrowvale::ServerDefines ServerSettingsFor(uint16_t backendPort, const std::string& password) {
    auto settings = SettingsInEnvironment();
    settings.UseBackend(backendPort, password);
    return settings;
}

Backend::BackendSettings PrivateBackendSettings() {
    const auto cluster = Marrowvale::ServerDefines::FromEnvironment();
    Backend::BackendSettings settings;
    if (IsSet("TENNIS_BACKEND_ADDRESS")) settings.address = std::getenv("TENNIS_BACKEND_ADDRESS");
    if (IsSet("TENNIS_BACKEND_CERTIFICATE")) settings.certificate = std::getenv("TENNIS_BACKEND_CERTIFICATE");
    if (IsSet("TENNIS_BACKEND_KEY")) settings.privateKey = std::getenv("TENNIS_BACKEND_KEY");
    if (IsSet("TENNIS_TRANSLATOR")) settings.translatorUrl = std::getenv("TENNIS_TRANSLATOR");
    settings.httpPort = settings.connectorPort = settings.socialPort = 0;
    settings.socialServerKey = BuildSettings::Current().socialServerKey;
    settings.stack = cluster.stack;
    const BuildSettings own = BuildSettings::MakeDevelopmentSet();
    settings.matchServerPassword = *own.matchServerPassword;
    settings.linkedAccountsKey = *own.linkedAccountsKey;
    settings.assetsFolder = Platform::AssetsFolder();
    settings.dataFolder = Platform::LocalFolder() / "backend";
    // Development mode gives all players free purchases, so the operator must turn it on explicitly. A local address
    // alone isn't enough, because a proxy on this machine might let in players from elsewhere.
    settings.isForDevelopment =
        IsSet("TENNIS_BACKEND_FOR_DEVELOPMENT") && settings.address == Backend::BackendSettings().address;
    return settings;
}

Backend::BackendSettings BackendSettings() {
    const BuildSettings& build = BuildSettings::Current();
    Backend::BackendSettings settings = PrivateBackendSettings();
    settings.httpPort = Address(build.replayUrl).Port();
    settings.connectorPort = Address(build.metagameUrl).Port();
    settings.socialPort = build.OwnSocialPort();
    settings.matchServerPassword = SecretOfServers("matchServerPassword", build.matchServerPassword);
    settings.linkedAccountsKey = SecretOfServers("linkedAccountsKey", build.linkedAccountsKey);
    return settings;
}

bool IsClusterSet(const Marrowvale::ServerDefines& settings) {
    return IsSet("TENNIS_PITAYA_CLUSTER_SD_ETCD_ENDPOINTS") || IsSet("TENNIS_PITAYA_CLUSTER_RPC_SERVER_NATS_CONNECT") ||
           settings.useGRPC;
}

int FrameRate() {
    // Read the environment only if it contains a frame rate. The other variables are meant for servers, and an invalid
    // one would cause an exception.
    const auto settings =
        IsSet("TARGET_FRAME_RATE") ? Marrowvale::ServerDefines::FromEnvironment() : Marrowvale::ServerDefines();
    return settings.targetFrameRate;
}

void SetLogLevel(const Marrowvale::ServerDefines& settings) {
    if (settings.logEventLevel < 0 || settings.logEventLevel > static_cast<int32_t>(LogLevel::Fatal)) {
        throw Platform::DataError("LOG_LEVEL must be between 0 and 5");
    }
    Logger::SetLogLevel(static_cast<LogLevel>(settings.logEventLevel));
}

void StartLog(const char* app, const Marrowvale::ServerDefines& settings) {
    SetLogLevel(settings);
    Logger::AddEnricher(std::make_shared<Marrowvale::ProcessEnricher>(app));
    Platform::Engine::onUnheardException = [](const std::string& text) {
        Marrowvale::LogException(std::runtime_error(text), "Exception in the main loop");
    };
}

}  // namespace App
