#include "ui/widgets/UIBackdropInputBlock.h"

#include "ui/views/Framework.h"

UIBackdropInputBlock& UIBackdropInputBlock::Create(Platform::Engine& engine) {
    return Marrowvale::UI::Framework::Of(engine).CreateView<UIBackdropInputBlock>("InputBlock");
}
