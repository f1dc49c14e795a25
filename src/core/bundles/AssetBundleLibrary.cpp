#include "core/bundles/AssetBundleLibrary.h"

#include <algorithm>
#include <stdexcept>

#include "core/bundles/SceneAssets.h"
#include "core/logging/ExceptionReports.h"

using Marrowvale::AssetBundle;
using Marrowvale::BackgroundWork;
using Marrowvale::HttpRequest;
using Marrowvale::HttpResponse;

namespace Gameplay {

namespace {

constexpr const char* EssentialTask = "asset_bundles_essential_progress";
constexpr const char* Essentials[] = {
    "sharedassetbundle",       "viewsassetbundle",       "audioassetbundle",
    "tenniscourtsassetbundle", "gameplayassetbundle",    "gameplayparametersassetbundle",
    "emojiassetbundle",        "arenasharedassetbundle", "cosmeticsassetbundle"};
// The manifest's download fails if it stalls for this many seconds. The limit is short, because the game can use the
// manifest that it ships with instead.
constexpr int ManifestPatience = 5;
constexpr uint64_t SpareCacheSize = 16 * 1024 * 1024;

}  // namespace

AssetBundleLibrary::AssetBundleLibrary(Platform::Engine& engine, Marrowvale::EnvironmentData environment)
    : engine(engine),
      environment(std::move(environment)),
      routines(engine, "AssetBundleLibrary"),
      asyncLoader(engine),
      cache(std::make_shared<BundleCache>(engine.application.temporaryCachePath / AssetBundleCollection::DefaultPath)) {
}

Marrowvale::UI::LoadProgressPointer AssetBundleLibrary::LoadEssentials(std::function<void()> completion) {
    if (loadedEssentials) {
        if (completion) completion();
        return std::make_shared<Marrowvale::UI::CompletedLoadProgress>(EssentialTask);
    }
    if (completion) essentialCompletions.push_back(std::move(completion));
    if (!essentialProgress) {
        essentialProgress = std::make_shared<Marrowvale::UI::LoadProgressWrapper>(
            EssentialTask, [this] { return LoadEssentialBundles(); });
        routines.StartCoroutine(ReadManifest());
    }
    return essentialProgress;
}

Platform::Task<> AssetBundleLibrary::ReadManifest() {
    collection = co_await FetchManifest();
    states.clear();
    uint64_t downloadable = 0;
    for (const Info& info : collection->assetBundlesInfo) {
        states.push_back(std::make_shared<State>());
        downloadable += info.IncludedInBuild ? 0 : info.Size;
    }
    cache->maximumSize = downloadable + downloadable / 2 + SpareCacheSize;
    // Keep a reference, because Continue() may finish the load and reset essentialProgress.
    const auto progress = essentialProgress;
    progress->Continue();
}

// Downloads the manifest from the back-end. After three failures, or without a back-end, reads the manifest that ships
// with the game instead. Repeats this until a manifest can be read.
Platform::Task<AssetBundleCollection> AssetBundleLibrary::FetchManifest() {
    constexpr const char* Name = AssetBundleCollection::DefaultFilename;
    while (true) {
        const bool isRemote = !environment.BundlesUrl.empty() && tryRemoteCount-- > 0;
        const std::string location =
            isRemote ? AssetBundleCollection::GetAssetBundleUrl(environment, Name)
                     : AssetBundleCollection::GetAssetBundleStreamingPath(engine.application, Name).string();
        std::optional<std::string> failure;
        try {
            if (isRemote) {
                HttpRequest request(location);
                request.patience = ManifestPatience;
                const HttpResponse response = co_await Marrowvale::Fetch(engine, request);
                if (response.end == HttpResponse::End::Success) {
                    co_return AssetBundleCollection::ParseAssetBundleCollection(response.body);
                }
            } else {
                co_return AssetBundleCollection::ParseAssetBundleCollection(Platform::ReadFile(location));
            }
        } catch (const Platform::DataError& error) {
            failure = error.what();
        }
        if (failure) {
            const std::string tries = std::to_string(tryRemoteCount);
            Marrowvale::LogException(Platform::DataError(*failure),
                                     "LoadAssets " + tries + " from " + location + ", err: " + *failure);
            if (!isRemote) {
                tryRemoteCount = 3;
                EssentialFailed(Name);
            }
        }
        co_await engine.Seconds(1.0);
    }
}

Marrowvale::UI::LoadProgressPointer AssetBundleLibrary::LoadEssentialBundles() {
    failedEssential.clear();
    std::vector<Marrowvale::UI::AsyncOperationData> operations;
    for (const char* name : Essentials) {
        const int index = collection->IndexOf(name);
        if (index < 0) {
            failedEssential = name;
            continue;
        }
        operations.push_back(
            {.Uri = AssetBundleCollection::GetAssetBundleStreamingPath(engine.application, name), .Name = name});
        operations.back().OnCompleted = [this, index, name](BundlePointer bundle) {
            if (bundle) {
                states[static_cast<size_t>(index)]->wrapper = std::make_unique<AssetBundleWrapper>(std::move(bundle));
            } else {
                failedEssential = name;
            }
        };
    }
    return asyncLoader.LoadAssetBundlesAsync(
        Marrowvale::LoadingPriority::High, EssentialTask, [this] { FinishEssentials(); }, std::move(operations));
}

void AssetBundleLibrary::FinishEssentials() {
    essentialProgress = nullptr;
    if (!failedEssential.empty()) {
        Logger::LogError("The essential bundle {Bundle} is missing or damaged", failedEssential);
        collection.reset();
        states.clear();
        essentialCompletions.clear();
        EssentialFailed(failedEssential);
        return;
    }
    loadedEssentials = true;
    Logger::LogInfo("The essential bundles are loaded: {Bundles}",
                    LogValue::Sequence(std::begin(Essentials), std::end(Essentials)));
    routines.StartCoroutine(RunBackgroundDownloads());
    for (const auto& completion : std::exchange(essentialCompletions, {})) completion();
}

size_t AssetBundleLibrary::IndexOf(std::string_view name) const {
    const int index = collection ? collection->IndexOf(name) : -1;
    if (index < 0) throw std::out_of_range("Invalid bundle name: " + std::string(name));
    return static_cast<size_t>(index);
}

AssetBundleWrapper* AssetBundleLibrary::GetLoadedAssetBundleWrapper(std::string_view name) const {
    return collection ? states[IndexOf(name)]->wrapper.get() : nullptr;
}

void AssetBundleLibrary::LoadAssetBundle(std::string_view name, Completed completed) {
    const size_t index = IndexOf(name);
    const auto state = states[index];
    if (state->wrapper) {
        if (completed) completed(state->wrapper.get());
        return;
    }
    state->waiting.push_back(std::move(completed));
    if (!state->isLoading) routines.StartCoroutine(Load(collection->assetBundlesInfo[index], state));
}

Platform::Task<> AssetBundleLibrary::Load(Info info, std::shared_ptr<State> state) {
    state->isLoading = true;
    BundlePointer bundle;
    try {
        if (info.IncludedInBuild) {
            bundle = co_await LoadFromPackage(info);
        } else {
            bundle = co_await LoadFromUrl(info, state);
            if (state->mismatchesManifest && co_await HasNewer(info)) bundle = co_await LoadFromUrl(info, state);
        }
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "[DownloadAssetBundle] " + info.Name);
    }
    // Background downloads only fill the cache, so keep the bundle in memory only if callers are waiting for it.
    if (bundle && !state->waiting.empty()) {
        Marrowvale::ServiceOf<Marrowvale::SceneAssets>(engine).AddBundle(bundle);
        state->wrapper = std::make_unique<AssetBundleWrapper>(std::move(bundle));
    }
    Complete(*state);
}

void AssetBundleLibrary::Complete(State& state) {
    state.isLoading = false;
    for (const Completed& completed : std::exchange(state.waiting, {})) {
        if (completed) completed(state.wrapper.get());
    }
}

Platform::Task<AssetBundleLibrary::BundlePointer> AssetBundleLibrary::LoadFromPackage(Info info) {
    const auto path = AssetBundleCollection::GetAssetBundleStreamingPath(engine.application, info.Name);
    auto opening = BackgroundWork::Run(engine, [path, name = info.Name] { return AssetBundle::Open(path, name); });
    co_return co_await opening;
}

Platform::Task<AssetBundleLibrary::BundlePointer> AssetBundleLibrary::OpenCached(Info info) {
    auto opening = BackgroundWork::Run(engine, [cache = cache, info] { return cache->Open(info); });
    co_return co_await opening;
}

Platform::Task<HttpResponse> AssetBundleLibrary::DownloadIntoCache(Info info, std::string url,
                                                                   std::shared_ptr<Marrowvale::HttpProgress> progress) {
    auto lock = cache->TryLock(info);
    while (!lock) {
        co_await engine.Seconds(0.25);
        lock = cache->TryLock(info);
    }
    HttpResponse response{.end = HttpResponse::End::Success, .status = 200};
    if (cache->IsVersionCached(info)) co_return response;  // another process has just downloaded it
    if (!cache->IsDownloadComplete(info)) {
        HttpRequest request(url);
        request.file = cache->PartialDownloadPath(info);
        response = co_await Marrowvale::Fetch(engine, request, progress);
        if (response.end != HttpResponse::End::Success) co_return response;
    }
    // The background job holds a reference to the lock, so the bundle stays locked until the job is done, even if the
    // download is cancelled.
    auto taking = BackgroundWork::Run(engine, [cache = cache, info, lock] { cache->MoveIntoCache(info); });
    co_await taking;
    co_return response;
}

Platform::Task<AssetBundleLibrary::BundlePointer> AssetBundleLibrary::LoadFromUrl(Info info,
                                                                                  std::shared_ptr<State> state) {
    const auto begin = std::chrono::steady_clock::now();
    Download download{.name = info.Name,
                      .url = AssetBundleCollection::GetAssetBundleUrl(environment, info.Name),
                      .responseCode = 200,
                      .bytes = 0,
                      .progress = 1.0f,
                      .duration = {},
                      .isBackground = false,
                      .error = {}};
    state->mismatchesManifest = false;
    BundlePointer bundle = co_await OpenCached(info);
    if (!bundle) {
        const auto progress = state->download = std::make_shared<Marrowvale::HttpProgress>();
        state->cancellation = {};
        try {
            const HttpResponse response = co_await Platform::Cancellable(
                DownloadIntoCache(info, download.url, progress), state->cancellation.Token());
            download.responseCode = response.status;
            if (response.end != HttpResponse::End::Success) download.error = response.error;
        } catch (const Platform::OperationCancelled&) {
            download.error = "Request aborted";
        } catch (const Platform::DataError& error) {
            download.error = error.what();
            state->mismatchesManifest = true;
        } catch (const std::exception& error) {
            download.error = error.what();
        }
        download.bytes = static_cast<uint64_t>(progress->received);
        download.progress = static_cast<float>(download.bytes) / static_cast<float>(info.Size);
        state->download = nullptr;
        if (download.error.empty()) bundle = co_await OpenCached(info);
        if (download.error.empty() && !bundle) {
            Marrowvale::ReportError("[TryLoadAssetBundleFromUrl] Load bundle " + download.url + " error.");
            download.error = "The downloaded bundle cannot be opened";
        }
    }
    download.duration = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - begin);
    download.isBackground = state->waiting.empty();
    if (bundle) {
        AssetBundleDownloaded(download);
    } else {
        Logger::LogError("Error on downloading remote bundle: {Url}, {Error}", download.url, download.error);
        AssetBundleDownloadError(download);
    }
    co_return bundle;
}

Platform::Task<bool> AssetBundleLibrary::HasNewer(Info& info) {
    HttpRequest request(AssetBundleCollection::GetAssetBundleUrl(environment, AssetBundleCollection::DefaultFilename));
    request.patience = ManifestPatience;
    const HttpResponse response = co_await Marrowvale::Fetch(engine, request);
    if (response.end != HttpResponse::End::Success) co_return false;
    const auto published = AssetBundleCollection::ParseAssetBundleCollection(response.body);
    for (const Info& newer : published.assetBundlesInfo) {
        const int index = collection->IndexOf(newer.Name);
        if (index < 0 || newer.IncludedInBuild) continue;
        Info& known = collection->assetBundlesInfo[static_cast<size_t>(index)];
        if (!known.IncludedInBuild) known = newer;
    }
    const Info former = std::exchange(info, collection->assetBundlesInfo[IndexOf(info.Name)]);
    co_return info.HashString != former.HashString;
}

void AssetBundleLibrary::LoadCachedBundles(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        if (!WillNeedDownload(name).needsDownload) LoadAssetBundle(name, {});
    }
}

void AssetBundleLibrary::CancelAssetBundleLoad(std::string_view name) {
    if (!collection) return;
    const auto state = states[IndexOf(name)];
    if (state->download) state->cancellation.Cancel();
}

void AssetBundleLibrary::CancelAssetBundleLoadForCarrierInternetReachability(std::string_view name) {
    if (engine.application.network == Platform::NetworkKind::MobileData) CancelAssetBundleLoad(name);
}

void AssetBundleLibrary::CancelAllAssetBundleLoads() {
    // Iterate over a copy, because cancelling runs callbacks that may change the list.
    for (const auto& state : std::vector(states)) {
        if (state->download) state->cancellation.Cancel();
    }
}

AssetBundleLibrary::Need AssetBundleLibrary::WillNeedDownload(std::string_view name) const {
    const Info& info = collection->assetBundlesInfo[IndexOf(name)];
    return {!info.IncludedInBuild && !cache->IsVersionCached(info), info.Size};
}

AssetBundleLibrary::Stats AssetBundleLibrary::GetDownloadStats(std::string_view name) const {
    const size_t index = IndexOf(name);
    const uint64_t size = collection->assetBundlesInfo[index].Size;
    if (states[index]->wrapper) return {false, size, size};
    if (const auto& download = states[index]->download) return {true, static_cast<uint64_t>(download->received), size};
    return {false, 0, 0};
}

void AssetBundleLibrary::SetAllowDownloads(bool allow) {
    allowDownloads = allow;
    if (!allow) CancelAllAssetBundleLoads();
}

bool AssetBundleLibrary::CanBackgroundDownload() const {
    return allowDownloads && engine.application.network == Platform::NetworkKind::LocalArea;
}

void AssetBundleLibrary::DownloadInBackground(std::vector<std::string> names) {
    const bool wasDone = backgroundDownloads.empty();
    backgroundDownloads = std::move(names);
    if (wasDone && loadedEssentials) routines.StartCoroutine(RunBackgroundDownloads());
}

Platform::Task<> AssetBundleLibrary::RunBackgroundDownloads() {
    while (!backgroundDownloads.empty()) {
        const auto next = std::ranges::find_if(backgroundDownloads,
                                               [&](const auto& name) { return WillNeedDownload(name).needsDownload; });
        if (next == backgroundDownloads.end()) backgroundDownloads.clear();
        if (backgroundDownloads.empty()) break;
        const size_t index = IndexOf(*next);
        if (!CanBackgroundDownload() || states[index]->isLoading) {
            co_await engine.Seconds(1.0);
            continue;
        }
        const std::string name = *next;
        routines.StartCoroutine(Load(collection->assetBundlesInfo[index], states[index]));
        while (states[index]->isLoading) {
            if (!CanBackgroundDownload() && states[index]->waiting.empty()) CancelAssetBundleLoad(name);
            co_await engine.NextFrame();
        }
        co_await engine.Seconds(WillNeedDownload(name).needsDownload ? 30.0 : 10.0);
    }
}

}  // namespace Gameplay
