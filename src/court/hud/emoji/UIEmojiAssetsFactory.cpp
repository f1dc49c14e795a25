/*
 * Reads the emoji collection once, at construction, and then finds a sprite in two steps: from
 * emoji id to data, and from sprite id to picture.
 */
#include "court/hud/emoji/UIEmojiAssetsFactory.h"

#include "stage/Stage.h"
#include "stage/ui/Ui.h"

UIEmojiAssetsFactory::UIEmojiAssetsFactory(Platform::Engine& engine)
    : engine(engine),
      collection(Platform::Stage::Of(engine)->assets.ReadData<UIEmojiAssetsCollection>("Emojis.json")) {}

std::shared_ptr<const Platform::Sprite> UIEmojiAssetsFactory::GetEmojiSprite(const std::string& emojiId) const {
    const UIEmojiData* emoji = collection.GetEmojiData(emojiId);
    // An unknown id gives a null sprite, so callers must check the result.
    return emoji ? Platform::Ui::Of(engine).sprites.Load(emoji->emojiSpriteId) : nullptr;
}
