#pragma once

#include "metagame/clients/guild/GuildClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/guild/GuildScreens.h"
#include "screens/hub/ISelling.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIGuildCreatePopupView final : public UI::CanvasView {
public:
    // The lengths of names and descriptions, in UTF-16 code units.
    static constexpr int MinNameLength = 3, MaxNameLength = 20, MaxDescLength = 100;
    static constexpr int32_t MostTrophies = 10000;

    Platform::Ref<Platform::Text> titleText, changeNameDescription, confirmButtonText, confirmGemsText;
    Platform::Ref<Platform::TextField> nameInputField, descInputField, minInputField;
    Platform::Ref<Platform::Picture> logoBg, logo;
    Platform::Ref<Platform::Button> logoButton, openButton;
    Platform::Ref<Platform::SceneObject> openOnHolder, openOffHolder;
    Platform::Ref<Platform::Button> confirmButton, paidConfirmButton, close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    // Name() and Look() return what the player has entered, without spaces around the guild's name.
    std::string Name() const;
    Metagame::GuildClient::Look Look() const;
    void Setup(const Metagame::GuildClient::Look& look);
    void SetGuildLogo(const std::string& name);
    void UpdateConfirmButtons(bool isEnabled, bool isPaid);

    void OnCreated() override;

    FIELDS_AFTER(CanvasView, titleText, changeNameDescription, confirmButtonText, confirmGemsText, nameInputField,
                 descInputField, minInputField, logoBg, logo, logoButton, openButton, openOnHolder, openOffHolder,
                 confirmButton, paidConfirmButton, close, transitionEnter)

private:
    void SetUpOpen(bool value);

    std::string guildLogoName;
    bool isOpen = true;
    Platform::Subscription toggling, describing;
};

// The popup in which the player creates a guild, or edits their own. Creating a guild and changing its name cost gems.
// Other changes are free.
class UIGuildCreatePopupViewController final : public UI::PopupViewController<UIGuildCreatePopupView>, public ISelling {
public:
    UIGuildCreatePopupViewController(UIGuildCreatePopupView& view, UIViewControllerFactory& screens,
                                     const GuildCreateRequest& request);

    void Dismiss() override;

private:
    using Look = Metagame::GuildClient::Look;

    void OnNameValueChanged(const std::string& name);
    bool HasNewName() const { return TView().Name() != originalName; }
    int32_t Cost() const;
    void ShowGuildLogoSelectView();
    void OnConfirm();
    Platform::Task<> Send(Look look);
    // CreateGuildAsync returns true if the player is now in a new guild. UpdateGuildAsync returns true if the player's
    // changes to their guild were saved.
    Platform::Task<bool> CreateGuildAsync(Look look);
    Platform::Task<bool> UpdateGuildAsync(Look look);
    bool Refuse(const std::string& code) const;
    void ShowMessage(const std::string& key) const;

    UIViewControllerFactory& screens;
    const GuildCreateRequest request;
    const bool isNew;
    std::string originalName;
    bool isSending = false, hasChanged = false;
};

}  // namespace Marrowvale
