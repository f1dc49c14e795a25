#include "platform/scene/Scene.h"

#include <algorithm>

#include "platform/loop/Engine.h"

namespace Platform {

Scene::~Scene() {
    while (!roots.empty()) roots.back()->DestroyNow();
}

SceneObject& Scene::Create(std::string objectName) {
    return *roots.emplace_back(std::make_unique<SceneObject>(*this, std::move(objectName)));
}

Scenes::Scenes(Engine& engine) : engine(engine), active(&Add("Persistent")) {}

void Scenes::Clear() {
    while (!scenes.empty()) scenes.pop_back();
}

Scene& Scenes::Add(std::string name, std::string assetPath) {
    return *scenes.emplace_back(std::make_unique<Scene>(engine, std::move(name), std::move(assetPath)));
}

void Scenes::Unload(Scene& scene) {
    if (&scene == &Persistent()) return;
    if (active == &scene) active = &Persistent();
    pendingScenes.push_back(&scene);
}

Scene* Scenes::Find(std::string_view name) const {
    for (const auto& scene : scenes) {
        if (scene->Name() == name && std::ranges::find(pendingScenes, scene.get()) == pendingScenes.end()) {
            return scene.get();
        }
    }
    return nullptr;
}

SceneObject* Scenes::FindWithTag(std::string_view tag) const {
    const auto search = [&](const auto& self, const SceneObject& object) -> SceneObject* {
        if (!object.IsActive()) return nullptr;
        if (object.tag == tag) return const_cast<SceneObject*>(&object);
        for (const auto& child : object.Children()) {
            if (SceneObject* found = self(self, *child)) return found;
        }
        return nullptr;
    };
    for (const auto& scene : scenes) {
        for (const auto& root : scene->Roots()) {
            if (SceneObject* found = search(search, *root)) return found;
        }
    }
    return nullptr;
}

void Scenes::DestroyPending() {
    // Repeat this until nothing is left, because callbacks of destroyed objects can destroy further objects. These must
    // be destroyed in the same frame, too.
    while (!pendingObjects.empty() || !pendingBehaviours.empty() || !pendingScenes.empty()) {
        for (const auto& behaviour : std::exchange(pendingBehaviours, {})) {
            if (!behaviour) continue;
            auto& siblings = behaviour->object->behaviours;
            const auto at = std::ranges::find(siblings, behaviour.Get(), &std::unique_ptr<Behaviour>::get);
            // Remove the behaviour from its object first, because its last callbacks might destroy that object.
            const auto removed = std::move(*at);
            siblings.erase(at);
            removed->End();
        }
        for (const auto& object : std::exchange(pendingObjects, {})) {
            if (object) object->DestroyNow();
        }
        for (Scene* ended : std::exchange(pendingScenes, {})) {
            const auto at = std::ranges::find(scenes, ended, &std::unique_ptr<Scene>::get);
            if (at == scenes.end()) continue;
            // Remove the scene from the list first, because the last callbacks of its objects might add scenes.
            const auto unloaded = std::move(*at);
            scenes.erase(at);
        }
    }
}

}  // namespace Platform
