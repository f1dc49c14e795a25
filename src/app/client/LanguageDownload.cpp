#include "app/client/LanguageDownload.h"

#include "core/tasks/RetryBackoff.h"
#include "core/time/DateTime.h"

namespace Marrowvale {

Platform::Task<> DownloadLocalization(LocalizationManager& texts, const RemoteAssetsClient& client,
                                      Analytics::ISessionAnalytics& analytics, int32_t maxRetries) {
    using enum RemoteAssetsClient::LocalizationStatus;
    constexpr float Delay = 0.5f, LongestDelay = 2.0f;
    Platform::Engine& engine = texts.GetEngine();
    const int64_t begin = ToMillis(DeviceUtcNow());
    int32_t timeouts = 0;
    auto status = NetworkError;
    while (status == NetworkError) {
        if (timeouts > 0)
            co_await engine.Seconds(Utils::CalculateRetryBackoff(engine.random, timeouts, Delay, LongestDelay));
        auto downloading = texts.DownloadStrings(client);
        status = (co_await downloading).status;
        if (status == NetworkError && ++timeouts >= maxRetries) break;
    }
    const int64_t spent = ToMillis(DeviceUtcNow()) - begin;
    if (timeouts > 0) analytics.DownloadLanguageTimeoutError(timeouts, spent);
    if (status == NotFound || status == ServerError) analytics.DownloadLanguageUnexpectedError(spent);
}

}  // namespace Marrowvale
