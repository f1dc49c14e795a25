#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Gets the outfits that do not ship with the game, once somebody is to be seen in one: the model of an outfit is a
// bundle, the pictures of all of them are another one. A service of the engine.
class OutfitDownloads : public Platform::Tracked {
public:
    using Bundles = Gameplay::AssetBundleLibrary;

    explicit OutfitDownloads(Platform::Engine& engine) : engine(engine) {}

    // Told by whoever has them, before which there is nothing to be had. They must outlive all screens.
    void UseBundles(Bundles& newBundles) { bundles = &newBundles; }

    // Empty for an outfit that nobody knows.
    std::string ModelBundle(const std::string& skinId) const;
    std::string PicturesBundle() const;

    // Calls back once the bundle is there, however often that has to be tried; at once if it is there already.
    void Load(const std::string& bundle, std::function<void()> onLoaded = {});

    Bundles::Need WillNeedDownload(const std::string& bundle) const;
    Bundles::Stats GetDownloadStats(const std::string& bundle) const;
    // The last try has ended without it.
    bool HasFailed(const std::string& bundle) const;
    // All that has failed, since it is the connection that comes and goes.
    void TryAgain();
    // Where every byte costs something, nothing is downloaded that nobody waits for.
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
