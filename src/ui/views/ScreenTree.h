#pragma once

#include <string>

#include "platform/math/Vector2.h"

namespace Platform {
class Engine;
class RectTransform;
}  // namespace Platform

namespace Marrowvale::UI {

// Returns all texts that the player can currently read, for scripts and tests. The result lists the views from the
// bottommost to the topmost, each followed by its texts. Texts on buttons are in square brackets.
std::string DescribeScreens(Platform::Engine& engine);

// Returns the topmost visible element that has this text, or this name in its template. Returns null if there is none.
const Platform::RectTransform* FindOnScreens(Platform::Engine& engine, const std::string& element);

// Returns the position of the element's centre on the screen, in pixels. Scripts tap the element there.
Platform::Vector2 MiddleOf(const Platform::RectTransform& element);

}  // namespace Marrowvale::UI
