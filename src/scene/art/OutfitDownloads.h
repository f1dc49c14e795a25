#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Downloads outfits that don't ship with the game, as soon as a player in such an outfit must be shown. Each outfit's
// model is in a bundle of its own, and the pictures of all outfits are in another one. Each engine has one instance.
class OutfitDownloads : public Platform::Tracked {
public:
    using Bundles = Gameplay::AssetBundleLibrary;

    explicit OutfitDownloads(Platform::Engine& engine) : engine(engine) {}

    // Sets the library that loads the bundles. The library must outlive all screens. Before this is called, no outfit
    // can be loaded.
    void UseBundles(Bundles& newBundles) { bundles = &newBundles; }

    // Returns the name of the bundle with the outfit's model, or an empty string if the outfit is unknown.
    std::string ModelBundle(const std::string& skinId) const;
    std::string PicturesBundle() const;

    // Loads a bundle, and calls back once it is loaded, even if that takes several attempts. If the bundle is already
    // loaded, calls back at once.
    void Load(const std::string& bundle, std::function<void()> onLoaded = {});

    Bundles::Need WillNeedDownload(const std::string& bundle) const;
    Bundles::Stats GetDownloadStats(const std::string& bundle) const;
    // Returns true if the latest attempt to load the bundle has failed.
    bool HasFailed(const std::string& bundle) const;
    // Retries all bundles that couldn't be loaded. Call this when the network connection might be back.
    void TryAgain();
    // Cancels the bundle's download if the device uses mobile data, which can be expensive. Call this when no player is
    // waiting for the bundle any more.
    void CancelOnMobileData(const std::string& bundle);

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
