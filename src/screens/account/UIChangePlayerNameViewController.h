#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/account/AccountScreens.h"
#include "screens/hub/ISelling.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIChangePlayerNameView final : public UI::CanvasView {
public:
    static constexpr int MinNameLength = 3;
    static constexpr int MaxNameLength = 10;  // in 16-bit units

    Platform::Ref<Platform::TextField> nameInputField;
    Platform::Ref<Platform::Button> cancelButton, confirmButton, paidConfirmButton;
    Platform::Ref<Platform::Text> subtitle, description, confirmGemsText;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    // Without a price the change is free. Who has no name yet finds the proposed one, and may take it at once.
    void Setup(const std::string& playerName, const std::string& proposedName, int32_t hardCurrencyCost);
    void UpdateConfirmButtons(bool isEnabled);
    std::string Name() const { return nameInputField->GetText(); }

    void OnFrame() override;

    FIELDS_AFTER(CanvasView, nameInputField, cancelButton, confirmButton, paidConfirmButton, subtitle, description,
                 confirmGemsText, transitionEnter)

private:
    // Only letters and digits stay, while he types.
    void OnValueChanged(const std::string& value);

    std::string originalName, tutorialName;  // what he was called, and what was proposed to him
    bool isWriting = false;
    Platform::Subscription typing;
};

// The first changes of a name are free, later ones cost gems.
class UIChangePlayerNameViewController final : public UI::ViewControllerImplementation<UIChangePlayerNameView>,
                                               public ISelling {
public:
    UIChangePlayerNameViewController(UIChangePlayerNameView& view, UIViewControllerFactory& screens,
                                     const ChangePlayerNameRequest& request);

    void Present() override { TView().transitionEnter->Play(); }
    void Dismiss() override;
    void Back() override;

private:
    // That which he has, or goes by on his platform; nothing for a guest.
    std::string SelectName() const;
    int32_t Cost() const;
    void Confirm();
    void ChangeName(const std::string& name);
    void ClosePopUp();

    UIViewControllerFactory& screens;
    const ChangePlayerNameRequest request;
    const std::unique_ptr<Metagame::PlayerClient> player;
};

}  // namespace Marrowvale
