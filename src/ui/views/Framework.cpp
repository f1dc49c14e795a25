#include "ui/views/Framework.h"

#include <SDL.h>

#include "core/logging/Logger.h"
#include "core/util/TextUtil.h"
#include "stage/Stage.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/blur/UIImageBlur.h"
#include "ui/blur/UIPopupBackground.h"
#include "ui/graphics/FallingConfetti.h"
#include "ui/graphics/UICustomGradient.h"
#include "ui/graphics/UICustomRotatedGradient.h"
#include "ui/graphics/UIPolygonPoints.h"
#include "ui/views/BackgroundCanvasView.h"
#include "ui/widgets/AnimatorWidgets.h"
#include "ui/widgets/IncrementController.h"
#include "ui/widgets/LayoutWidgets.h"
#include "ui/widgets/LocalizedText.h"
#include "ui/widgets/PaginatorController.h"
#include "ui/widgets/SmallViews.h"
#include "ui/widgets/UIAdjustableWindow.h"
#include "ui/widgets/UIAnimatedButton.h"
#include "ui/widgets/UIAnimatedClock.h"
#include "ui/widgets/UIClickHide.h"
#include "ui/widgets/UICollectionView.h"
#include "ui/widgets/UIFlexVerticalLayoutGroup.h"
#include "ui/widgets/UISafeArea.h"
#include "ui/widgets/UIScrollShadow.h"
#include "ui/widgets/UITwoStepPurchaseViewController.h"

namespace Marrowvale::UI {

Framework::Framework(Platform::Engine& engine)
    : openAddress([](const std::string& address) { SDL_OpenURL(address.c_str()); }),
      engine(engine),
      rootScene(&engine.scenes.Active()) {}

void Framework::SetQualityLevel(int level) {
    qualityLevel = level;
    if (auto* stage = Platform::Stage::Of(engine)) {
        constexpr Platform::Rendering::SceneQuality Levels[] = {{0.6f, false}, {0.8f, true}, {1.0f, true}};
        stage->rendering.sceneQuality = Levels[std::clamp(level, 0, 2)];
    }
    onQualityChanged();
}

Platform::Views& Framework::Views() {
    if (ui) return ui->views;
    ui = &Platform::Ui::Of(engine);
    Platform::BehaviourTypes& types = ui->views.types;
    types.Replace<Platform::Button, UIAnimatedButton>();
    types.Add<EndCallbackController, FallingConfetti, LocalizedText, Metagame::IncrementController, UIAdjustableWindow,
              Metagame::BackgroundCanvasView, Metagame::PaginatorController, Social::EmoticonItemView, UIAnimatedClock,
              UIClickHide, UICollectionView, UIContentSizeScaler, UICustomGradient, UICustomRotatedGradient,
              UIFlexContentSizeFitter, UIFlexVerticalLayoutGroup, UIFxAction, UIFxActionPlayer, UIImageBlur,
              UIInverseGridLayoutGroup, UILayoutElementDynamicConstrainer, UILoadingContentView, UIPolygonPoints,
              UIRegionView, UIPopupBackground, UIRawImagePreserveAspectRatio, UIRectTransformCentralizer, UISafeArea,
              UIScrollShadow, UISpinner, UITextMeshScaler, UITextSizeConstrainer, UITwoStepPurchaseViewController>();
    return ui->views;
}

std::string Framework::ToUpperLocalized(const std::string& text) const { return Utils::ToUpper(text, culture); }

std::string Framework::ToLowerLocalized(const std::string& text) const { return Utils::ToLower(text, culture); }

void Framework::OpenAddress(const std::string& address) const {
    for (const char* kind : {"https://", "mailto:", "market://"}) {
        if (address.starts_with(kind)) return openAddress(address);
    }
    Logger::LogError("Refused to open {0}", address);
}

}  // namespace Marrowvale::UI
