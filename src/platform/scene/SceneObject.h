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

// A named node in a scene's tree of objects. It owns its behaviours and its children.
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
    // Makes this object the last child of newParent. The object keeps its local position and rotation. If
    // keepWorldPlace is true, it keeps its position and rotation in the world instead.
    void SetParent(SceneObject& newParent, bool keepWorldPlace = false);
    // Moves this object to the top level of a scene. Objects in the persistent scene survive when another scene is
    // loaded.
    void MoveTo(Scene& newScene);
    void SetSiblingIndex(size_t index);
    void SetAsLastSibling() { SetSiblingIndex(SIZE_MAX); }

    void SetActive(bool value);
    bool IsActive() const { return active; }
    bool IsActiveInHierarchy() const;

    // Destroys the object at the end of the frame. Until then, its callbacks still run.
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

    // The next three functions return the first behaviour of type T, which can also be an interface. Get searches this
    // object, GetInParents also its ancestors, and GetInChildren also its descendants. They return null if there is
    // none, and skip behaviours whose OnCreated threw an exception.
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
    // Appends this object's own behaviours of type T to the list, but not those of its children.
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

    // Finds a descendant by its name, or by a path of names with slashes between them. Returns null if there is none.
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
    // Marks this object and its descendants as being destroyed, and calls the last callbacks of their behaviours.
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
