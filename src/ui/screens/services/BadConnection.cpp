#include "ui/screens/services/BadConnection.h"

#include "gameplay/hud/connection/UIBadConnectionPopupView.h"
#include "ui/framework/views/Framework.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/ScreenServices.h"

namespace Marrowvale {

std::function<Platform::SceneObject&()> BadConnectionPopup(const ScreenServices& services) {
    return [&services]() -> Platform::SceneObject& {
        auto& popup = UI::Framework::Of(services.engine).CreateView<UIBadConnectionPopupView>("BadConnectionPopupView");
        popup.AddAsSubview(&services.wireframe.Window());
        return popup.Object();
    };
}

}  // namespace Marrowvale
