#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Transform.h"

namespace Platform {

class Scene;

// A named node in the tree of a scene. It owns its behaviours and its children.
class SceneObject final : public Tracked {
public:
    SceneObject(Scene& scene, std::string name);
    ~SceneObject() override;

    std::string name;
    std::string tag;
    int layer = 0;
    Transform transform{*this};

    Scene& GetScene() const { return *scene; }
    Engine& GetEngine() const;
    SceneObject* Parent() const { return parent; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children; }

    SceneObject& CreateChild(std::string name);
    // Makes this object the last child of another one. Keeps its local position and rotation, or those in the world if
    // keepWorldPlace is set.
    void SetParent(SceneObject& newParent, bool keepWorldPlace = false);
    // Becomes a root of a scene. Objects of the persistent scene survive scene loads.
    void MoveTo(Scene& newScene);
    void SetSiblingIndex(size_t index);
    void SetAsLastSibling() { SetSiblingIndex(SIZE_MAX); }

    void SetActive(bool value);
    bool IsActive() const { return active; }
    bool IsActiveInHierarchy() const;

    // Destroys the object at the end of the frame; until then, its callbacks still run.
    void Destroy();
    void DestroyNow();
    static void Destroy(Behaviour& behaviour);

    template <class T, class... Args>
    T& Add(Args&&... args) {
        auto behaviour = std::make_unique<T>(std::forward<Args>(args)...);
        T& added = *behaviour;
        Attach(std::move(behaviour), Behaviour::PhasesOf<T>());
        return added;
    }

    // Get returns the first behaviour of type T, which may be an interface, on this object; GetInParents also searches
    // its ancestors, GetInChildren its descendants. They return null if there is none, and skip behaviours whose
    // OnCreated threw.
    template <class T>
    T* Get() const {
        for (const auto& behaviour : behaviours) {
            if (auto* found = dynamic_cast<T*>(behaviour.get()); found && behaviour->IsThere()) return found;
        }
        return nullptr;
    }
    template <class T>
    T* GetInParents() const {
        for (const SceneObject* object = this; object; object = object->parent) {
            if (T* found = object->Get<T>()) return found;
        }
        return nullptr;
    }
    template <class T>
    T* GetInChildren(bool includeInactive = false) const {
        if (!includeInactive && !active) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const auto& child : children) {
            if (T* found = child->GetInChildren<T>(includeInactive)) return found;
        }
        return nullptr;
    }
    // Appends this object's behaviours of type T to the list, without those of its children.
    template <class T>
    void CollectOwn(std::vector<T*>& found) const {
        for (const auto& behaviour : behaviours) {
            if (auto* match = dynamic_cast<T*>(behaviour.get()); match && behaviour->IsThere()) found.push_back(match);
        }
    }
    template <class T>
    void CollectInChildren(std::vector<T*>& found, bool includeInactive = false) const {
        if (!includeInactive && !active) return;
        CollectOwn(found);
        for (const auto& child : children) child->CollectInChildren(found, includeInactive);
    }

    // Finds a descendant by its name, or by a path of names joined with slashes. Returns null if there is none.
    SceneObject* Find(std::string_view path) const;

private:
    friend class Behaviour;
    friend class Engine;
    friend class Scene;
    friend class Scenes;

    void Attach(std::unique_ptr<Behaviour> behaviour, Behaviour::Phases phases);
    std::unique_ptr<SceneObject> Detach();
    void Enter(Scene& newScene);
    void UpdateRunning();
    void TellPlaced();
    // Marks this object and its descendants as ending, and calls the last callbacks of their behaviours.
    void End();
    void ForEachBehaviour(const std::function<void(Behaviour&)>& callback);

    Scene* scene;
    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Behaviour>> behaviours;
    bool active = true;
    bool ending = false;
};

}  // namespace Platform
