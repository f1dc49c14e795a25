#pragma once

#include "gameplay/hud/connection/UIBadConnectionPopupView.h"
#include "ui/framework/views/Framework.h"
#include "ui/screens/ScreenServices.h"

namespace Marrowvale {

// What a ConnectionMonitor shows over all screens while a server does not answer.
inline std::function<Platform::SceneObject&()> BadConnectionPopup(const ScreenServices& services) {
    return [&services]() -> Platform::SceneObject& {
        auto& popup = UI::Framework::Of(services.engine).CreateView<UIBadConnectionPopupView>("BadConnectionPopupView");
        popup.AddAsSubview(&services.wireframe.Window());
        return popup.Object();
    };
}

}  // namespace Marrowvale
