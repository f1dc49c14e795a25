#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"

// An emoji. Players' devices send each other its id.
struct UIEmojiData {
    std::string emojiId;
    std::string emojiSpriteId;

    FIELDS(emojiId, emojiSpriteId)
};

// A phrase that players can send. Its id must contain "bubble", which tells it apart from an emoji.
struct SpeechBubbleDataAsset {
    std::string messageId;
    std::string messageLocalizationKey;

    FIELDS(messageId, messageLocalizationKey)
};

// All emoji and phrases that players can send during a match, in the order in which the panel shows them.
class UIEmojiAssetsCollection {
public:
    const std::vector<UIEmojiData>& GetAllEmojiData() const { return emojiData; }
    const std::vector<SpeechBubbleDataAsset>& GetAllSpeechBubbleData() const { return speechBubbleData; }
    // Both functions return the first entry with this id, or null for an unknown id, which the opponent's device may
    // send.
    const UIEmojiData* GetEmojiData(const std::string& emojiId) const;
    const SpeechBubbleDataAsset* GetSpeechBubbleData(const std::string& speechBubbleId) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("_emojiData", self.emojiData);
        visit("_speechBubbleData", self.speechBubbleData);
    }

private:
    std::vector<UIEmojiData> emojiData;
    std::vector<SpeechBubbleDataAsset> speechBubbleData;
};
