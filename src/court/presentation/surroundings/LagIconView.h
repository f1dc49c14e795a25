#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The sign of a bad connection over a player: pops in whenever it is shown, and then blinks its bars as a
// device does that looks for a network.
class LagIconView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> filledImage;  // over a pale one

    void SetFill(float ratio) { filledImage->SetFillAmount(ratio); }
    void SetScale(float scale) { Object().transform.localScale = Platform::Vector3::One * scale; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    FIELDS(filledImage)

private:
    Platform::TweenSequence showSequence, reconnectSequence;
    float fillRatio = 1.0f;
};

}  // namespace Gameplay
