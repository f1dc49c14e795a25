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

// The one owner of asset bundles: loads the essential ones at the start, and any other when it is asked for, out of the
// package or by a download that is kept on the disk. A bundle once loaded stays loaded.
class AssetBundleLibrary {
public:
    using Completed = std::function<void(AssetBundleWrapper*)>;

    using Download = BundleDownload;

    AssetBundleLibrary(Platform::Engine& engine, Marrowvale::EnvironmentData environment);
    AssetBundleLibrary(const AssetBundleLibrary&) = delete;
    ~AssetBundleLibrary() { routines.Destroy(); }

    // Reads the manifest and the bundles without which nothing works; the completion runs once all of them are there.
    // If one is missing or damaged, EssentialFailed tells its name instead, and the whole may be tried again. It also
    // tells when no manifest can be read, which goes on being tried.
    Marrowvale::UI::LoadProgressPointer LoadEssentials(std::function<void()> completion);
    bool LoadedEssentials() const { return loadedEssentials; }
    Platform::Event<const std::string&> EssentialFailed;

    // The essential bundles; nothing before they are loaded. Views, items and live operations share one.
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

    // What follows needs the manifest. A name that it does not have is a std::out_of_range, "Invalid bundle name: ...".
    AssetBundleWrapper* GetLoadedAssetBundleWrapper(std::string_view name) const;
    // Calls back at once for a loaded bundle. All who ask during one load are called in their order, with nothing when
    // it failed; a later call begins anew, where a download was cut off.
    void LoadAssetBundle(std::string_view name, Completed completed);
    // Those that need no download.
    void LoadCachedBundles(const std::vector<std::string>& names);
    // Only a download can be cancelled. Who waits for it gets nothing.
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

    // Whether bundles may be downloaded that nobody waits for; no also cancels every download.
    bool AllowDownloads() const { return allowDownloads; }
    void SetAllowDownloads(bool allow);
    // They are downloaded one after another while that is allowed and the network costs nothing.
    void DownloadInBackground(std::vector<std::string> names);

private:
    // Loads keep the state that they are about.
    struct State {
        std::unique_ptr<AssetBundleWrapper> wrapper;
        bool isLoading = false;
        std::shared_ptr<Marrowvale::HttpProgress> download;  // while one runs
        Platform::CancellationSource cancellation;
        bool isOtherwise = false;  // what the last download brought is not what the manifest says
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
    // Alone among all who share the cache. Throws a DataError when what came is not what the manifest says.
    Platform::Task<Marrowvale::HttpResponse> DownloadIntoCache(Info info, std::string url,
                                                               std::shared_ptr<Marrowvale::HttpProgress> progress);
    Platform::Task<BundlePointer> LoadFromUrl(Info info, std::shared_ptr<State> state);
    // Reads what was published since the start, and tells whether this bundle was.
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
    std::vector<std::shared_ptr<State>> states;  // by the manifest's positions
    std::shared_ptr<Marrowvale::UI::LoadProgressWrapper> essentialProgress;
    std::vector<std::function<void()>> essentialCompletions;
    std::string failedEssential;
    bool loadedEssentials = false;
    bool allowDownloads = false;
    std::vector<std::string> backgroundDownloads;
};

}  // namespace Gameplay
