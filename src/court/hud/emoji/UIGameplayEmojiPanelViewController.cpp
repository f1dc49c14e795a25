#include "court/hud/emoji/UIGameplayEmojiPanelViewController.h"

#include "ui/views/Framework.h"

void UIGameplayEmojiPanelViewController::Setup(UIEmojiPanelButton::Callback say, std::function<void()> onMute,
                                               bool isMuted) {
    UIGameplayEmojiPanelView::Content content;
    for (const UIEmojiData& emoji : emojis.GetAllEmojiData())
        content.emojis.push_back({emoji.emojiId, emojis.GetEmojiSprite(emoji.emojiId)});
    const auto& localize = Marrowvale::UI::Framework::Of(GetEngine()).localize;
    for (const SpeechBubbleDataAsset& message : emojis.Collection().GetAllSpeechBubbleData())
        content.messages.push_back({message.messageId, localize(message.messageLocalizationKey)});
    TView().SetContent(content, std::move(say), isMuted, std::move(onMute));
}
