#include "screens/services/BadConnection.h"

#include "court/hud/connection/UIBadConnectionPopupView.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

std::function<Platform::SceneObject&()> BadConnectionPopup(UI::View& window) {
    return [&window]() -> Platform::SceneObject& {
        auto& popup =
            UI::Framework::Of(window.GetEngine()).CreateView<UIBadConnectionPopupView>("BadConnectionPopupView");
        popup.AddAsSubview(&window);
        return popup.Object();
    };
}

}  // namespace Marrowvale
