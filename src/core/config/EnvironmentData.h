#pragma once

#include <string>

namespace Marrowvale {

struct BuildSettings;

// Where one environment's back-end is reached.
struct EnvironmentData {
    std::string Id;  // the device keeps an account for each
    std::string MetagameUrl;
    std::string BundlesUrl;
    std::string ReplayUrl;
    std::string MailboxUrl;
    bool UseSsl = false;
    std::string ApplicationVersion;
    bool NakamaUseSsl = false;
    std::string NakamaServerHost;
    int NakamaServerPort = 0;
    std::string NakamaServerKey;

    // The environment that this build uses.
    static EnvironmentData ProductionEnv(const BuildSettings& settings, std::string applicationVersion);

    // Whether they lead to the same places.
    friend bool operator==(const EnvironmentData& a, const EnvironmentData& b) {
        return a.MetagameUrl == b.MetagameUrl && a.BundlesUrl == b.BundlesUrl && a.ReplayUrl == b.ReplayUrl &&
               a.UseSsl == b.UseSsl;
    }
    bool Equals(const EnvironmentData& other) const { return *this == other && Id == other.Id; }

    // The address of a replay's file. The id may come from a link that somebody sent.
    std::string ReplayFileUrl(std::string_view replayId) const;
};

}  // namespace Marrowvale
