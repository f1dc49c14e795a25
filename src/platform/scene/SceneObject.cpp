#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "platform/loop/Engine.h"
#include "platform/scene/Scene.h"

namespace Platform {

SceneObject::SceneObject(Scene& scene, std::string name) : name(std::move(name)), scene(&scene) {}

SceneObject::~SceneObject() { End(); }

Engine& SceneObject::GetEngine() const { return scene->engine; }

SceneObject& SceneObject::CreateChild(std::string childName) {
    auto child = std::make_unique<SceneObject>(*scene, std::move(childName));
    child->parent = this;
    child->ending = ending;
    return *children.emplace_back(std::move(child));
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = parent ? parent->children : scene->roots;
    const auto at = std::ranges::find_if(siblings, [this](const auto& other) { return other.get() == this; });
    auto self = std::move(*at);
    siblings.erase(at);
    parent = nullptr;
    return self;
}

void SceneObject::Enter(Scene& newScene) {
    scene = &newScene;
    for (const auto& child : children) child->Enter(newScene);
}

void SceneObject::SetParent(SceneObject& newParent, bool keepWorldPlace) {
    for (const SceneObject* object = &newParent; object; object = object->parent) {
        if (object == this)
            throw std::logic_error("'" + name + "' cannot become a child of itself or of its descendants");
    }
    const Vector3 position = transform.Position();
    const Quaternion rotation = transform.Rotation();
    auto self = Detach();
    parent = &newParent;
    Enter(*newParent.scene);
    newParent.children.push_back(std::move(self));
    TellPlaced();
    if (keepWorldPlace) {
        transform.SetPosition(position);
        transform.SetRotation(rotation);
    }
    if (parent->ending) return End();
    UpdateRunning();
}

void SceneObject::MoveTo(Scene& newScene) {
    auto self = Detach();
    Enter(newScene);
    newScene.roots.push_back(std::move(self));
    TellPlaced();
    UpdateRunning();
}

void SceneObject::SetSiblingIndex(size_t index) {
    auto& siblings = parent ? parent->children : scene->roots;
    const auto at = std::ranges::find_if(siblings, [this](const auto& other) { return other.get() == this; });
    auto self = std::move(*at);
    siblings.erase(at);
    siblings.insert(siblings.begin() + std::min(index, siblings.size()), std::move(self));
    TellPlaced();
}

void SceneObject::TellPlaced() {
    for (size_t i = 0; i < behaviours.size(); ++i) {
        GetEngine().Guard([&] { behaviours[i]->OnPlaced(); });
    }
}

void SceneObject::SetActive(bool value) {
    if (active == value) return;
    active = value;
    UpdateRunning();
}

bool SceneObject::IsActiveInHierarchy() const {
    for (const SceneObject* object = this; object; object = object->parent) {
        if (!object->active) return false;
    }
    return true;
}

// Iterates by index instead of using iterators, because callbacks can add behaviours and children.
void SceneObject::ForEachBehaviour(const std::function<void(Behaviour&)>& callback) {
    for (size_t i = 0; i < behaviours.size(); ++i) callback(*behaviours[i]);
    for (size_t i = 0; i < children.size(); ++i) children[i]->ForEachBehaviour(callback);
}

void SceneObject::UpdateRunning() {
    ForEachBehaviour([](Behaviour& behaviour) { behaviour.UpdateRunning(); });
}

void SceneObject::Attach(std::unique_ptr<Behaviour> behaviour, Behaviour::Phases phases) {
    behaviour->object = this;
    behaviour->phases = phases;
    Behaviour& added = *behaviours.emplace_back(std::move(behaviour));
    // A behaviour added to an object that is being destroyed is destroyed with it, and none of its callbacks run.
    added.destroyed = ending;
    if (ending) return;
    GetEngine().Guard([&] { added.OnPlaced(); });
    added.UpdateRunning();
}

void SceneObject::Destroy() { GetEngine().scenes.pendingObjects.push_back(this); }

void SceneObject::Destroy(Behaviour& behaviour) {
    behaviour.GetEngine().scenes.pendingBehaviours.push_back(&behaviour);
}

void SceneObject::DestroyNow() {
    if (ending) return;  // the object is already being destroyed
    End();
    Detach().reset();
}

void SceneObject::End() {
    if (ending) return;
    ending = true;
    for (size_t i = 0; i < behaviours.size(); ++i) behaviours[i]->End();
    for (size_t i = 0; i < children.size(); ++i) children[i]->End();
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (const auto& child : children) {
        if (child->name == first) {
            if (slash == std::string_view::npos) return child.get();
            if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
        }
    }
    for (const auto& child : children) {
        if (SceneObject* found = child->Find(path)) return found;
    }
    return nullptr;
}

}  // namespace Platform
