/*
 * Looks up emoji and phrases by id with a linear search through each list.
 */
#include "court/hud/emoji/UIEmojiAssetsCollection.h"

#include <algorithm>

const UIEmojiData* UIEmojiAssetsCollection::GetEmojiData(const std::string& emojiId) const {
    const auto found = std::ranges::find(emojiData, emojiId, &UIEmojiData::emojiId);
    // The pointer leads into the vector, so it is valid only while the collection stays alive and
    // unchanged.
    return found == emojiData.end() ? nullptr : &*found;
}

const SpeechBubbleDataAsset* UIEmojiAssetsCollection::GetSpeechBubbleData(const std::string& speechBubbleId) const {
    const auto found = std::ranges::find(speechBubbleData, speechBubbleId, &SpeechBubbleDataAsset::messageId);
    return found == speechBubbleData.end() ? nullptr : &*found;
}
