#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/SceneObject.h"

namespace Platform {

class Engine;

// Owns a tree of scene objects. The objects at its top level keep the order in which they were added.
class Scene {
public:
    Scene(Engine& engine, std::string name, std::string assetPath)
        : engine(engine), name(std::move(name)), assetPath(std::move(assetPath)) {}
    ~Scene();

    const std::string& Name() const { return name; }
    const std::string& AssetPath() const { return assetPath; }
    const std::vector<std::unique_ptr<SceneObject>>& Roots() const { return roots; }

    SceneObject& Create(std::string name);

private:
    friend class SceneObject;
    friend class Scenes;

    Engine& engine;
    std::string name;
    std::string assetPath;
    std::vector<std::unique_ptr<SceneObject>> roots;
};

// The loaded scenes. The first one is the persistent scene, which is never unloaded.
class Scenes {
public:
    explicit Scenes(Engine& engine);

    Scene& Persistent() const { return *scenes.front(); }
    // Returns the scene to which Create adds new objects.
    Scene& Active() const { return *active; }
    void SetActive(Scene& scene) { active = &scene; }

    Scene& Add(std::string name, std::string assetPath = {});
    // Destroys the scene and its objects at the end of the frame.
    void Unload(Scene& scene);
    Scene* Find(std::string_view name) const;
    const std::vector<std::unique_ptr<Scene>>& Loaded() const { return scenes; }

    SceneObject& Create(std::string name) { return active->Create(std::move(name)); }

    // Returns the first active object with this tag in all loaded scenes, or null.
    SceneObject* FindWithTag(std::string_view tag) const;

    // Returns the first behaviour of type T on an active object in all loaded scenes, or null.
    template <class T>
    T* FindFirst() const {
        for (const auto& scene : scenes) {
            for (const auto& root : scene->Roots()) {
                if (T* found = root->template GetInChildren<T>()) return found;
            }
        }
        return nullptr;
    }

private:
    friend class Engine;
    friend class SceneObject;

    void DestroyPending();
    void Clear();

    Engine& engine;
    std::vector<std::unique_ptr<Scene>> scenes;
    Scene* active;
    std::vector<Ref<SceneObject>> pendingObjects;
    std::vector<Ref<Behaviour>> pendingBehaviours;
    std::vector<Scene*> pendingScenes;
};

}  // namespace Platform
