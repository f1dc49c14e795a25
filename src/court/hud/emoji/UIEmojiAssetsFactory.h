#pragma once

#include "court/hud/emoji/UIEmojiAssetsCollection.h"
#include "stage/ui/drawing/Sprite.h"

namespace Platform {
class Engine;
}

// Loads the pictures of emoji. Get the shared instance with ServiceOf<UIEmojiAssetsFactory>(engine) instead of creating
// one.
class UIEmojiAssetsFactory {
public:
    // `engine` must have a Stage.
    explicit UIEmojiAssetsFactory(Platform::Engine& engine);

    const UIEmojiAssetsCollection& Collection() const { return collection; }
    const std::vector<UIEmojiData>& GetAllEmojiData() const { return collection.GetAllEmojiData(); }
    // Returns null if the emoji is unknown.
    std::shared_ptr<const Platform::Sprite> GetEmojiSprite(const std::string& emojiId) const;

private:
    Platform::Engine& engine;
    const UIEmojiAssetsCollection collection;
};
