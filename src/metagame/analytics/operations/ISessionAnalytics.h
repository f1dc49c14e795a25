#pragma once

#include <cstdint>
#include <string>

#include "core/bundles/BundleDownload.h"
#include "core/util/OrderedMap.h"

namespace Gameplay {
struct NetworkError;
}

namespace Analytics {

// A histogram of frame times, in seconds.
struct FrameTimeHistogram {
    float min = 0.0f;
    float max = 0.0f;
    float bucketSize = 0.0f;
    std::string histogram;
};

// Analytics events of the program itself: connection, downloads and navigation in the main menu.
class ISessionAnalytics {
public:
    using Download = Gameplay::BundleDownload;

    virtual ~ISessionAnalytics() = default;

    virtual void StartSession() {}
    virtual void AskedToUpdate() {}
    virtual void SendBackButtonQuit() {}

    // `error` is the reason for reconnecting. It is empty on the first attempt.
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
    // `timeSpent` is the time since the download started, in milliseconds.
    virtual void DownloadLanguageTimeoutError(int32_t timeoutNumber, int64_t timeSpent) {}
    virtual void DownloadLanguageUnexpectedError(int64_t timeSpent) {}

    virtual void ClickedInbox(const std::string& location) {}
    virtual void ClickedNews(const std::string& path) {}
    virtual void ClickedClaim(const std::string& path) {}

    virtual void FramerateHistogram(const std::string& source, const FrameTimeHistogram& histogram) {}
    virtual void OpenViewDuration(const std::string& source, float duration) {}
};

}  // namespace Analytics
