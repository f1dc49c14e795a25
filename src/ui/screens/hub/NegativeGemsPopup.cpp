#include "ui/screens/hub/NegativeGemsPopup.h"

#include "ui/screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UI::ViewController& CreateNegativeGemsPopup(UIViewControllerFactory& screens, const NegativeGemsPopupRequest& request) {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    // What the hub shows makes room, with this popup.
    const auto goToShop = [&popup, &hub = request.hub] {
        auto* shown = hub.PresentedViewController();
        (shown ? *shown : popup).Close();
        hub.GoTo(HubTab::Shop);
    };
    popup.SetupSingleButton(
        {screens.Say("negative_gems_popup_title"), screens.Say("negative_gems_popup_description")},
        {screens.Say("go_to_shop_button"), goToShop, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Confirm},
        {.action = close, .sound = Audio::ButtonAudioType::Back});
    return popup;
}

}  // namespace Marrowvale
