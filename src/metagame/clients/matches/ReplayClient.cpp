#include "metagame/clients/matches/ReplayClient.h"

#include "core/device/Preferences.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

void ReplayClient::CancelRequest(int request) {
    http.CancelRequest(request);
    if (request == lastRequest) lastURLRequested.clear();  // so that the same replay can be requested again
}

void ReplayClient::GetReplay(const std::string& url, const std::string& localHash,
                             Success<const Gameplay::ReplayInfo&> success, Success<const std::string&> fail) {
    if (IsFetching(url)) return;
    CancelRequest(lastRequest);
    if (const auto known = services->caches->ReplayCache.GetReplay(url)) return success(*known);
    const auto take = [=, this](bool isThere, const Marrowvale::HttpResponse& response) {
        lastURLRequested.clear();
        if (!isThere) return fail(response.error);
        const auto expected = localHash.empty() ? std::nullopt : std::optional(localHash);
        const auto* bytes = reinterpret_cast<const uint8_t*>(response.body.data());
        auto replay = Gameplay::ReplaySerializerUtil::Parse({bytes, response.body.size()}, expected,
                                                            &Marrowvale::Preferences::Of(services->engine));
        if (!replay) return fail(services->texts.GetLocalizedString("match_history_replay_fetch_error_version"));
        const auto known = std::make_shared<const Gameplay::ReplayInfo>(std::move(*replay));
        services->caches->ReplayCache.UpdateCache(url, known);
        success(*known);
    };
    lastRequest = http.Request({.Uri = url, .Callback = take});
    lastURLRequested = url;
}

}  // namespace Metagame
