#include "screens/account/MetagameSyncPopupManager.h"

#include "screens/IAppManager.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/account/AccountScreens.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Marrowvale {

UI::ViewController& MetagameSyncPopupManager::CreateSyncAccountConfirmationPopup(
    Type type, const Metagame::PlayerRecoveryInfo& other, std::function<void()> cancel) const {
    const auto stay = [&client = client, type, cancel = std::move(cancel)] {
        if (cancel) cancel();
        client.Logout(type);
    };
    const auto change = [&client = client, &app = screens.services.app, other] {
        client.RecoverAccount(other.PublicId, other.AccessToken);
        app.RestartGame(false);
    };
    return screens.Create(
        AccountSyncRequest{client.Get(type).GetProviderName(), other.Name, other.Trophies, change, stay});
}

UIGenericPopupViewController& MetagameSyncPopupManager::CreateSyncAccountErrorPopup(Type type,
                                                                                    const std::string& message) const {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    popup.SetupSingleButton(
        {screens.Say("popup_sync_account_error_title", {client.Get(type).GetProviderName()}),
         message.empty() ? screens.Say("popup_sync_account_error_message") : message, true},
        {screens.Say("popup_button_ok"), close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Confirm},
        {"", close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Back});
    return popup;
}

}  // namespace Marrowvale
