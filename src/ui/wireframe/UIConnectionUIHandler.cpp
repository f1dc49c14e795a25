/*
 * Shows a single popup for connection problems and remembers whom to call when the player taps its
 * button. Each Present...Error() method queues a callback under its requester and then asks for
 * the popup. TryAgain() closes it and calls everything that has queued up.
 */
#include "ui/wireframe/UIConnectionUIHandler.h"

#include <utility>

#include "ui/popup/UIGenericPopupViewController.h"
#include "ui/views/Framework.h"

using namespace Marrowvale::UI;

void UIConnectionUIHandler::PresentConnectionError(const std::string& requester, Callback callback) {
    callbacks[requester].push_back(std::move(callback));
    Present("build_connection_error_title", "build_connection_error_message", "build_popup_try_again_button");
}

void UIConnectionUIHandler::PresentDisconnectedError(const std::string& requester, Callback callback) {
    callbacks[requester].push_back(std::move(callback));
    Present("build_disconnected_error_title", "build_disconnected_error_message", "build_popup_return_button");
}

void UIConnectionUIHandler::PresentDamagedError(const std::string& requester, Callback callback) {
    callbacks[requester].push_back(std::move(callback));
    Present("build_damaged_error_title", "build_damaged_error_message", "build_popup_try_again_button");
}

void UIConnectionUIHandler::Present(const char* titleKey, const char* messageKey, const char* buttonKey) {
    // The first error decides the texts. If a disconnected error arrives while the connection
    // error is shown, the popup stays as it is, but the new callback is already queued and runs
    // with the others.
    if (popup) return;
    const auto& localize = Framework::Of(factory.GetEngine()).localize;
    UIGenericPopupViewController& created = factory.CreateConnectionErrorPopupViewController();
    const auto button = [&](const char* key) {
        return GenericPopupButton{localize(key), [this] { TryAgain(); }, GenericPopupButtonStyle::Blue,
                                  Audio::ButtonAudioType::Confirm};
    };
    created.SetupSingleButton({localize(titleKey), localize(messageKey), true}, button(buttonKey),
                              button("popup_button_yes"));
    created.GetView().AddAsSubview(window.Get());
    popup = &created;
}

// Leaves the callbacks queued, so the button of a later popup still calls them.
void UIConnectionUIHandler::DismissConnectionErrorPopUp() {
    if (popup) popup->Destroy();
    popup = nullptr;
}

// Closes the popup and calls all callbacks. The popup must be closed first, because a callback might immediately fail
// again and open the next popup.
void UIConnectionUIHandler::TryAgain() {
    DismissConnectionErrorPopUp();
    // Empty the map before the loop, so that a callback that fails again adds its entry to a fresh
    // map and not to the one being iterated.
    for (const auto& [requester, waiting] : std::exchange(callbacks, {})) {
        for (const Callback& callback : waiting) callback();
    }
}
