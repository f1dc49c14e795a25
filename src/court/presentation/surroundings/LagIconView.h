#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The icon above a player with a bad connection. When the icon is enabled, it grows to its full size, and its bars
// blink, like the icon of a device that is searching for a network.
class LagIconView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> filledImage;  // drawn on top of a pale copy of the same icon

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
