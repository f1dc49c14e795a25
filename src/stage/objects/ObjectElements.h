#pragma once

#include <string>

#include "platform/scene/SceneObject.h"

namespace Platform {

class ElementAttributes;

// Elements of templates that stand in the world instead of on a canvas; see docs/object-templates.md.
bool IsObjectElement(const std::string& kind);
void ApplyObjectAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes);

}  // namespace Platform
