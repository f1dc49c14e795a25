#include "ui/widgets/UIBackdropInputBlock.h"

#include "stage/Stage.h"
#include "ui/views/Framework.h"

UIBackdropInputBlock& UIBackdropInputBlock::Create(Platform::Engine& engine) {
    return Marrowvale::UI::Framework::Of(engine).CreateView<UIBackdropInputBlock>("InputBlock");
}

bool UIBackdropInputBlock::IsUp(Platform::Engine& engine) {
    Platform::Ui& ui = Platform::Ui::Of(engine);
    const Platform::Screen& screen = ui.stage.screen;
    std::vector<Platform::UiHit> hits;
    ui.RayCast({static_cast<float>(screen.Width()) / 2.0f, static_cast<float>(screen.Height()) / 2.0f}, hits);
    return !hits.empty() && hits.front().object->Get<UIBackdropInputBlock>();
}
