#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bundles/AssetBundle.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

// Loads scenes by their names out of the bundles that are open: the file "<name>.scene" of the one that has it.
class SceneAssets {
public:
    // Hears how much of a scene is there, from 0 to 1.
    using Report = std::function<void(float)>;
    // Makes the objects of a scene from its file; told by whoever knows what they are made of. Without it a scene stays
    // empty, which serves a program that shows nothing.
    using Builder = std::function<Platform::Task<>(Platform::Scene& scene, const AssetBundle& bundle, std::string file,
                                                   Report report)>;
    using Bundle = std::shared_ptr<const AssetBundle>;

    explicit SceneAssets(Platform::Engine& engine) : engine(engine) {}

    Builder build;

    void AddBundle(const Bundle& bundle) {
        bundles.push_back(bundle);
        onOpened(bundle);
    }
    // Those that are open, and every one that comes, for whoever else reads from them.
    std::vector<Bundle> OpenBundles() const;
    Platform::Event<const Bundle&> onOpened;
    // Adds the scene to those that are loaded. Throws a DataError when no open bundle has it.
    Platform::Task<> LoadAdditive(std::string name, Report report = [](float) {});
    // At the end of the frame; nothing for a scene that is not loaded.
    void Unload(const std::string& name);

private:
    Platform::Engine& engine;
    std::vector<std::weak_ptr<const AssetBundle>> bundles;
};

}  // namespace Marrowvale
