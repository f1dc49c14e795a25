#pragma once

#include <memory>
#include <string>

#include "platform/loop/Event.h"
#include "platform/scene/Ref.h"
#include "stage/ui/drawing/Sprite.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// Loads the picture of an outfit, which might have to be downloaded first.
//
//   outfit.EventSpriteChanged.Add([&](const auto& sprite) { picture.SetSprite(sprite); });
//   outfit.LoadSprite();
class UISpriteContainer final : public Platform::Tracked {
public:
    using Picture = std::shared_ptr<const Platform::Sprite>;

    UISpriteContainer(Platform::Engine& engine, std::string skinId) : engine(engine), skinId(std::move(skinId)) {}

    // Loads the picture, and downloads it first if necessary.
    void LoadSprite();
    const Picture& Sprite() const { return sprite; }  // null until it is loaded
    Platform::Event<const Picture&> EventSpriteChanged;

private:
    void SpriteLoaded(const std::string& name);

    Platform::Engine& engine;
    const std::string skinId;
    Picture sprite;
};

}  // namespace Marrowvale
