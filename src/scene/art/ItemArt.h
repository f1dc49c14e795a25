#pragma once

#include <memory>
#include <string>

#include "core/util/Localization.h"
#include "platform/stage/ui/drawing/Sprite.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// Cards by their ids, as screens show them.
std::shared_ptr<const Platform::Sprite> PictureOfItem(Platform::Engine& engine, const std::string& itemId);
std::string NameOfItem(const std::string& itemId, const Localization& texts);

// A strength, by the name of its icon.
std::shared_ptr<const Platform::Sprite> PictureOfAttribute(Platform::Engine& engine, const std::string& iconName);

}  // namespace Marrowvale
