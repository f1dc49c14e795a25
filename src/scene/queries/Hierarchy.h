#pragma once

#include <span>
#include <string_view>

#include "platform/scene/SceneObject.h"

// Functions that search or change scene objects. They also process inactive objects.
namespace Utils {

// Returns the object that is closest to the target, or null if no object is closer than `range`. Ignores the target
// itself.
Platform::SceneObject* FindNearestObject(std::span<Platform::SceneObject* const> objects,
                                         const Platform::SceneObject& target, float range);

// The next two functions search the descendants depth-first. The first function finds an object whose name contains the
// text, and the second one finds an object with exactly this name.
Platform::SceneObject* FindSceneObjectNameIndex(const Platform::SceneObject& parent, std::string_view text);
Platform::SceneObject* FindSceneObjectNameEquals(const Platform::SceneObject& parent, std::string_view name);

void SetLayerRecursively(Platform::SceneObject& object, int layer);
void SetTagRecursively(Platform::SceneObject& object, const std::string& tag);
// Sets the drawing order of all renderers on this object and its descendants.
void SetSpriteOrderinLayer(Platform::SceneObject& root, int order);

}  // namespace Utils
