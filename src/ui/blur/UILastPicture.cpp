#include "ui/blur/UILastPicture.h"

#include "core/tasks/Singleton.h"
#include "stage/Stage.h"
#include "ui/views/Framework.h"

namespace Marrowvale::UI {

namespace {

struct Kept {
    explicit Kept(Platform::Engine&) {}
    Platform::Ref<UILastPicture> last;
};

}  // namespace

void UILastPicture::Keep(Platform::Engine& engine) { Framework::Of(engine).CreateView<UILastPicture>("LastPicture"); }

void UILastPicture::KeepBeforeLoading(Platform::Engine& engine) {
    constexpr int HalfASecond = 30;
    Keep(engine);
    ServiceOf<Kept>(engine).last->frames = HalfASecond;
}

bool UILastPicture::HidesLoading(Platform::Engine& engine) {
    if (engine.IsQuitting()) return false;
    const Platform::Ref<UILastPicture>& kept = ServiceOf<Kept>(engine).last;
    if (!kept || kept->group->alpha < 1.0f) return false;
    kept->frames = FramesToPrepare;
    kept->shown = 0;
    return true;
}

void UILastPicture::OnCreated() {
    CanvasView::OnCreated();
    Platform::Ref<UILastPicture>& kept = ServiceOf<Kept>(GetEngine()).last;
    // The screenshot of a previous UILastPicture might still cover the screen. Place the new one above it, so that the
    // new screenshot shows what the player currently sees.
    if (kept) SetDepth(kept->GetDepth() + 1.0f);
    picture->SetTexture(Platform::Stage::Of(GetEngine())->rendering.CaptureBelow(GetDepth()));
    if (kept) kept->Object().Destroy();
    kept = this;
}

// Waits until the next screen is ready, then fades out. Counts frames instead of seconds, because the first frames of
// the next screen might take long.
void UILastPicture::OnFrame() {
    constexpr int MostFrames = 60;
    constexpr float SecondsToFade = 0.25f;
    const bool isLoading = Platform::Stage::Of(GetEngine())->assets.background.IsBusy();
    if (++shown < (isLoading ? MostFrames : frames)) return;
    group->alpha = std::max(group->alpha - GetEngine().time.deltaTime / SecondsToFade, 0.0f);
    if (group->alpha <= 0.0f) Object().Destroy();
}

}  // namespace Marrowvale::UI
