#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"

// An emoji that players can send. Only its id is sent over the network.
struct UIEmojiData {
    std::string emojiId;
    std::string emojiSpriteId;

    FIELDS(emojiId, emojiSpriteId)
};

// A phrase that players can send. Its id must contain "bubble", because this distinguishes phrases from emoji.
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
    // The next two functions return the first entry with this id. They return null if the id is unknown, because the
    // opponent's device might send any id.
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
