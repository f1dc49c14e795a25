#include "screens/hub/home/AppQuitter.h"

#include "stage/Stage.h"
#include "stage/window/Minimizing.h"

namespace Marrowvale::AppQuitter {

namespace {

// Minimises the window, and ends the game if the desktop can't do that.
class Minimizer final : public Platform::Behaviour {
public:
    void OnCreated() override {
        Platform::Device& device = Platform::Stage::Of(GetEngine())->device;
        const Platform::Time& time = GetEngine().time;
        // Wayland doesn't report whether a window is minimised. But a minimised window loses the focus at once, even if
        // the player restores it. If that happens later, the mouse has only reached another window. Count frames
        // instead of seconds, because a slow machine is only notified after its next frame.
        constexpr int64_t UntilFocusIsLost = 6;
        focus = device.onFocus.Add([this, &time, last = time.frameCount + UntilFocusIsLost](bool hasFocus) {
            isMinimized |= !hasFocus && !Platform::ReportsMinimizing() && time.frameCount <= last;
        });
        device.Minimize();
        StartRoutine(EndUnlessMinimized());
    }
    void OnPause(bool paused) override { isMinimized |= paused; }

private:
    // Some desktops, such as i3 and Sway, can't minimise windows. End the game there, because otherwise, the button
    // would have no effect.
    Platform::Task<> EndUnlessMinimized() {
        constexpr double Patience = 1.0;
        co_await GetEngine().Seconds(Patience);
        if (!isMinimized) GetEngine().Quit();
        Object().Destroy();
    }

    bool isMinimized = false;
    Platform::Subscription focus;
};

class MinimizingQuitter final : public IAppQuitter {
public:
    explicit MinimizingQuitter(Platform::Engine& engine) : engine(engine) {}
    void Quit() override { engine.scenes.Persistent().Create("Minimizer").Add<Minimizer>(); }

private:
    Platform::Engine& engine;
};

}  // namespace

Quitter::Quitter(Platform::Engine& engine) : appQuitter(std::make_unique<MinimizingQuitter>(engine)) {}

}  // namespace Marrowvale::AppQuitter
