#pragma once

#include <span>
#include <string_view>

#include "platform/scene/SceneObject.h"

// Searches and settings over an object and all that is below it, inactive objects included.
namespace Utils {

// The one closest to the target and closer than the range, which is not the target itself.
Platform::SceneObject* FindNearestObject(std::span<Platform::SceneObject* const> objects,
                                         const Platform::SceneObject& target, float range);

// The first object below the parent whose name contains the text, or is the name: an object comes before
// those below it, and these before its next sibling.
Platform::SceneObject* FindSceneObjectNameIndex(const Platform::SceneObject& parent, std::string_view text);
Platform::SceneObject* FindSceneObjectNameEquals(const Platform::SceneObject& parent, std::string_view name);

void SetLayerRecursively(Platform::SceneObject& object, int layer);
void SetTagRecursively(Platform::SceneObject& object, const std::string& tag);
// The order in which cameras draw what is there.
void SetSpriteOrderinLayer(Platform::SceneObject& root, int order);

}  // namespace Utils
