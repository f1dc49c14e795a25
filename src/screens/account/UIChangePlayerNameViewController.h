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
    static constexpr int MaxNameLength = 10;  // in UTF-16 code units

    Platform::Ref<Platform::TextField> nameInputField;
    Platform::Ref<Platform::Button> cancelButton, confirmButton, paidConfirmButton;
    Platform::Ref<Platform::Text> subtitle, description, confirmGemsText;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    // Fills in the player's name, or the proposed name if the player doesn't have one yet. A cost of 0 gems means that
    // the change is free.
    void Setup(const std::string& playerName, const std::string& proposedName, int32_t hardCurrencyCost);
    void UpdateConfirmButtons(bool isEnabled);
    std::string Name() const { return nameInputField->GetText(); }

    void OnFrame() override;

    FIELDS_AFTER(CanvasView, nameInputField, cancelButton, confirmButton, paidConfirmButton, subtitle, description,
                 confirmGemsText, transitionEnter)

private:
    // Removes everything but letters and digits while the player types, and enables the buttons if the name is valid.
    void OnValueChanged(const std::string& value);

    // originalName is the player's current name. tutorialName is the name that is proposed to a player who has none
    // yet.
    std::string originalName, tutorialName;
    bool isWriting = false;
    Platform::Subscription typing;
};

// The popup in which players change their name. The first changes are free, and later ones cost gems.
class UIChangePlayerNameViewController final : public UI::ViewControllerImplementation<UIChangePlayerNameView>,
                                               public ISelling {
public:
    UIChangePlayerNameViewController(UIChangePlayerNameView& view, UIViewControllerFactory& screens,
                                     const ChangePlayerNameRequest& request);

    void Present() override { TView().transitionEnter->Play(); }
    void Dismiss() override;
    void Back() override;

private:
    // Returns the player's name in the game. If they haven't set one, returns their name on the platform where they are
    // signed in. Returns an empty string for guests.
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
