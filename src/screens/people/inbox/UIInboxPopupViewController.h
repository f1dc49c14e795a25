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

// The picture and quantity of one gift in a mail.
class UIRewardCellView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> number;

    // Shows the reward's picture and quantity. Leaves the cell empty if the game doesn't know the reward.
    void SetupRewardItem(const Metagame::PackRewardInfo& reward);
    void Show(std::shared_ptr<const Platform::Sprite> picture, int32_t quantity);

    FIELDS(icon, number)
};

// The row of gifts in a mail. The row is scaled down if the gifts don't fit.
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
    Platform::Ref<Platform::SceneObject> gifts;  // the area for the gifts
    Platform::Ref<Platform::Button> continueButton, close;

    FIELDS_AFTER(CanvasView, transitionEnter, textTitle, textMessage, textButton, messageArea, rewards, gifts,
                 continueButton, close)
};

// The content of the popup. The callbacks run after the popup has closed.
struct InboxMessage {
    std::string title, message, button;
    // The mail whose gifts the popup shows. Null if the message isn't a mail.
    const Mail* mail = nullptr;
    std::function<void()> onContinue = {}, onClose = {};
};

class UIInboxPopupViewController final : public UI::PopupViewController<UIInboxPopupView> {
public:
    UIInboxPopupViewController(UIInboxPopupView& view, InboxMessage message);
};

}  // namespace Marrowvale
