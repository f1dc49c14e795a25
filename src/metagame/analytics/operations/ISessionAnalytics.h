#pragma once

#include <cstdint>
#include <string>

#include "core/bundles/BundleDownload.h"
#include "core/util/OrderedMap.h"

namespace Gameplay {
struct NetworkError;
}

namespace Analytics {

// How frame times are distributed, in seconds.
struct FrameTimeHistogram {
    float min = 0.0f;
    float max = 0.0f;
    float bucketSize = 0.0f;
    std::string histogram;
};

// The program itself: its connection, its downloads, and the ways through the hub.
class ISessionAnalytics {
public:
    using Download = Gameplay::BundleDownload;

    virtual ~ISessionAnalytics() = default;

    virtual void StartSession() {}
    virtual void AskedToUpdate() {}
    virtual void SendBackButtonQuit() {}

    // The error that made a new attempt necessary; empty for the first one.
    virtual void AttemptToConnectToMetagame(const std::string& error) {}
    virtual void ConnectedToMetagame() {}
    virtual void DisconnectedFromMetagame(const Gameplay::NetworkError& error) {}
    virtual void FailedToConnectToMetagame(const Gameplay::NetworkError& error) {}
    virtual void KickedFromMetagame() {}
    virtual void MaintenanceBreak() {}
    virtual void ConnectionErrorOnInitialization() {}
    virtual void RouteError(const std::string& route, const std::string& error, const std::string& code) {}
    virtual void RouteUnrecoverableError(const std::string& route, const std::string& error, const std::string& code) {}
    virtual void PingsByRegion(const Utils::OrderedMap<std::string, double>& pings) {}
    virtual void FailedToPingRooms() {}

    virtual void AssetBundleDownloaded(const Download& download) {}
    virtual void AssetBundleDownloadError(const Download& download) {}
    // In milliseconds since the download began.
    virtual void DownloadLanguageTimeoutError(int32_t timeoutNumber, int64_t timeSpent) {}
    virtual void DownloadLanguageUnexpectedError(int64_t timeSpent) {}

    virtual void ClickedInbox(const std::string& location) {}
    virtual void ClickedNews(const std::string& path) {}
    virtual void ClickedClaim(const std::string& path) {}

    virtual void FramerateHistogram(const std::string& source, const FrameTimeHistogram& histogram) {}
    virtual void OpenViewDuration(const std::string& source, float duration) {}
};

}  // namespace Analytics
