#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "ui/widgets/UIAnimatedButton.h"

// A button in the emoji panel that sends an emoji or a phrase. It does nothing while the chat is muted.
class UIEmojiPanelButton : public Platform::Behaviour {
public:
    using Callback = std::function<void(const std::string& id)>;

    Platform::Ref<UIAnimatedButton> button;

    virtual void SetIsEnabled(bool value);

    void OnCreated() override {
        click = button->onClick.Add([this] {
            if (isEnabled) callback(id);
        });
    }

    FIELDS(button)

protected:
    void SetupId(const std::string& newId, Callback newCallback) {
        id = newId;
        callback = std::move(newCallback);
    }

private:
    std::string id;
    Callback callback;
    bool isEnabled = true;
    Platform::Subscription click;
};

class UIEmojiButtonView final : public UIEmojiPanelButton {
public:
    Platform::Ref<Platform::Picture> emojiImage;

    void Setup(const std::string& emojiId, std::shared_ptr<const Platform::Sprite> sprite, Callback callback) {
        SetupId(emojiId, std::move(callback));
        emojiImage->SetSprite(std::move(sprite));
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        UIEmojiPanelButton::Describe(self, visit);
        visit("image", self.emojiImage);
    }
};

class UISpeechBubbleButtonView final : public UIEmojiPanelButton {
public:
    Platform::Ref<Platform::SceneObject> btBgOn, btBgOff;
    Platform::Ref<Platform::Text> message;

    void Setup(const std::string& messageId, const std::string& text, Callback callback) {
        SetupId(messageId, std::move(callback));
        message->SetText(text);
    }
    void SetIsEnabled(bool value) override {
        UIEmojiPanelButton::SetIsEnabled(value);
        btBgOn->SetActive(value);
        btBgOff->SetActive(!value);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        UIEmojiPanelButton::Describe(self, visit);
        visit("on", self.btBgOn);
        visit("off", self.btBgOff);
        visit("message", self.message);
    }
};

inline void UIEmojiPanelButton::SetIsEnabled(bool value) {
    isEnabled = value;
    button->soundType = value ? Audio::ButtonAudioType::Default : Audio::ButtonAudioType::Blocked;
}
