#pragma once

#include "court/presentation/characters/racket/RacketAssembler.h"
#include "scene/screens/VisibleDuringRenderSetterUtil.h"
#include "stage/animation/Timeline.h"

namespace Marrowvale {

// Places a 3D racket in front of a camera that renders it for a screen. Other cameras don't see the racket.
class UIRacketBuilder final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> racketContainer, racketContainer2;
    Platform::Ref<Platform::TimelineDirector> director;
    Platform::Ref<Utils::VisibleDuringRenderSetterUtil> visibleDuringRenderSetter;

    // Setup() places the racket upside down in the first container. SetupAlternate() places the racket upright in the
    // second container.
    void Setup(Gameplay::RacketAssembler& racket, float alpha, bool hasShadow);
    void SetupAlternate(Gameplay::RacketAssembler& racket, float alpha, bool hasShadow);
    // Plays the animation from the beginning, even if it's already playing.
    void Animate();

private:
    void Mount(Gameplay::RacketAssembler& racket, Platform::SceneObject& container, float alpha, bool hasShadow);
};

}  // namespace Marrowvale
