#pragma once

#include "platform/math/Vector2.h"

namespace Platform::InputMethod {

// Tells the desktop where on the screen the player is typing, in pixels. The desktop then shows its input method there.
// With an input method, players can enter Chinese characters, for example.
void ShowAt(Vector2 place);

}  // namespace Platform::InputMethod
