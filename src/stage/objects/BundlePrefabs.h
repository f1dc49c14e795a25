#pragma once

#include "core/bundles/AssetBundleWrapper.h"
#include "platform/loop/Engine.h"
#include "stage/objects/ObjectTemplates.h"

namespace Gameplay {

template <>
struct AssetFormat<Platform::ViewTemplate> {
    static constexpr const char* Extension = ".object";
};

// The object template of a bundle; nothing, after a line in the log, when the bundle has none of that name.
inline const Platform::ViewTemplate* LoadPrefab(const AssetBundleWrapper& bundle, Platform::Engine& engine,
                                                const std::string& name) {
    if (bundle.ContainsAsset<Platform::ViewTemplate>(name)) return &Platform::ObjectTemplates::Of(engine).Get(name);
    Marrowvale::ReportError("Should contain the object " + name);
    return nullptr;
}

// A new object of it, as the behaviour at its root; nothing when it has no such behaviour.
template <class T>
T* Instantiate(const AssetBundleWrapper& bundle, Platform::Engine& engine, const std::string& name) {
    const Platform::ViewTemplate* prefab = LoadPrefab(bundle, engine, name);
    if (!prefab) return nullptr;
    Platform::SceneObject& made = prefab->Create(engine.scenes.Active());
    if (T* behaviour = made.template Get<T>()) return behaviour;
    made.DestroyNow();
    return nullptr;
}

}  // namespace Gameplay
