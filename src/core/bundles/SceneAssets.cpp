#include "core/bundles/SceneAssets.h"

#include "core/tasks/BackgroundWork.h"
#include "platform/data/DataError.h"

namespace Marrowvale {

std::vector<SceneAssets::Bundle> SceneAssets::OpenBundles() const {
    std::vector<Bundle> open;
    for (const auto& weak : bundles) {
        if (Bundle bundle = weak.lock()) open.push_back(std::move(bundle));
    }
    return open;
}

Platform::Task<> SceneAssets::LoadAdditive(std::string name, Report report) {
    const std::string file = name + ".scene";
    std::erase_if(bundles, [](const auto& bundle) { return bundle.expired(); });
    Bundle source;
    for (const Bundle& bundle : OpenBundles()) {
        if (bundle->Contains(file)) source = bundle;
    }
    if (!source) throw Platform::DataError("no loaded bundle has the scene " + name);
    auto reading = BackgroundWork::Run(engine, [source, file] { return source->Read(file); });
    const auto text = co_await reading;
    Platform::Scene& scene = engine.scenes.Add(name, source->Name() + "/" + file);
    report(0.1f);
    if (!build) co_return;
    try {
        co_await build(scene, *source, text.value(), report);
    } catch (...) {
        engine.scenes.Unload(scene);
        throw;
    }
}

void SceneAssets::Unload(const std::string& name) {
    if (Platform::Scene* scene = engine.scenes.Find(name)) engine.scenes.Unload(*scene);
}

}  // namespace Marrowvale
