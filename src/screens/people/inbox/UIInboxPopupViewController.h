#pragma once

#include "model/shop/PackRewardInfo.h"
#include "modules/mailbox/Mail.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// One thing that a mail brings.
class UIRewardCellView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> number;

    // What the game does not know stays blank.
    void SetupRewardItem(const Metagame::PackRewardInfo& reward);
    void Show(std::shared_ptr<const Platform::Sprite> picture, int32_t quantity);

    FIELDS(icon, number)
};

// All that a mail brings, smaller where there is no room for so much.
class UIRewardScrollView final : public Platform::UiBehaviour {
public:
    const Platform::ViewTemplate* rewardCell = nullptr;

    void UpdateCells(const Mail& mail);
    void OnResized() override;

    FIELDS(rewardCell)
};

class UIInboxPopupView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Text> textTitle, textMessage, textButton;
    Platform::Ref<Platform::ScrollArea> messageArea;
    Platform::Ref<UIRewardScrollView> rewards;
    Platform::Ref<Platform::SceneObject> gifts;  // their place
    Platform::Ref<Platform::Button> continueButton, close;

    FIELDS_AFTER(CanvasView, transitionEnter, textTitle, textMessage, textButton, messageArea, rewards, gifts,
                 continueButton, close)
};

// What a message says. The callbacks come once the popup has gone.
struct InboxMessage {
    std::string title, message, button;
    const Mail* mail = nullptr;  // with its gifts, if it is one
    std::function<void()> onContinue = {}, onClose = {};
};

class UIInboxPopupViewController final : public UI::PopupViewController<UIInboxPopupView> {
public:
    UIInboxPopupViewController(UIInboxPopupView& view, InboxMessage message);
};

}  // namespace Marrowvale
