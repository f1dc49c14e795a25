#pragma once

#include "platform/stage/rendering/MeshRenderer.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/templates/FieldReader.h"
#include "platform/tween/Tween.h"

namespace Gameplay {

// The sign of a bad connection over a player: pops in whenever it is shown, and then blinks its bars as a
// device does that looks for a network.
class LagIconView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::MeshRenderer> filledWifiSprite;
    Platform::Ref<Platform::Picture> filledImage;  // the same on a canvas

    void SetFill(float ratio);
    void SetScale(float scale) { Object().transform.localScale = Platform::Vector3::One * scale; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("filledWifiSprite", self.filledWifiSprite);
        visit("filledImage", self.filledImage, Platform::MayBeMissing);
    }

private:
    Platform::TweenSequence showSequence, reconnectSequence;
    float fillRatio = 1.0f;
};

}  // namespace Gameplay
