#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/bundles/AssetBundleCollection.h"
#include "core/bundles/AssetBundleWrapper.h"
#include "core/bundles/AsyncLoader.h"
#include "core/bundles/BundleCache.h"
#include "core/bundles/BundleDownload.h"
#include "core/net/HttpTransfer.h"
#include "platform/loop/Cancellation.h"
#include "platform/loop/CoroutineUtil.h"

namespace Gameplay {

// Loads all asset bundles: the essential ones at startup, the others on request. A bundle comes from the game's
// package, or is downloaded and cached on disk. Once loaded, it stays loaded.
class AssetBundleLibrary {
public:
    using Completed = std::function<void(AssetBundleWrapper*)>;

    using Download = BundleDownload;

    AssetBundleLibrary(Platform::Engine& engine, Marrowvale::EnvironmentData environment);
    AssetBundleLibrary(const AssetBundleLibrary&) = delete;
    ~AssetBundleLibrary() { routines.Destroy(); }

    // Sets the server for all later downloads.
    void UseServer(const Marrowvale::EnvironmentData& current) { environment = current; }

    // Loads the manifest and the essential bundles, and then calls the completion. If a bundle is missing or damaged,
    // raises EssentialFailed with the bundle's name, and drops the completion. To try again, call this function again.
    // If the manifest can't be read, also raises EssentialFailed, but tries again automatically.
    Marrowvale::UI::LoadProgressPointer LoadEssentials(std::function<void()> completion);
    bool LoadedEssentials() const { return loadedEssentials; }
    Platform::Event<const std::string&> EssentialFailed;

    // The next functions return the essential bundles, or null until they are loaded. The assets for views, items and
    // live operations share one bundle.
    AssetBundleWrapper* BundleSharedAssets() const { return GetLoadedAssetBundleWrapper("sharedassetbundle"); }
    AssetBundleWrapper* BundleViewPrefabs() const { return GetLoadedAssetBundleWrapper("viewsassetbundle"); }
    AssetBundleWrapper* BundleItemAssets() const { return BundleViewPrefabs(); }
    AssetBundleWrapper* BundleLiveOpsAssets() const { return BundleViewPrefabs(); }
    AssetBundleWrapper* BundleAudioAssets() const { return GetLoadedAssetBundleWrapper("audioassetbundle"); }
    AssetBundleWrapper* BundleTennisCourtPrefabs() const {
        return GetLoadedAssetBundleWrapper("tenniscourtsassetbundle");
    }
    AssetBundleWrapper* BundleGameplayPrefabs() const { return GetLoadedAssetBundleWrapper("gameplayassetbundle"); }
    AssetBundleWrapper* BundleGameplayParameters() const {
        return GetLoadedAssetBundleWrapper("gameplayparametersassetbundle");
    }
    AssetBundleWrapper* BundleEmojiAssets() const { return GetLoadedAssetBundleWrapper("emojiassetbundle"); }
    AssetBundleWrapper* BundleArenaSharedAssets() const {
        return GetLoadedAssetBundleWrapper("arenasharedassetbundle");
    }
    AssetBundleWrapper* BundleSkinAssets() const { return GetLoadedAssetBundleWrapper("cosmeticsassetbundle"); }

    // Returns null if the bundle isn't loaded. Like most of the functions below, throws a std::out_of_range if the
    // manifest doesn't contain the name.
    AssetBundleWrapper* GetLoadedAssetBundleWrapper(std::string_view name) const;
    // Loads a bundle, and then calls `completed` with it, or with null if loading has failed. If the bundle is already
    // loaded, calls `completed` immediately. After a failure, the next call tries again and resumes an interrupted
    // download.
    void LoadAssetBundle(std::string_view name, Completed completed);
    // Loads the given bundles, but skips those that aren't on this device yet.
    void LoadCachedBundles(const std::vector<std::string>& names);
    // Cancels the download of a bundle, and calls the waiting callbacks with null. Loading from the package or the
    // cache can't be cancelled.
    void CancelAssetBundleLoad(std::string_view name);
    void CancelAssetBundleLoadForCarrierInternetReachability(std::string_view name);
    void CancelAllAssetBundleLoads();

    struct Need {
        bool needsDownload;
        uint64_t size;
    };
    Need WillNeedDownload(std::string_view name) const;
    struct Stats {
        bool isInProgress;
        uint64_t bytesDone, bytesTotal;
    };
    Stats GetDownloadStats(std::string_view name) const;

    Platform::Event<const Download&> AssetBundleDownloaded;
    Platform::Event<const Download&> AssetBundleDownloadError;

    // Whether bundles can be downloaded in the background. Setting this to false also cancels all running downloads.
    bool AllowDownloads() const { return allowDownloads; }
    void SetAllowDownloads(bool allow);
    // Replaces the list of bundles to download in the background. They are downloaded one at a time, while
    // AllowDownloads() is true and the device isn't on mobile data.
    void DownloadInBackground(std::vector<std::string> names);

private:
    // The state of one bundle. The library and the coroutine that loads the bundle share this object, because the
    // library might discard it before loading is done.
    struct State {
        std::unique_ptr<AssetBundleWrapper> wrapper;
        bool isLoading = false;
        std::shared_ptr<Marrowvale::HttpProgress> download;  // set while a download is running
        Platform::CancellationSource cancellation;
        bool mismatchesManifest = false;  // the last download didn't match the manifest's digest
        std::vector<Completed> waiting;
    };
    using Info = AssetBundleCollection::AssetBundleInfo;
    using BundlePointer = std::shared_ptr<Marrowvale::AssetBundle>;

    Platform::Task<> ReadManifest();
    Platform::Task<AssetBundleCollection> FetchManifest();
    Marrowvale::UI::LoadProgressPointer LoadEssentialBundles();
    void FinishEssentials();

    size_t IndexOf(std::string_view name) const;
    Platform::Task<> Load(Info info, std::shared_ptr<State> state);
    Platform::Task<BundlePointer> LoadFromPackage(Info info);
    Platform::Task<BundlePointer> OpenCached(Info info);
    // Downloads a bundle into the cache. The bundle is locked meanwhile, so that only one process downloads it at a
    // time. Throws a DataError if the downloaded file doesn't match the manifest.
    Platform::Task<Marrowvale::HttpResponse> DownloadIntoCache(Info info, std::string url,
                                                               std::shared_ptr<Marrowvale::HttpProgress> progress);
    Platform::Task<BundlePointer> LoadFromUrl(Info info, std::shared_ptr<State> state);
    // Downloads the manifest again, and returns true if the back-end has a newer version of the bundle. Also updates
    // `info` and the library's own data.
    Platform::Task<bool> HasNewer(Info& info);
    void Complete(State& state);
    bool CanBackgroundDownload() const;
    Platform::Task<> RunBackgroundDownloads();

    Platform::Engine& engine;
    Marrowvale::EnvironmentData environment;
    Platform::CoroutineUtil routines;
    Marrowvale::UI::AsyncLoader asyncLoader;
    std::shared_ptr<BundleCache> cache;

    int tryRemoteCount = 3;
    std::optional<AssetBundleCollection> collection;
    std::vector<std::shared_ptr<State>> states;  // in the same order as in the manifest
    std::shared_ptr<Marrowvale::UI::LoadProgressWrapper> essentialProgress;
    std::vector<std::function<void()>> essentialCompletions;
    std::string failedEssential;
    bool loadedEssentials = false;
    bool allowDownloads = false;
    std::vector<std::string> backgroundDownloads;
};

}  // namespace Gameplay
