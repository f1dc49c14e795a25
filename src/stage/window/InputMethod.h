#pragma once

#include "platform/math/Vector2.h"

namespace Platform::InputMethod {

// Where on the screen somebody types, in pixels: letters that he composes of several keys are shown there until they
// are a text.
void ShowAt(Vector2 place);

}  // namespace Platform::InputMethod
