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
        // Some desktops, such as i3 and Sway, can't minimise windows. End the game there, because otherwise, the button
        // would have no effect. Watch the focus, because Wayland doesn't report whether a window is minimised. A
        // minimised window loses the focus, even if the player restores it at once.
        const auto isMinimized = std::make_shared<bool>(false);
        const auto watch = device.onFocus.Add([isMinimized](bool hasFocus) { *isMinimized |= !hasFocus; });
        MainThreadDispatcher::DispatchAfter(engine, Patience, [&engine = engine, isMinimized, watch] {
            if (!*isMinimized) engine.Quit();
        });
        device.Minimize();
    }

private:
    Platform::Engine& engine;
};

}  // namespace

Quitter::Quitter(Platform::Engine& engine) : appQuitter(std::make_unique<MinimizingQuitter>(engine)) {}

}  // namespace Marrowvale::AppQuitter
