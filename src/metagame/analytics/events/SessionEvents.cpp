/*
 * Sends the analytics events for session start, the link to the metagame, route errors, pings,
 * downloads, news clicks and frame timing. The methods build a parameter list from their arguments
 * and from state held by the object, such as the player, league, engine and match, then pass it to
 * SendEvent with an event name. The download events share one parameter builder, and the
 * disconnect and failed connection events share one error formatter. Nothing is stored here, so
 * the values sent are those that hold at the time of the call.
 */
#include "core/device/Region.h"
#include "metagame/analytics/AppAnalytics.h"
#include "net/metagame/IMetagameClient.h"

namespace Analytics {

namespace {

// Both parameters are present even when the error has no text: an empty field is sent as the word
// "NULL" instead of an empty string.
Marrowvale::AnalyticsParameters Describe(const Gameplay::NetworkError& error) {
    const auto text = [](const std::string& text) { return text.empty() ? "NULL" : text; };
    return {{"Error", text(error.Error)}, {"Description", text(error.Description)}};
}

// Falls back to an empty string when there is no Region instance, so callers can add the result as
// a parameter without a check.
std::string DeviceRegion(Platform::Engine& engine) {
    const auto* region = Marrowvale::Region::Instance(engine);
    return region ? region->Id() : "";
}

}  // namespace

void AppAnalytics::StartSession() { SendEvent("StartSession", {{"Mu", player.EloMu()}, {"Sigma", player.EloSigma()}}); }
void AppAnalytics::AskedToUpdate() { SendEvent("AskedToUpdate", {{"Locale", DeviceRegion(engine)}}); }
void AppAnalytics::SendBackButtonQuit() { SendEvent("BackButtonQuit"); }

void AppAnalytics::AttemptToConnectToMetagame(const std::string& error) {
    // An empty error sends the event with no parameters at all, unlike Describe, which keeps its
    // keys and fills in "NULL".
    SendEvent("AttemptToConnectToMetagame", error.empty() ? Parameters() : Parameters({{"error", error}}));
}
void AppAnalytics::ConnectedToMetagame() { SendEvent("ConnectedToMetagame"); }
void AppAnalytics::DisconnectedFromMetagame(const Gameplay::NetworkError& error) {
    SendEvent("DisconnectedFromMetagame", Describe(error));
}
void AppAnalytics::FailedToConnectToMetagame(const Gameplay::NetworkError& error) {
    SendEvent("FailedToConnectToMetagame", Describe(error));
}
void AppAnalytics::KickedFromMetagame() { SendEvent("KickedFromMetagame"); }
void AppAnalytics::MaintenanceBreak() { SendEvent("MaintenanceBreak"); }
void AppAnalytics::ConnectionErrorOnInitialization() { SendEvent("ConnectionErrorOnInitialization"); }
void AppAnalytics::RouteError(const std::string& route, const std::string& error, const std::string& code) {
    SendEvent("MetagameRouteError", {{"Route", route}, {"Error", error}, {"Code", code}});
}
void AppAnalytics::RouteUnrecoverableError(const std::string& route, const std::string& error,
                                           const std::string& code) {
    SendEvent("MetagameUnrecoverableRouteError", {{"Route", route}, {"Error", error}, {"Code", code}});
}
void AppAnalytics::PingsByRegion(const Utils::OrderedMap<std::string, double>& pings) {
    Parameters parameters;
    // Region names become the parameter keys, added one at a time in the map's order. An empty map
    // still sends the event, with no parameters.
    for (const auto& [name, ping] : pings) parameters.Add({{name, ping}});
    SendEvent("PingsByRegion", parameters);
}
void AppAnalytics::FailedToPingRooms() { SendEvent("FailedToPingRooms"); }

AppAnalytics::Parameters AppAnalytics::GetDownloadStatsParams(const Download& download) {
    // Progress is turned from a fraction into a whole percentage by cutting off the decimals, so
    // 0.456 becomes 45 and only a full 1.0 gives 100. Duration is the raw tick count in whatever
    // unit the duration type uses. Bytes go out as a double, which is exact for whole numbers up
    // to 2^53.
    return {{"Name", download.name},
            {"Url", download.url},
            {"StatusCode", download.responseCode},
            {"Duration", static_cast<int64_t>(download.duration.count())},
            {"DownloadedBytes", static_cast<double>(download.bytes)},
            {"Progress", Platform::Mathf::TruncateToInt(download.progress * 100.0f)},
            {"IsBackground", download.isBackground}};
}
void AppAnalytics::AssetBundleDownloaded(const Download& download) {
    SendEvent("AssetBundleDownloaded", GetDownloadStatsParams(download));
}
void AppAnalytics::AssetBundleDownloadError(const Download& download) {
    // An aborted request is recognised by its exact error text, so any other wording or letter
    // case falls into the error branch. The cancelled event leaves out the Error parameter, as its
    // name already says what happened.
    if (download.error == "Request aborted") {
        SendEvent("AssetBundleDownloadCancelled", GetDownloadStatsParams(download));
    } else {
        SendEvent("AssetBundleDownloadError", GetDownloadStatsParams(download).Add({{"Error", download.error}}));
    }
}
void AppAnalytics::DownloadLanguageTimeoutError(int32_t timeoutNumber, int64_t timeSpent) {
    SendEvent("DownloadLanguageTimeoutError",
              {{"timeoutNumber", timeoutNumber}, {"timeSpent", timeSpent}, {"locale", DeviceRegion(engine)}});
}
void AppAnalytics::DownloadLanguageUnexpectedError(int64_t timeSpent) {
    SendEvent("DownloadLanguageUnexpectedError", {{"timeSpent", timeSpent}, {"locale", DeviceRegion(engine)}});
}

void AppAnalytics::ClickedInbox(const std::string& location) {
    // The event name differs from the method name, and the string is what gets sent, so renaming
    // the method must not change it.
    SendEvent("EnteredNewsTab",
              Parameters({{"Location", location}}).Add(Standing()).Add({{"PlayerLeague", league.Type()}}));
}
void AppAnalytics::ClickedNews(const std::string& path) {
    SendEvent("OpenedNews", Parameters({{"Path", path}}).Add(Standing()).Add({{"PlayerLeague", league.Type()}}));
}
void AppAnalytics::ClickedClaim(const std::string& path) {
    SendEvent("OpenedClaim", Parameters({{"Path", path}}).Add(Standing()).Add({{"PlayerLeague", league.Type()}}));
}

void AppAnalytics::FramerateHistogram(const std::string& source, const FrameTimeHistogram& histogram) {
    // Tour carries the match's tour only when source is exactly "gamePlay". Every other source
    // reports 0, so a tour left in match is not credited to a menu or other view.
    SendEvent("FramerateHistogram", {{"Source", source},
                                     {"FixedDeltaTime", FixedStep()},
                                     {"FrameTimeMin", histogram.min},
                                     {"FrameTimeMax", histogram.max},
                                     {"BucketSize", histogram.bucketSize},
                                     {"Histogram", histogram.histogram},
                                     {"Quality", qualityName()},
                                     {"highestAffordableUnlockedTour", AffordableTourId()},
                                     {"Tour", source == "gamePlay" ? match.tour : 0}});
}
void AppAnalytics::OpenViewDuration(const std::string& source, float duration) {
    SendEvent("OpenViewDuration", {{"Source", source},
                                   {"Duration", duration},
                                   {"Quality", qualityName()},
                                   {"highestAffordableUnlockedTour", AffordableTourId()}});
}

}  // namespace Analytics
