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

// What is decided where the game is built and run, and never in its code: addresses, keys, salts and pass phrases.
// The packing tool, the server and all clients share one set: names of files and their ciphers depend on it.
//
// They stand in a file outside the repository, which TENNIS_SETTINGS names. Without it a development set serves:
// every address on this machine, every secret random, made on the first run in local/settings.json. A game that was
// given away brings what it needs of its maker's set.
struct BuildSettings {
    std::string metagameUrl = "tcp://127.0.0.1:3232";
    bool metagameUseSsl = false;
    std::string bundlesUrl = "http://127.0.0.1:8080/bundles";
    std::string replayUrl = "http://127.0.0.1:8080/replay";
    std::string mailboxUrl = "http://127.0.0.1:8080/";
    std::string remoteAssetsServer = "http://127.0.0.1:8080/assets";  // has no effect
    std::string webHost = "http://127.0.0.1:8080";
    std::string reportsUrl;  // that takes events and error reports; without it they stay in files
    std::string appUrl = "http://127.0.0.1:8080/store";
    std::string supportAddress = "support@localhost";  // which nobody reads
    bool socialUseSsl = false;
    std::string socialHost = "127.0.0.1";
    int socialPort = UsualSocialPort;
    // Of the service that the back-end brings, where another program has the usual one. A socialPort that differs is
    // somebody else's.
    std::optional<uint16_t> ownSocialPort;
    static constexpr uint16_t UsualSocialPort = 2053;
    uint16_t OwnSocialPort() const { return ownSocialPort.value_or(UsualSocialPort); }
    // What the advertisers pay most for comes first. Without any there are no rewarded videos.
    std::vector<std::string> rewardedAdUnitIds = {"high", "middle", "low"};
    // Of the remote configuration, for which no game asks yet.
    std::string remoteConfigUrl, remoteConfigUserName, remoteConfigPassword;
    // Host, or host:port where it is not 123.
    std::vector<std::string> ntpServers = std::vector<std::string>(10, "127.0.0.1:8123");
    std::string httpDateUrl = "http://127.0.0.1:8080/";
    // Of the servers above, in PEM, where they have one for which no authority vouches that the system trusts.
    std::optional<std::string> serverCertificate;
    // Whether somebody has written the pages of the web host to which "Terms" and "Privacy" lead.
    std::optional<bool> hasTermsAndPrivacy;

    std::string socialServerKey;
    std::string socialAccountKey;  // has no effect, but games that are out there do not begin without it
    std::string passPhrase;        // of the bundle manifest and of cached configurations
    std::string cipherSalt;        // 16 hexadecimal digits
    std::string nameSalt;          // of hashed file names
    int scrambleByte = 0;          // of shipped language files
    std::string preferencesKey;
    // Only servers need these two, and players of somebody else's server must not have them: with which match servers
    // come to the back-end by HTTP, and the key of what players get back on another device, which is never to be
    // changed.
    std::optional<std::string> matchServerPassword, linkedAccountsKey;

    struct Secret {
        const char* name;
        std::string_view value;
        bool isForServers = false;
    };
    std::vector<Secret> Secrets() const;
    // Plain connections only to this machine; a secret that every game needs is an error when it is missing. Throws a
    // DataError.
    void Check() const;
    bool HasSupport() const { return !supportAddress.empty() && !supportAddress.ends_with("@localhost"); }
    // Else the game needs none of its own.
    bool IsBackendOnThisMachine() const;
    // What others need of these who get the game, as a file: all but the secrets of servers. Those who have no server
    // but themselves have a set of their own, and need only that by which the game's bundles are read.
    std::string WriteForPlayers() const;

    static BuildSettings MakeDevelopmentSet();
    // Reads a set that has all that a game needs.
    static BuildSettings Load(const std::filesystem::path& path);
    // Reads the development set, or makes it, or adds what it does not have yet. The player's account hangs on its
    // secrets: a copy beside it mends a byte that has changed. What came with the game holds in any case.
    static BuildSettings LoadDevelopmentSet(const std::filesystem::path& path, const boost::json::object& given = {});

    // The set of this process, loaded on first use. A test or a tool may put its own there before.
    static const BuildSettings& Current();
    static void SetCurrent(BuildSettings settings);

    FIELDS(metagameUrl, metagameUseSsl, bundlesUrl, replayUrl, mailboxUrl, remoteAssetsServer, webHost, reportsUrl,
           appUrl, supportAddress, socialUseSsl, socialHost, socialPort, ownSocialPort, rewardedAdUnitIds,
           remoteConfigUrl, remoteConfigUserName, remoteConfigPassword, ntpServers, httpDateUrl, serverCertificate,
           hasTermsAndPrivacy, socialServerKey, socialAccountKey, passPhrase, cipherSalt, nameSalt, scrambleByte,
           preferencesKey, matchServerPassword, linkedAccountsKey)
};

}  // namespace Marrowvale
