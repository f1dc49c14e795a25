#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/deck/DeckScreens.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIChangeDeckNameView final : public UI::CanvasView {
public:
    static constexpr int MinNameLength = 1;
    static constexpr int MaxNameLength = 13;  // in UTF-16 code units

    Platform::Ref<Platform::TextField> nameInputField;
    Platform::Ref<Platform::Button> confirmButton, cancelButton;
    Platform::Ref<Platform::Text> description;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, nameInputField, confirmButton, cancelButton, description, transitionEnter)
};

// The popup in which the player renames a deck.
class UIChangeDeckNameViewController final : public UI::PopupViewController<UIChangeDeckNameView> {
public:
    UIChangeDeckNameViewController(UIChangeDeckNameView& view, UIViewControllerFactory& screens,
                                   const ChangeDeckNameRequest& request);

    void Present() override;

private:
    // Called while the player types. Removes everything but letters and digits.
    void OnValueChanged(const std::string& value);
    void ChangeName(const std::string& name);

    UIViewControllerFactory& screens;
    const ChangeDeckNameRequest request;
    const std::unique_ptr<Metagame::PlayerClient> player;
};

}  // namespace Marrowvale
