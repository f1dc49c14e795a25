#pragma once

#include "platform/data/Fields.h"
#include "platform/math/Vector2.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/rendering/Renderer.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// A text that rises from where a ball has landed, in target practice.
class BullseyeTargetMsgController final : public Platform::Behaviour {
public:
    // Green texts announce points; all others are white.
    void Setup(const std::string& message, Platform::Vector2 courtPosition, bool green);

    void OnCreated() override { Object().SetActive(false); }
    void OnDestroyed() override { animSequence.Kill(); }

    FIELDS(canvas, text, hitPoint)

private:
    Platform::Ref<Platform::SceneObject> canvas;  // holds the text
    Platform::Ref<Platform::Text> text;
    Platform::Ref<Platform::Renderer> hitPoint;
    Platform::TweenSequence animSequence;
};

}  // namespace Gameplay
