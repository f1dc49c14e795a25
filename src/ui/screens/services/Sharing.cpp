/*
 * Shares a text by putting it on the clipboard, then shows a message in the player's language that
 * it was copied.
 */
#include "ui/screens/services/Sharing.h"

#include "platform/stage/window/Clipboard.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

void Share(const UIViewControllerFactory& screens, const std::string& text) {
    Platform::Clipboard::Set(text);
    screens.services.wireframe.ShowMessage(screens.Say("share_copied"));
}

}  // namespace Marrowvale
