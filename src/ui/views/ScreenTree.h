#pragma once

#include <string>

#include "platform/math/Vector2.h"

namespace Platform {
class Engine;
class RectTransform;
}  // namespace Platform

namespace Marrowvale::UI {

// Returns all texts that the player can read now, for scripts and tests. Views are listed from the lowest to the
// topmost, each with its texts. Texts of buttons are in square brackets.
std::string DescribeScreens(Platform::Engine& engine);

// Returns the topmost visible element with this name in its template, or with this text. Returns null if there is none.
const Platform::RectTransform* FindOnScreens(Platform::Engine& engine, const std::string& element);

// Returns the centre of the element on the screen, in pixels. This is where a script taps the element.
Platform::Vector2 MiddleOf(const Platform::RectTransform& element);

}  // namespace Marrowvale::UI
