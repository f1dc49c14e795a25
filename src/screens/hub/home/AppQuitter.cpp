#include "screens/hub/home/AppQuitter.h"

#include "core/tasks/MainThreadDispatcher.h"
#include "stage/Stage.h"

namespace Marrowvale::AppQuitter {

namespace {

class MinimizingQuitter final : public IAppQuitter {
public:
    explicit MinimizingQuitter(Platform::Engine& engine) : engine(engine) {}
    void Quit() override {
        constexpr float Patience = 1.0f;
        Platform::Device& device = Platform::Stage::Of(engine)->device;
        device.Minimize();
        // Some desktops, such as i3 and Sway, can't minimise windows. End the game there, because otherwise, the button
        // would have no effect. Check the focus, because Wayland doesn't report whether a window is minimised.
        MainThreadDispatcher::DispatchAfter(engine, Patience, [&engine = engine, &device] {
            if (device.HasFocus()) engine.Quit();
        });
    }

private:
    Platform::Engine& engine;
};

}  // namespace

Quitter::Quitter(Platform::Engine& engine) : appQuitter(std::make_unique<MinimizingQuitter>(engine)) {}

}  // namespace Marrowvale::AppQuitter
