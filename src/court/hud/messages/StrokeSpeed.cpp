#include "court/hud/messages/StrokeSpeed.h"

#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/hud/messages/ECSStrokeSpeedSystem.h"
#include "court/hud/messages/StrokeSpeedView.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "ui/views/Framework.h"

namespace Gameplay {

void AddStrokeSpeed(MatchPresentation& match) {
    auto& framework = Marrowvale::UI::Framework::Of(match.belongings.services.engine);
    framework.Views().types.Add<StrokeSpeedView>();
    auto& view = framework.CreateView<StrokeSpeedView>("StrokeSpeedView");
    view.Object().SetParent(ScreenOf(match.contexts).GetView().Object());
    match.rows.Add<ECSStrokeSpeedSystem>(match.belongings.assets->Config.Parameters, match.contexts.game(), view);
}

}  // namespace Gameplay
