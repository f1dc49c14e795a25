#pragma once

#include "platform/math/Vector2.h"

namespace Platform::InputMethod {

// Sets where on the screen the player is typing, in pixels. The system's input method appears there, for example to
// enter Chinese characters.
void ShowAt(Vector2 place);

}  // namespace Platform::InputMethod
