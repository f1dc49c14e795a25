#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"

// An emoji by the id that travels between the players.
struct UIEmojiData {
    std::string emojiId;
    std::string emojiSpriteId;

    FIELDS(emojiId, emojiSpriteId)
};

// The same for a short message. Its id has a "bubble" in it.
struct SpeechBubbleDataAsset {
    std::string messageId;
    std::string messageLocalizationKey;

    FIELDS(messageId, messageLocalizationKey)
};

// All that players can say in a match, in the order in which it is offered.
class UIEmojiAssetsCollection {
public:
    const std::vector<UIEmojiData>& GetAllEmojiData() const { return emojiData; }
    const std::vector<SpeechBubbleDataAsset>& GetAllSpeechBubbleData() const { return speechBubbleData; }
    // The first of this id. Nothing for an unknown one: it comes from the other player.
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
