#include "ui/wireframe/UILoadingFade.h"

#include <algorithm>

#include "stage/Stage.h"

namespace Marrowvale::UI {

namespace {

constexpr float SecondsToFill = 0.15f;

}  // namespace

struct UILoadingFade::Progress final : ILoadProgress {
    std::string LoadName() const override { return "end"; }
    float LoadProgress() const override { return share; }
    float share = 0.0f;
};

void UILoadingFade::OnCreated() {
    auto& view = *Object().Get<UILoadingView>();
    group = Object().GetInChildren<Platform::CanvasGroup>();
    group->blocksPointer = false;
    progress = std::make_shared<Progress>();
    progress->share = view.loadingBar->Value();
    view.SetupLoadProgress(progress);
    view.percentASecond = 100.0f / SecondsToFill;
}

// Fades the loading screen out once the new screen is ready. Each frame counts for at most 1/30 second, because the
// first frames of the new screen might take long.
void UILoadingFade::OnFrame() {
    constexpr float SecondsToFade = 0.25f, LongestFrame = 1.0f / 30.0f;
    constexpr int MostFramesToWait = 60;
    const float seconds = std::min(GetEngine().time.unscaledDeltaTime, LongestFrame);
    const bool isComing = Platform::Stage::Of(GetEngine())->assets.background.IsBusy() && ++frames < MostFramesToWait;
    progress->share = std::min(progress->share + seconds / SecondsToFill, 1.0f);
    if (progress->share < 1.0f || isComing) return;
    group->alpha -= seconds / SecondsToFade;
    if (group->alpha <= 0.0f) Object().Destroy();
}

}  // namespace Marrowvale::UI
