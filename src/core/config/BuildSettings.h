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

// Settings that depend on where the game is built and run, and so aren't in the code: addresses, keys, salts and pass
// phrases. The packing tool, the server and all clients must use the same set, because the names and the encryption of
// files depend on it.
//
// The environment variable TENNIS_SETTINGS names their file, which is outside the repository. Without it, a development
// set is used, with all addresses on this machine and random secrets. The first run creates it in local/settings.json.
// A packaged game ships with those of its maker's settings that it needs.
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
    std::string supportAddress = "support@localhost";  // a placeholder, see HasSupport
    bool socialUseSsl = false;
    std::string socialHost = "127.0.0.1";
    int socialPort = UsualSocialPort;
    // The port of the back-end's own social service, if another program uses the usual port. If socialPort is a
    // different port, it belongs to somebody else's service.
    std::optional<uint16_t> ownSocialPort;
    static constexpr uint16_t UsualSocialPort = 2053;
    uint16_t OwnSocialPort() const { return ownSocialPort.value_or(UsualSocialPort); }
    // The advertising units of rewarded videos, with the best-paid one first. Without any, the game offers no such
    // videos.
    std::vector<std::string> rewardedAdUnitIds = {"high", "middle", "low"};
    // The server of the remote configuration. No game contacts it yet.
    std::string remoteConfigUrl, remoteConfigUserName, remoteConfigPassword;
    // Each is a host, or host:port if the port isn't 123.
    std::vector<std::string> ntpServers = std::vector<std::string>(10, "127.0.0.1:8123");
    std::string httpDateUrl = "http://127.0.0.1:8080/";
    // The certificate of the servers above, in PEM format. Set only if it isn't signed by an authority that the system
    // trusts.
    std::optional<std::string> serverCertificate;
    // Whether the web host has the pages that the buttons "Terms" and "Privacy" open.
    std::optional<bool> hasTermsAndPrivacy;

    std::string socialServerKey;
    std::string socialAccountKey;  // has no effect, but released games don't start without it
    std::string passPhrase;        // encrypts the bundle manifest and cached configurations
    std::string cipherSalt;        // 16 hexadecimal digits
    std::string nameSalt;          // for hashed file names
    int scrambleByte = 0;          // scrambles the shipped language files
    std::string preferencesKey;
    // Only servers need these two secrets, and players on somebody else's server must not have them. Match servers log
    // in to the back-end's HTTP interface with the password. The key encrypts what players get back on another device,
    // so it must never change.
    std::optional<std::string> matchServerPassword, linkedAccountsKey;

    struct Secret {
        const char* name;
        std::string_view value;
        bool isForServers = false;
    };
    std::vector<Secret> Secrets() const;
    // Throws a DataError if an address on another machine is used without TLS, or if a secret that every game needs is
    // missing.
    void Check() const;
    bool HasSupport() const { return !supportAddress.empty() && !supportAddress.ends_with("@localhost"); }
    // Returns true if metagameUrl is on this machine. The game then runs its own servers.
    bool IsBackendOnThisMachine() const;
    // Returns the settings file for a game that is given to other players, without the secrets of servers. If the
    // back-end is on this machine, those players run their own, so the file contains only what is needed to read the
    // game's bundles.
    std::string WriteForPlayers() const;

    static BuildSettings MakeDevelopmentSet();
    // Reads a set, and throws a DataError if it isn't complete and safe.
    static BuildSettings Load(const std::filesystem::path& path);
    // Reads the development set. Creates it if it is missing, and adds settings that it lacks. The `given` settings,
    // which ship with a packaged game, take precedence. The player's account depends on the secrets, so a damaged file
    // is repaired from a copy next to it.
    static BuildSettings LoadDevelopmentSet(const std::filesystem::path& path, const boost::json::object& given = {});

    // Returns the settings of this process, which are loaded on first use. Tests and tools may call SetCurrent before
    // that.
    static const BuildSettings& Current();
    static void SetCurrent(BuildSettings settings);

    FIELDS(metagameUrl, metagameUseSsl, bundlesUrl, replayUrl, mailboxUrl, remoteAssetsServer, webHost, reportsUrl,
           appUrl, supportAddress, socialUseSsl, socialHost, socialPort, ownSocialPort, rewardedAdUnitIds,
           remoteConfigUrl, remoteConfigUserName, remoteConfigPassword, ntpServers, httpDateUrl, serverCertificate,
           hasTermsAndPrivacy, socialServerKey, socialAccountKey, passPhrase, cipherSalt, nameSalt, scrambleByte,
           preferencesKey, matchServerPassword, linkedAccountsKey)
};

}  // namespace Marrowvale
