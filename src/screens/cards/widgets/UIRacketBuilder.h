#pragma once

#include "court/presentation/characters/racket/RacketAssembler.h"
#include "scene/screens/VisibleDuringRenderSetterUtil.h"
#include "stage/animation/Timeline.h"

namespace Marrowvale {

// Films a racket for a screen: nobody but its camera sees it.
class UIRacketBuilder final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> racketContainer, racketContainer2;
    Platform::Ref<Platform::TimelineDirector> director;
    Platform::Ref<Utils::VisibleDuringRenderSetterUtil> visibleDuringRenderSetter;

    // With its head down in the first place, upright in the other one.
    void Setup(Gameplay::RacketAssembler& racket, float alpha, bool hasShadow);
    void SetupAlternate(Gameplay::RacketAssembler& racket, float alpha, bool hasShadow);
    // From the start, even while it plays.
    void Animate();

private:
    void Mount(Gameplay::RacketAssembler& racket, Platform::SceneObject& container, float alpha, bool hasShadow);
};

}  // namespace Marrowvale
