#include "screens/services/Sharing.h"

#include "stage/window/Clipboard.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

void Share(const UIViewControllerFactory& screens, const std::string& text) {
    Platform::Clipboard::Set(text);
    screens.services.wireframe.ShowMessage(screens.Say("share_copied"));
}

}  // namespace Marrowvale
