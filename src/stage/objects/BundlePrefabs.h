#pragma once

#include "core/bundles/AssetBundleWrapper.h"
#include "platform/loop/Engine.h"
#include "stage/objects/ObjectTemplates.h"

namespace Gameplay {

template <>
struct AssetFormat<Platform::ViewTemplate> {
    static constexpr const char* Extension = ".object";
};

// Returns the bundle's object template with this name. If there is none, reports an error and returns null.
inline const Platform::ViewTemplate* LoadPrefab(const AssetBundleWrapper& bundle, Platform::Engine& engine,
                                                const std::string& name) {
    if (bundle.ContainsAsset<Platform::ViewTemplate>(name)) return &Platform::ObjectTemplates::Of(engine).Get(name);
    Marrowvale::ReportError("Should contain the object " + name);
    return nullptr;
}

// Creates an object from a bundle's template, and returns the object's behaviour of type T. Returns null if there is no
// such template or behaviour.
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
