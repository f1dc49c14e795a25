#pragma once

#include <string>

#include "platform/scene/SceneObject.h"

namespace Platform {

class ElementAttributes;

// The next two functions handle the template elements for objects in the world. ElementAttributes.cpp handles the
// elements on a canvas. See docs/object-templates.md.
bool IsObjectElement(const std::string& kind);
void ApplyObjectAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes);

}  // namespace Platform
