#pragma once

#include <boost/json/object.hpp>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/data/Fields.h"

namespace Marrowvale {

// Settings that aren't in the code because they depend on where the game is built and run, such as addresses, keys,
// salts and pass phrases. The packing tool, the servers and all clients must use the same settings, because the names
// and the encryption of files depend on them.
//
// The environment variable TENNIS_SETTINGS contains the path of the settings file. If it isn't set, development
// settings are used, in which all addresses are on this machine. The first run creates them with random secrets in
// local/settings.json. A packaged game contains only those settings that its players need.
struct BuildSettings {
    std::string metagameUrl = "tcp://127.0.0.1:3232";
    bool metagameUseSsl = false;
    std::string bundlesUrl = "http://127.0.0.1:8080/bundles";
    std::string replayUrl = "http://127.0.0.1:8080/replay";
    std::string mailboxUrl = "http://127.0.0.1:8080/";
    std::string remoteAssetsServer = "http://127.0.0.1:8080/assets";  // has no effect
    std::string webHost = "http://127.0.0.1:8080";
    std::string reportsUrl;  // receives events and error reports; if empty, they are only written to files
    std::string appUrl = "http://127.0.0.1:8080/store";
    std::string supportAddress = "support@localhost";  // a placeholder that hides the support buttons
    bool socialUseSsl = false;
    std::string socialHost = "127.0.0.1";
    int socialPort = UsualSocialPort;
    // The port of the chat and club service in our own back-end. Set this only if another program already uses the
    // default port.
    std::optional<uint16_t> ownSocialPort;
    static constexpr uint16_t UsualSocialPort = 2053;
    uint16_t OwnSocialPort() const { return ownSocialPort.value_or(UsualSocialPort); }
    // The ad units for rewarded videos, with the highest-paying unit first. If the list is empty, the game doesn't
    // offer rewarded videos.
    std::vector<std::string> rewardedAdUnitIds = {"high", "middle", "low"};
    // The server that offers the remote configuration. These settings have no effect yet.
    std::string remoteConfigUrl, remoteConfigUserName, remoteConfigPassword;
    // Time servers. Each is a host name, or host:port if the port isn't 123.
    std::vector<std::string> ntpServers = std::vector<std::string>(10, "127.0.0.1:8123");
    std::string httpDateUrl = "http://127.0.0.1:8080/";
    // The certificate of the game's servers, in PEM format. Needed only if the system doesn't trust the authority that
    // signed it.
    std::optional<std::string> serverCertificate;
    // Whether the web host has the two pages that the buttons "Terms" and "Privacy" open. If the servers are on another
    // machine, "Privacy" is always there.
    std::optional<bool> hasTermsAndPrivacy;

    std::string socialServerKey;
    std::string socialAccountKey;  // has no effect, but released games don't start without it
    std::string passPhrase;        // encrypts the bundle manifest and cached configurations
    std::string cipherSalt;        // 16 hexadecimal digits
    std::string nameSalt;          // salt for the hashed names of files
    int scrambleByte = 0;          // scrambles the shipped language files
    std::string preferencesKey;
    // Secrets that only servers need, so they are removed from the settings for players. Match servers log in to the
    // back-end's HTTP interface with matchServerPassword. linkedAccountsKey encrypts the login data with which players
    // get their accounts back on another device, so it must never change.
    std::optional<std::string> matchServerPassword, linkedAccountsKey;

    struct Secret {
        const char* name;
        std::string_view value;
        bool isForServers = false;
    };
    std::vector<Secret> Secrets() const;
    // Throws a DataError if an address on another machine is used without TLS, or if a secret that all programs need is
    // missing.
    void Check() const;
    bool HasSupport() const { return !supportAddress.empty() && !supportAddress.ends_with("@localhost"); }
    // Returns true if metagameUrl is on this machine. The game then runs its own servers.
    bool IsBackendOnThisMachine() const;
    // Return false if the links to the game's download page and to shared replays lead to this machine, because nobody
    // else can open them. This is the case until there is a server for friends.
    bool CanInviteFriends() const;
    bool CanShareReplays() const;
    // Returns the settings file for a game that is packaged for other players. It doesn't contain the secrets of
    // servers. If the back-end is on this machine, those players run a back-end of their own, so the file contains only
    // what is needed to read the game's bundles.
    std::string WriteForPlayers() const;

    static BuildSettings MakeDevelopmentSet();
    // Reads a settings file. Throws a DataError if a required setting is missing or an address isn't secure.
    static BuildSettings Load(const std::filesystem::path& path);
    // Reads the development settings. Creates the file if necessary, and adds missing settings. The `given` settings,
    // which ship with a packaged game, take precedence. A damaged file is restored from its backup copy, because the
    // player's account depends on the secrets in it.
    static BuildSettings LoadDevelopmentSet(const std::filesystem::path& path, const boost::json::object& given = {});

    // Returns the settings of this process, which are loaded on first use. Tests and tools can set others with
    // SetCurrent.
    static const BuildSettings& Current();
    static void SetCurrent(BuildSettings settings);

    FIELDS(metagameUrl, metagameUseSsl, bundlesUrl, replayUrl, mailboxUrl, remoteAssetsServer, webHost, reportsUrl,
           appUrl, supportAddress, socialUseSsl, socialHost, socialPort, ownSocialPort, rewardedAdUnitIds,
           remoteConfigUrl, remoteConfigUserName, remoteConfigPassword, ntpServers, httpDateUrl, serverCertificate,
           hasTermsAndPrivacy, socialServerKey, socialAccountKey, passPhrase, cipherSalt, nameSalt, scrambleByte,
           preferencesKey, matchServerPassword, linkedAccountsKey)
};

}  // namespace Marrowvale
