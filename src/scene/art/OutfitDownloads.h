#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Downloads outfits that don't ship with the game, when a player is to be shown in one. The model of each outfit is a
// bundle, and the pictures of all outfits are another one. A service of the engine.
class OutfitDownloads : public Platform::Tracked {
public:
    using Bundles = Gameplay::AssetBundleLibrary;

    explicit OutfitDownloads(Platform::Engine& engine) : engine(engine) {}

    // Sets the library that loads the bundles. It must outlive all screens. Until it is set, no outfit can be loaded.
    void UseBundles(Bundles& newBundles) { bundles = &newBundles; }

    // Returns an empty string for an unknown outfit.
    std::string ModelBundle(const std::string& skinId) const;
    std::string PicturesBundle() const;

    // Loads a bundle and calls back once it is there, even if that takes several attempts. If the bundle is already
    // loaded, calls back at once.
    void Load(const std::string& bundle, std::function<void()> onLoaded = {});

    Bundles::Need WillNeedDownload(const std::string& bundle) const;
    Bundles::Stats GetDownloadStats(const std::string& bundle) const;
    // Returns true if the latest attempt to load the bundle has failed.
    bool HasFailed(const std::string& bundle) const;
    // Loads all failed bundles again. Call this when the connection may be back.
    void TryAgain();
    // Cancels a download that no player is waiting for, if the device uses mobile data, which may be expensive.
    void StopWaiting(const std::string& bundle);

private:
    struct State {
        bool hasFailed = false;
        bool isModelOnItsWay = false, isPostponed = false;
        std::vector<std::function<void()>> waiting;
    };

    Platform::Engine& engine;
    Bundles* bundles = nullptr;
    std::map<std::string, State> states;
};

}  // namespace Marrowvale
