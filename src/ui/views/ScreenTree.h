#pragma once

#include <string>

#include "platform/math/Vector2.h"

namespace Platform {
class Engine;
class RectTransform;
}  // namespace Platform

namespace Marrowvale::UI {

// What the player can read now, for scripts and tests: the views from the lowest to the uppermost, each with its texts;
// those of buttons stand in [].
std::string DescribeScreens(Platform::Engine& engine);

// The uppermost element that is seen and has this name in its template, or this text. None when there is none.
const Platform::RectTransform* FindOnScreens(Platform::Engine& engine, const std::string& element);

// Where a finger touches it, in pixels.
Platform::Vector2 MiddleOf(const Platform::RectTransform& element);

}  // namespace Marrowvale::UI
