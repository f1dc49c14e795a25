#pragma once

#include "platform/data/Fields.h"
#include "platform/math/Vector2.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/rendering/Renderer.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// In target practice, shows text that rises from where the ball has landed.
class BullseyeTargetMsgController final : public Platform::Behaviour {
public:
    // `green` is for texts that announce points. All other texts are white.
    void Setup(const std::string& message, Platform::Vector2 courtPosition, bool green);

    void OnCreated() override { Object().SetActive(false); }
    void OnDestroyed() override { animSequence.Kill(); }

    FIELDS(canvas, text, hitPoint)

private:
    Platform::Ref<Platform::SceneObject> canvas;  // the parent of the text
    Platform::Ref<Platform::Text> text;
    Platform::Ref<Platform::Renderer> hitPoint;
    Platform::TweenSequence animSequence;
};

}  // namespace Gameplay
