#include "screens/hub/home/AppQuitter.h"

#include "stage/Stage.h"

namespace Marrowvale::AppQuitter {

namespace {

class MinimizingQuitter final : public IAppQuitter {
public:
    explicit MinimizingQuitter(Platform::Engine& engine) : engine(engine) {}
    void Quit() override { Platform::Stage::Of(engine)->device.Minimize(); }

private:
    Platform::Engine& engine;
};

}  // namespace

Quitter::Quitter(Platform::Engine& engine) : appQuitter(std::make_unique<MinimizingQuitter>(engine)) {}

}  // namespace Marrowvale::AppQuitter
