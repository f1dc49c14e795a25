/*
 * Builds the popups for a conflict between two accounts and for a failed synchronisation. Both
 * methods set up a popup from the basic factory and return it without presenting it, which is left
 * to the caller. The buttons' functions hold the popup, the client and the app by reference, so
 * these must exist for as long as a button can be tapped.
 */
#include "ui/screens/account/MetagameSyncPopupManager.h"

#include "platform/stage/ui/text/RichText.h"
#include "ui/framework/wireframe/UIBasicViewControllerFactory.h"
#include "ui/screens/IAppManager.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Marrowvale {

UIGenericPopupViewController& MetagameSyncPopupManager::CreateSyncAccountConfirmationPopup(
    Type type, const Metagame::PlayerRecoveryInfo& other, std::function<void()> cancel) const {
    auto& question = screens.services.basicFactory.CreateGenericPopupViewController();
    // Used for both the cancel and the close button, so leaving the popup by either way counts as
    // a refusal and logs out of the provider.
    const auto stay = [&question, &client = client, type, cancel = std::move(cancel)] {
        question.Close();
        if (cancel) cancel();
        client.Logout(type);
    };
    // Copies the other account's details, because the caller's object may be gone when the player
    // answers. The restart comes last, after the client has been told to recover that account.
    const auto change = [&question, &client = client, &app = screens.services.app, other] {
        question.Close();
        client.RecoverAccount(other.PublicId, other.AccessToken);
        app.RestartGame(false);
    };
    question.SetupTwoButtons(
        {screens.Say("popup_sync_account_title", {client.Get(type).GetProviderName()}),
         screens.Say("popup_sync_account_message",
                     {Platform::RichText::Escape(other.Name), std::to_string(other.Trophies)})},
        {screens.Say("popup_button_cancel"), stay, GenericPopupButtonStyle::Gray, Audio::ButtonAudioType::Cancel},
        {screens.Say("popup_sync_account_confirm"), change, GenericPopupButtonStyle::Blue,
         Audio::ButtonAudioType::Confirm},
        {"", stay, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Back});
    return question;
}

UIGenericPopupViewController& MetagameSyncPopupManager::CreateSyncAccountErrorPopup(Type type,
                                                                                    const std::string& message) const {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    // An empty message is replaced with a general one. Blue has no effect here, because
    // SetupSingleButton() keeps the template's colour instead.
    popup.SetupSingleButton(
        {screens.Say("popup_sync_account_error_title", {client.Get(type).GetProviderName()}),
         message.empty() ? screens.Say("popup_sync_account_error_message") : message, true},
        {screens.Say("popup_button_ok"), close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Confirm},
        {"", close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Back});
    return popup;
}

}  // namespace Marrowvale
