#pragma once

#include "court/hud/emoji/UIEmojiAssetsCollection.h"
#include "stage/ui/drawing/Sprite.h"

namespace Platform {
class Engine;
}

// The pictures of emojis. A program has one: ServiceOf<UIEmojiAssetsFactory>(engine).
class UIEmojiAssetsFactory {
public:
    // Needs a Stage.
    explicit UIEmojiAssetsFactory(Platform::Engine& engine);

    const UIEmojiAssetsCollection& Collection() const { return collection; }
    const std::vector<UIEmojiData>& GetAllEmojiData() const { return collection.GetAllEmojiData(); }
    // None for an unknown emoji.
    std::shared_ptr<const Platform::Sprite> GetEmojiSprite(const std::string& emojiId) const;

private:
    Platform::Engine& engine;
    const UIEmojiAssetsCollection collection;
};
