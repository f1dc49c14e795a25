#include "core/config/BuildSettings.h"

#include <arpa/inet.h>

#include <algorithm>
#include <cstdlib>
#include <list>
#include <mutex>

#include "core/logging/Logger.h"
#include "core/security/Digest.h"
#include "core/security/SafetyCopy.h"
#include "platform/data/DataAsset.h"
#include "platform/data/FolderLock.h"
#include "platform/data/LocalFolder.h"

using Platform::DataError;

namespace Marrowvale {

namespace {

std::mutex mutex;
// The last settings are the current ones. The former ones stay, because other threads may still be reading them.
std::list<BuildSettings> known;

std::string RandomText(size_t length, std::string_view characters) {
    std::string text;
    for (const char byte : RandomBytes(length)) text += characters[static_cast<uint8_t>(byte) % characters.size()];
    return text;
}

std::string HostOf(std::string_view url) {
    const size_t scheme = url.find("://");
    std::string_view host = scheme == url.npos ? url : url.substr(scheme + 3);
    host = host.substr(0, host.find('/'));
    if (host.starts_with('[')) return std::string(host.substr(0, host.find(']') + 1));
    return std::string(host.substr(0, host.find(':')));
}

bool IsThisMachine(std::string_view url) {
    const std::string host = HostOf(url);
    in_addr address{};
    const bool isNumber = inet_pton(AF_INET, host.c_str(), &address) == 1;
    return host == "localhost" || host == "[::1]" || (isNumber && ntohl(address.s_addr) >> 24 == 127);
}

bool HaveSameSecrets(const std::string& text, const std::string& other) try {
    const auto settings = Platform::ParseDataAsset<BuildSettings>(text);
    settings.Check();
    return std::ranges::equal(settings.Secrets(), Platform::ParseDataAsset<BuildSettings>(other).Secrets(), {},
                              &BuildSettings::Secret::value, &BuildSettings::Secret::value);
} catch (const DataError&) {
    return false;
}

bool IsJson(const std::string& text) try {
    return Platform::Json::ParseDataFile(text).is_object();
} catch (const DataError&) {
    return false;
}

// Returns true if the text is complete and readable, so that a mistake in it is probably a typo. After damage by the
// disk, its end is missing, or it contains other bytes.
bool IsWrittenByHand(const std::string& text) {
    const size_t end = text.find_last_not_of(" \t\r\n");
    const auto isReadable = [](unsigned char c) { return c >= ' ' || c == '\t' || c == '\r' || c == '\n'; };
    return end != std::string::npos && text[end] == '}' && std::ranges::all_of(text, isReadable);
}

// Restores a damaged settings file from its backup copy. Keeps a changed file that is still valid and has the same
// secrets, because the user might have edited it. Also keeps a file with a typo, which the user must correct.
void Mend(const std::filesystem::path& path, const SafetyCopy& copy) {
    const auto good = copy.FindDamaged();
    if (good && !(std::filesystem::exists(path) && HaveSameSecrets(Platform::ReadFile(path), *good)))
        Platform::WriteFile(path, *good);
    if (!std::filesystem::exists(path)) return;
    const std::string text = Platform::ReadFile(path);
    if (!IsJson(text) && !IsWrittenByHand(text) && copy.Restore())
        Logger::LogWarning("The settings could not be read, and were restored from their copy");
}

// Returns the settings of this process. They come from the file that TENNIS_SETTINGS names, from the packaged game, or
// else from this machine's development settings.
BuildSettings LoadOwn() {
    if (const char* path = std::getenv("TENNIS_SETTINGS"); path && *path) return BuildSettings::Load(path);
    const auto own = Platform::LocalFolder() / "settings.json";
    if (Platform::PackedFolder() == Platform::LocalFolder()) return BuildSettings::LoadDevelopmentSet(own);
    const auto given = Platform::PackedFolder() / "shipped/settings.json";
    const auto members = Platform::LoadDataAsset<boost::json::value>(given).as_object();
    return members.contains("metagameUrl") ? BuildSettings::Load(given)
                                           : BuildSettings::LoadDevelopmentSet(own, members);
}

}  // namespace

std::vector<BuildSettings::Secret> BuildSettings::Secrets() const {
    const auto ofServers = [](const char* name, const std::optional<std::string>& value) {
        return Secret{name, value ? std::string_view(*value) : std::string_view(), true};
    };
    return {{"socialServerKey", socialServerKey},
            {"socialAccountKey", socialAccountKey},
            {"passPhrase", passPhrase},
            {"nameSalt", nameSalt},
            {"preferencesKey", preferencesKey},
            ofServers("matchServerPassword", matchServerPassword),
            ofServers("linkedAccountsKey", linkedAccountsKey)};
}

void BuildSettings::Check() const {
    const auto require = [](bool good, const std::string& what) {
        if (!good) throw DataError(what);
    };
    const auto requireSecure = [&](const char* name, const std::string& url, bool secure) {
        require(secure || IsThisMachine(url), std::string(name) + ": only this machine may be reached without TLS");
    };
    const std::pair<const char*, const std::string&> addresses[] = {{"bundlesUrl", bundlesUrl},
                                                                    {"replayUrl", replayUrl},
                                                                    {"mailboxUrl", mailboxUrl},
                                                                    {"remoteAssetsServer", remoteAssetsServer},
                                                                    {"httpDateUrl", httpDateUrl}};
    for (const auto& [name, url] : addresses) requireSecure(name, url, url.starts_with("https://"));
    if (!remoteConfigUrl.empty()) {
        requireSecure("remoteConfigUrl", remoteConfigUrl, remoteConfigUrl.starts_with("https://"));
    }
    if (!reportsUrl.empty()) requireSecure("reportsUrl", reportsUrl, reportsUrl.starts_with("https://"));
    requireSecure("metagameUrl", metagameUrl, metagameUseSsl);
    requireSecure("socialHost", socialHost, socialUseSsl);
    require(!ntpServers.empty(), "ntpServers: must not be empty");

    for (const Secret& secret : Secrets())
        require(secret.isForServers || !secret.value.empty(), std::string(secret.name) + ": is missing");
    require(cipherSalt.size() == 16 && cipherSalt.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos,
            "cipherSalt: must be 16 hexadecimal digits");
    require(scrambleByte > 0 && scrambleByte < 256, "scrambleByte: must be between 1 and 255");
}

bool BuildSettings::IsBackendOnThisMachine() const { return IsThisMachine(metagameUrl); }

bool BuildSettings::CanInviteFriends() const { return !IsThisMachine(appUrl); }

bool BuildSettings::CanShareReplays() const { return !IsThisMachine(webHost); }

std::string BuildSettings::WriteForPlayers() const {
    boost::json::object settings = Platform::Json::ToJson(*this).get_object();
    if (IsBackendOnThisMachine()) {
        boost::json::object ofBundles;
        for (const char* name : {"passPhrase", "cipherSalt", "nameSalt", "scrambleByte"})
            ofBundles[name] = settings[name];
        return Platform::Json::Write(ofBundles);
    }
    for (const Secret& secret : Secrets())
        if (secret.isForServers) settings.erase(secret.name);
    return Platform::Json::Write(settings);
}

BuildSettings BuildSettings::MakeDevelopmentSet() {
    constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    BuildSettings settings;
    settings.socialServerKey = RandomText(32, Letters);
    settings.socialAccountKey = RandomText(10, Letters);
    settings.passPhrase = RandomText(16, Letters);
    settings.cipherSalt = RandomText(16, "0123456789abcdef");
    settings.nameSalt = RandomText(30, Letters);
    settings.scrambleByte = 1 + static_cast<uint8_t>(RandomBytes(1)[0]) % 255;
    settings.preferencesKey = RandomText(32, Letters);
    settings.matchServerPassword = RandomText(32, Letters);
    settings.linkedAccountsKey = RandomText(32, Letters);
    return settings;
}

BuildSettings BuildSettings::Load(const std::filesystem::path& path) {
    auto settings = Platform::LoadDataAsset<BuildSettings>(path);
    try {
        settings.Check();
    } catch (const DataError& error) {
        throw DataError(path.string() + ": " + error.what());
    }
    return settings;
}

BuildSettings BuildSettings::LoadDevelopmentSet(const std::filesystem::path& path, const boost::json::object& given) {
    // Lock the folder, because a client and a server might both be creating the settings now.
    const Platform::FolderLock lock(path.parent_path());
    const SafetyCopy copy(path);
    Mend(path, copy);
    boost::json::object known;
    if (std::filesystem::exists(path)) {
        try {
            known = Platform::Json::ParseDataFile(Platform::ReadFile(path)).as_object();
        } catch (const std::exception& error) {
            throw DataError(path.string() + ": " + error.what());
        }
    }
    boost::json::object complete = Platform::Json::ToJson(MakeDevelopmentSet()).get_object();
    // Write these optional settings only if they have been set. Older versions of the game read the same file, and
    // reject settings that they don't know.
    for (const char* later : {"ownSocialPort", "serverCertificate", "hasTermsAndPrivacy"}) complete.erase(later);
    for (const boost::json::object& part : {known, given})
        for (const auto& member : part) complete[member.key()] = member.value();
    if (complete != known) {
        std::string text = "{";
        for (const auto& member : complete) {
            text += (text.size() > 1 ? ",\n    \"" : "\n    \"") + std::string(member.key()) + "\": ";
            text += Platform::Json::Write(member.value());
        }
        Platform::WriteFile(path, text + "\n}\n");
    }
    auto settings = Load(path);
    copy.Keep();
    return settings;
}

const BuildSettings& BuildSettings::Current() {
    const std::lock_guard lock(mutex);
    if (known.empty()) known.push_back(LoadOwn());
    return known.back();
}

void BuildSettings::SetCurrent(BuildSettings settings) {
    const std::lock_guard lock(mutex);
    known.push_back(std::move(settings));
}

}  // namespace Marrowvale
