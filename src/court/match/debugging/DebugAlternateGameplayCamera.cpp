#include "court/match/debugging/DebugAlternateGameplayCamera.h"

#include <cmath>

#include "core/tasks/Singleton.h"
#include "court/presentation/cameras/AlternateCameraSwitch.h"
#include "stage/Stage.h"

namespace Gameplay {

void DebugAlternateGameplayCamera::OnCreated() {
    Marrowvale::ServiceOf<AlternateCameraSwitch>(GetEngine()).control = &Object();
    Object().SetActive(false);
}

void DebugAlternateGameplayCamera::OnStart() {
    click = button->onClick.Add([this] { OnClick(); });
}

void DebugAlternateGameplayCamera::OnFrame() {
    if (Platform::Stage::Of(GetEngine())->input.GetKeyUp(Platform::Key::Space)) SwapCameras();
}

// Switches cameras on a double click. Further clicks in quick succession have no effect.
void DebugAlternateGameplayCamera::OnClick() {
    constexpr double LongestPause = 2.0;  // compared with whole seconds, so clicks may be almost 3 seconds apart
    const double now = GetEngine().time.unscaledTime;
    if (std::floor(now - lastClick) > LongestPause) clickCount = 0;
    lastClick = now;
    if (++clickCount == 2) SwapCameras();
}

void DebugAlternateGameplayCamera::SwapCameras() const {
    Marrowvale::ServiceOf<AlternateCameraSwitch>(GetEngine()).swapCameras();
}

}  // namespace Gameplay
