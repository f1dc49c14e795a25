#pragma once

#include <string>

namespace Marrowvale {

struct BuildSettings;

// The addresses of the back-end's servers in one environment, such as production.
struct EnvironmentData {
    std::string Id;  // the device stores a separate account for each environment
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

    // Returns the environment that this build uses.
    static EnvironmentData ProductionEnv(const BuildSettings& settings, std::string applicationVersion);

    // Returns true if both environments use the same servers, even if their ids differ.
    friend bool operator==(const EnvironmentData& a, const EnvironmentData& b) {
        return a.MetagameUrl == b.MetagameUrl && a.BundlesUrl == b.BundlesUrl && a.ReplayUrl == b.ReplayUrl &&
               a.UseSsl == b.UseSsl;
    }
    bool Equals(const EnvironmentData& other) const { return *this == other && Id == other.Id; }

    // Returns the address of a replay's file. Escapes the id, because it might come from a link that another person
    // sent.
    std::string ReplayFileUrl(std::string_view replayId) const;
};

}  // namespace Marrowvale
