/*
 * Searches and changes object trees with two recursive helpers that take the test or the change as
 * a function. FindBelow stops at the first match, while ChangeAll visits the whole tree. The
 * searches leave out the object they are given, but the changes include it.
 */
#include "scene/queries/Hierarchy.h"

#include "stage/rendering/Renderer.h"

using Platform::SceneObject;

namespace Utils {

namespace {

// Searches a child's whole subtree before the child's next sibling, so a deep match under the
// first child wins over the second child itself.
template <class Matches>
SceneObject* FindBelow(const SceneObject& parent, const Matches& matches) {
    for (const auto& child : parent.Children()) {
        if (matches(*child)) return child.get();
        if (SceneObject* found = FindBelow(*child, matches)) return found;
    }
    return nullptr;
}

template <class Change>
void ChangeAll(SceneObject& object, const Change& change) {
    change(object);
    for (const auto& child : object.Children()) ChangeAll(*child, change);
}

}  // namespace

// The range shrinks to the best distance so far. With range 10 and distances 8, 5 and 5, the first
// object at 5 is returned, since an equal distance is skipped. The list mustn't contain null.
SceneObject* FindNearestObject(std::span<SceneObject* const> objects, const SceneObject& target, float range) {
    SceneObject* nearest = nullptr;
    for (SceneObject* object : objects) {
        if (object == &target) continue;
        const float distance = Distance(object->transform.Position(), target.transform.Position());
        if (distance >= range) continue;
        nearest = object;
        range = distance;
    }
    return nearest;
}

// An empty text is found in every name, so it returns the first child, if there is one.
SceneObject* FindSceneObjectNameIndex(const SceneObject& parent, std::string_view text) {
    return FindBelow(parent, [&](const SceneObject& object) { return object.name.find(text) != std::string::npos; });
}

SceneObject* FindSceneObjectNameEquals(const SceneObject& parent, std::string_view name) {
    return FindBelow(parent, [&](const SceneObject& object) { return object.name == name; });
}

void SetLayerRecursively(SceneObject& object, int layer) {
    ChangeAll(object, [&](SceneObject& one) { one.layer = layer; });
}

void SetTagRecursively(SceneObject& object, const std::string& tag) {
    ChangeAll(object, [&](SceneObject& one) { one.tag = tag; });
}

void SetSpriteOrderinLayer(SceneObject& root, int order) {
    std::vector<Platform::Renderer*> renderers;
    root.CollectInChildren(renderers, true);
    for (Platform::Renderer* renderer : renderers) renderer->sortingOrder = order;
}

}  // namespace Utils
