/*
 * Implements what screens share: the graphics quality, the register of behaviour types, changes of
 * letter case, and the opening of addresses. The engine's scene that is active at construction
 * becomes the root scene.
 */
#include "ui/framework/views/Framework.h"

#include <SDL.h>

#include "core/logging/Logger.h"
#include "core/util/TextUtil.h"
#include "platform/stage/Stage.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/blur/UIImageBlur.h"
#include "ui/framework/blur/UIPopupBackground.h"
#include "ui/framework/graphics/FallingConfetti.h"
#include "ui/framework/graphics/UICustomGradient.h"
#include "ui/framework/graphics/UICustomRotatedGradient.h"
#include "ui/framework/graphics/UIPolygonPoints.h"
#include "ui/framework/widgets/AnimatorWidgets.h"
#include "ui/framework/widgets/IncrementController.h"
#include "ui/framework/widgets/LayoutWidgets.h"
#include "ui/framework/widgets/LocalizedText.h"
#include "ui/framework/widgets/PaginatorController.h"
#include "ui/framework/widgets/SmallViews.h"
#include "ui/framework/widgets/UIAdjustableWindow.h"
#include "ui/framework/widgets/UIAnimatedButton.h"
#include "ui/framework/widgets/UIAnimatedClock.h"
#include "ui/framework/widgets/UIClickHide.h"
#include "ui/framework/widgets/UICollectionView.h"
#include "ui/framework/widgets/UIFlexVerticalLayoutGroup.h"
#include "ui/framework/widgets/UISafeArea.h"
#include "ui/framework/widgets/UIScrollShadow.h"
#include "ui/framework/widgets/UITwoStepPurchaseViewController.h"

namespace Marrowvale::UI {

Framework::Framework(Platform::Engine& engine)
    : openAddress([](const std::string& address) { SDL_OpenURL(address.c_str()); }),
      engine(engine),
      rootScene(&engine.scenes.Active()) {}

void Framework::SetQualityLevel(int level) {
    // Kept as given; only the table index is limited, so level 5 uses the last entry and -1 the
    // first.
    qualityLevel = level;
    if (auto* stage = Platform::Stage::Of(engine)) {
        constexpr Platform::Rendering::SceneQuality Levels[] = {{0.6f, false}, {0.8f, true}, {1.0f, true}};
        stage->rendering.sceneQuality = Levels[std::clamp(level, 0, 2)];
    }
    // Comes after the stage has its new quality, so listeners find it in place. They are also told
    // when there is no stage.
    onQualityChanged();
}

Platform::Views& Framework::Views() {
    // The types are registered on the first call alone; later calls return here. Screens should
    // therefore get their views through this method, or the types below may not be known yet.
    if (ui) return ui->views;
    ui = &Platform::Ui::Of(engine);
    Platform::BehaviourTypes& types = ui->views.types;
    // Puts UIAnimatedButton in the place of the platform's Button, while the types below are added
    // beside the existing ones.
    types.Replace<Platform::Button, UIAnimatedButton>();
    types.Add<EndCallbackController, FallingConfetti, LocalizedText, Metagame::IncrementController, UIAdjustableWindow,
              Metagame::PaginatorController, Social::EmoticonItemView, UIAnimatedClock, UIClickHide, UICollectionView,
              UIContentSizeScaler, UICustomGradient, UICustomRotatedGradient, UIFlexContentSizeFitter,
              UIFlexVerticalLayoutGroup, UIFxAction, UIFxActionPlayer, UIImageBlur, UIInverseGridLayoutGroup,
              UILayoutElementDynamicConstrainer, UILoadingContentView, UIPolygonPoints, UIRegionView, UIPopupBackground,
              UIRawImagePreserveAspectRatio, UIRectTransformCentralizer, UISafeArea, UIScrollShadow, UISpinner,
              UITextMeshScaler, UITextSizeConstrainer, UITwoStepPurchaseViewController>();
    return ui->views;
}

// The culture matters: in Turkish, the capital of i is İ and not I.
std::string Framework::ToUpperLocalized(const std::string& text) const { return Utils::ToUpper(text, culture); }

std::string Framework::ToLowerLocalized(const std::string& text) const { return Utils::ToLower(text, culture); }

void Framework::OpenAddress(const std::string& address) const {
    // SDL_OpenURL leaves it to the system which program handles an address, so only these kinds
    // get through. The comparison is exact and from the first character: plain http, capitals or a
    // leading space are refused and logged. An empty address is refused too.
    for (const char* kind : {"https://", "mailto:", "market://"}) {
        if (address.starts_with(kind)) return openAddress(address);
    }
    Logger::LogError("Refused to open {0}", address);
}

}  // namespace Marrowvale::UI
