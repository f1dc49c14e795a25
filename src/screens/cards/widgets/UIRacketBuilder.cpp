#include "screens/cards/widgets/UIRacketBuilder.h"

#include "platform/scene/Layers.h"

namespace Marrowvale {

void UIRacketBuilder::Setup(Gameplay::RacketAssembler& racket, float alpha, bool hasShadow) {
    Mount(racket, *racketContainer, alpha, hasShadow);
    racket.Object().transform.localRotation = Platform::Quaternion::Euler({0.0f, 0.0f, 180.0f});
}

void UIRacketBuilder::SetupAlternate(Gameplay::RacketAssembler& racket, float alpha, bool hasShadow) {
    Mount(racket, *racketContainer2, alpha, hasShadow);
    racket.Object().transform.localRotation = {};
}

void UIRacketBuilder::Mount(Gameplay::RacketAssembler& racket, Platform::SceneObject& container, float alpha,
                            bool hasShadow) {
    racket.Object().SetParent(container);
    racket.Object().transform.localPosition = {};
    racket.ToggleShadow(hasShadow);
    racket.SetLayer(Platform::Layers::Figures);
    racket.SetAlpha(alpha);
    const Platform::Ref<Gameplay::RacketAssembler> shown = &racket;
    visibleDuringRenderSetter->SetTargetVisibleCallback([shown](bool visible) {
        if (shown) shown->SetVisible(visible);
    });
}

void UIRacketBuilder::Animate() {
    director->Stop();
    director->Play();
}

}  // namespace Marrowvale
