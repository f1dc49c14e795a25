#include "screens/services/BadConnection.h"

#include "court/hud/connection/UIBadConnectionPopupView.h"
#include "screens/ScreenServices.h"
#include "ui/views/Framework.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

std::function<Platform::SceneObject&()> BadConnectionPopup(const ScreenServices& services) {
    return [&services]() -> Platform::SceneObject& {
        auto& popup = UI::Framework::Of(services.engine).CreateView<UIBadConnectionPopupView>("BadConnectionPopupView");
        popup.AddAsSubview(&services.wireframe.Window());
        return popup.Object();
    };
}

}  // namespace Marrowvale
