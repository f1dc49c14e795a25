/*
 * Stores replays either by HTTP in the background or as files in a folder. The HTTP uploader
 * starts one coroutine per replay and returns the address at once, so having an address doesn't
 * mean that the replay has arrived. The coroutines' handles are kept to find out whether uploads
 * are still running and to stop them in the destructor.
 */
#include "server/replays/ReplayUploader.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "core/net/HttpClientUtil.h"
#include "core/net/HttpTransfer.h"
#include "core/tasks/RetryBackoff.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "platform/loop/Engine.h"

namespace Server {

namespace {

// Gives up after this many seconds, which is longer than the results of matches are resent. Otherwise, players could
// see matches whose replays are lost.
constexpr double Patience = 300.0;
// The delays before the first and the later retries, in seconds.
constexpr float ShortestDelay = 0.5f, LongestDelay = 15.0f;

// Takes the request by value, because the coroutine goes on after Upload has returned.
Platform::Task<> Send(Platform::Engine& engine, Marrowvale::HttpRequest request) {
    const double end = engine.time.unscaledTime + Patience;
    for (int retry = 1;; ++retry) {
        const Marrowvale::HttpResponse response = co_await Marrowvale::Fetch(engine, request);
        if (response.end == Marrowvale::HttpResponse::End::Success) co_return;
        const float delay = Utils::CalculateRetryBackoff(engine.random, retry, ShortestDelay, LongestDelay);
        const bool isRejected = response.status >= 400 && response.status < 500;
        // A 4xx status ends the attempts, since the same request would be sent again. The time
        // limit includes the next delay: 290 seconds after the start, a delay of 15 would end at
        // 305, so it gives up right away.
        if (isRejected || engine.time.unscaledTime + delay > end) {
            Logger::LogError(
                "ReplayUploader: Error while uploading Replay! Status: {responseCode}. Body: {responseText}",
                response.status, response.body);
            co_return;
        }
        co_await engine.UnscaledSeconds(delay);
    }
}

}  // namespace

ReplayUploader::~ReplayUploader() {
    // The coroutines hold a reference to the engine and would otherwise go on without this object.
    for (const Platform::RoutineHandle& upload : uploads) upload.Stop();
}

std::string ReplayUploader::Upload(const std::string& fileName, std::vector<uint8_t> payload) {
    Marrowvale::HttpRequest request(Utils::HttpClientUtil::GetUri(settings.ReplayUrl, fileName), "PUT");
    request.body.assign(payload.begin(), payload.end());
    // Without both a user and a password, the request is sent without the header.
    if (!settings.ReplayAuthUser.empty() && !settings.ReplayAuthPassword.empty()) {
        request.headers.emplace_back("Authorization", Utils::HttpClientUtil::GetBasicAuthValue(
                                                          settings.ReplayAuthUser, settings.ReplayAuthPassword));
    }
    // Must be copied before the request is moved into the coroutine.
    const std::string address = request.url;
    // Removes finished uploads, so that the list doesn't grow with every match.
    std::erase_if(uploads, [](const Platform::RoutineHandle& upload) { return upload.IsDone(); });
    uploads.push_back(coroutines.StartCoroutine(Send(engine, std::move(request))));
    return address;
}

bool ReplayUploader::IsUploading() const {
    // With an empty list, all_of is true and the answer is false.
    return !std::ranges::all_of(uploads, [](const Platform::RoutineHandle& upload) { return upload.IsDone(); });
}

std::string LocalReplayUploader::Upload(const std::string& fileName, std::vector<uint8_t> payload) {
    // A slash or ".." could lead out of the folder, and an empty name would denote the folder
    // itself.
    if (fileName.empty() || fileName == ".." || fileName.find('/') != fileName.npos) {
        throw Platform::DataError("\"" + fileName + "\" cannot be the name of a replay");
    }
    const std::filesystem::path path = folder / fileName;
    Platform::WriteFile(path, {reinterpret_cast<const char*>(payload.data()), payload.size()});
    return path.string();
}

}  // namespace Server
