#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bundles/AssetBundle.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

// Loads scenes by name. A scene is a file "<name>.scene" in one of the open bundles.
class SceneAssets {
public:
    // Receives a scene's loading progress, from 0 to 1.
    using Report = std::function<void(float)>;
    // Creates a scene's objects from its file. Programs that display nothing don't need a builder; their scenes stay
    // empty.
    using Builder = std::function<Platform::Task<>(Platform::Scene& scene, const AssetBundle& bundle, std::string file,
                                                   Report report)>;
    using Bundle = std::shared_ptr<const AssetBundle>;

    explicit SceneAssets(Platform::Engine& engine) : engine(engine) {}

    Builder build;

    void AddBundle(const Bundle& bundle) {
        bundles.push_back(bundle);
        onOpened(bundle);
    }
    // Returns all bundles that are open now. The event below reports each bundle that is opened later.
    std::vector<Bundle> OpenBundles() const;
    Platform::Event<const Bundle&> onOpened;
    // Loads a scene in addition to the loaded ones. Throws a DataError if no open bundle contains it.
    Platform::Task<> LoadAdditive(std::string name, Report report = [](float) {});
    // Unloads the scene at the end of the frame. Does nothing if it isn't loaded.
    void Unload(const std::string& name);

private:
    Platform::Engine& engine;
    std::vector<std::weak_ptr<const AssetBundle>> bundles;
};

}  // namespace Marrowvale
