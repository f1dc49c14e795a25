#pragma once

#include "court/hud/emoji/UIEmojiAssetsCollection.h"
#include "court/hud/emoji/UIEmojiPanelButtons.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"

// The chat button and the panel that it opens. The panel has a page of emoji and a page of phrases. It closes when the
// player sends an emoji or a phrase.
class UIGameplayEmojiPanelView final : public Marrowvale::UI::CanvasView {
public:
    using Button = Platform::Ref<Platform::Button>;
    using Part = Platform::Ref<Platform::SceneObject>;

    Button chatButton, blockButton, emojiTab, messageTab;
    Part chatBlockedIcon, chatButtonClosed, chatButtonOpen;
    Platform::Ref<UIFxActionPlayer> chatButtonAnimation, panelAnimation;
    Part outside;  // catches touches outside the open panel
    Part panel, panelEmojiHolder, panelSpeechBubbleHolder, btOn, btOff, closeblack;
    Part emojiEnableBtn, emojiDisableBtn, speechEnableBtn, speechDisableBtn;
    Platform::Ref<Platform::RectTransform> pnEmoji, pnSpeech, chatPanel;
    const Platform::ViewTemplate *emojiPrefab = nullptr, *speechBubblePrefab = nullptr;
    float animationSpeed = 10.0f;
    Platform::Vector2 endMatchMove;  // how far the chat button moves after the match

    struct Content {
        struct Emoji {
            std::string id;
            std::shared_ptr<const Platform::Sprite> sprite;
        };
        struct Message {
            std::string id, text;
        };
        std::vector<Emoji> emojis;
        std::vector<Message> messages;
    };
    void SetContent(const Content& content, UIEmojiPanelButton::Callback say, bool isMuted,
                    std::function<void()> onMute);

    void DisplayEmojiPanelView() { chatButtonAnimation->Play(); }
    void HideEmojiPanelView();
    // Shows or hides only the button. An open panel stays open, because the player might be about to send something.
    void SetButtonShown(bool isShown) { chatButton->Object().SetActive(isShown); }
    void OnBackPressed();
    void UpdateEmojiButtonPosition();

    void OnCreated() override;
    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("chatButton", self.chatButton);
        visit("blockButton", self.blockButton);
        visit("emojiTab", self.emojiTab);
        visit("messageTab", self.messageTab);
        visit("chatBlockedIcon", self.chatBlockedIcon);
        visit("chatButtonClosed", self.chatButtonClosed);
        visit("chatButtonOpen", self.chatButtonOpen);
        visit("chatButtonAnimation", self.chatButtonAnimation);
        visit("panelAnimation", self.panelAnimation);
        visit("outside", self.outside);
        visit("panel", self.panel);
        visit("emojis", self.panelEmojiHolder);
        visit("messages", self.panelSpeechBubbleHolder);
        visit("btOn", self.btOn);
        visit("btOff", self.btOff);
        visit("cover", self.closeblack);
        visit("emojiOpen", self.emojiEnableBtn);
        visit("emojiClosed", self.emojiDisableBtn);
        visit("messageOpen", self.speechEnableBtn);
        visit("messageClosed", self.speechDisableBtn);
        visit("pnEmoji", self.pnEmoji);
        visit("pnSpeech", self.pnSpeech);
        visit("chatPanel", self.chatPanel);
        visit("emojiButton", self.emojiPrefab);
        visit("messageButton", self.speechBubblePrefab);
        visit("animationSpeed", self.animationSpeed);
        visit("endMatchMove", self.endMatchMove);
    }

private:
    void SetupMute(bool muted);
    void OnChatButtonClick();
    void EnablePanel();
    void DisablePanel();
    void SetButtonOpen(bool open);
    void SelectPage(bool emojis);
    void CloseOnTouchOutside();
    void Slide();
    float PageDistance() const;
    void PlacePages(float emojiX, float speechX);
    bool UIClick(Platform::Vector2 point) const;

    std::vector<Platform::Ref<UIEmojiPanelButton>> buttons;
    std::vector<Platform::Subscription> clicks;
    std::function<void()> muteCallback;
    bool panelIsActive = false;  // whether the panel is completely open
    float touchTime = 0.0f;      // how long fingers have touched the screen outside the panel, in seconds
    bool chatBlocked = false;
    bool isEmojiSelected = true;
    bool isSliding = false;
};
