/*
 * Wires the screen's forfeit button to a popup that asks the player to confirm. Each press builds
 * a new popup with its own pair of callbacks, and the yes button closes it before forfeiting the
 * match.
 */
#include "court/hud/ForfeitButton.h"

#include "court/hud/PlayerActions.h"
#include "court/hud/UIGameplayViewController.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Gameplay {

// The button's callback keeps references to all three arguments, so they must outlive it.
void AddForfeitButton(UIGameplayViewController& screen, UIBasicViewControllerFactory& popups, Contexts& match) {
    screen.SetupForfeitButton([&screen, &popups, &match] {
        if (screen.IsPresenting()) return;  // the popup is already open
        const auto& say = Marrowvale::UI::Framework::Of(screen.GetEngine()).localize;
        UIGenericPopupViewController& popup = popups.CreateGenericPopupViewController();
        const auto stay = [&popup] { popup.Close(); };
        const auto leave = [&popup, &match] {
            popup.Close();
            ForfeitMatch(match);
        };
        using enum GenericPopupButtonStyle;
        // The back button shares `stay` with no, so both just close the popup.
        popup.SetupTwoButtons({say("popup_forfeit_title"), say("popup_forfeit_message")},
                              {say("popup_button_yes"), leave, Red, Audio::ButtonAudioType::Confirm},
                              {say("popup_button_no"), stay, None, Audio::ButtonAudioType::Cancel},
                              {{}, stay, None, Audio::ButtonAudioType::Back});
        screen.PresentViewController(popup);
    });
}

}  // namespace Gameplay
