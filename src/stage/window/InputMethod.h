#pragma once

#include "platform/math/Vector2.h"

namespace Platform::InputMethod {

// Sets the position on the screen where the player is typing, in pixels. The desktop then shows its input method there,
// with which players can enter Chinese characters, for example.
void ShowAt(Vector2 place);

}  // namespace Platform::InputMethod
