#include "screens/shop/gallery/UIShopCharacterBuilder.h"

#include "scene/screens/VisibleDuringRenderSetterUtil.h"

namespace Marrowvale {

using Platform::Vector3;

void UIShopCharacterBuilder::Setup(Character& newCharacter) {
    if (character) character->Object().Destroy();
    character = &newCharacter;
    initialCameraPos = camera->Object().transform.localPosition;
    initialCameraViewRect = camera->viewport;
    character->Object().SetParent(*rootCharacterTransform);
    character->ForceAlphaOne();
    auto* visibility = camera->Object().Get<Utils::VisibleDuringRenderSetterUtil>();
    if (!visibility) visibility = &camera->Object().Add<Utils::VisibleDuringRenderSetterUtil>();
    visibility->SetTargetVisibleCallback([shown = character](bool visible) {
        if (shown) shown->SetVisible(visible);
    });
}

void UIShopCharacterBuilder::OnLateFrame() {
    if (!character) return;
    const Gameplay::CharacterTraits& traits = character->traits;
    auto& figure = character->Object().transform;
    figure.localRotation = {};
    figure.localScale = Vector3::One;
    figure.localPosition = {0.0f, traits.UIHeightAdjust, 0.0f};

    auto& eye = camera->Object().transform;
    eye.localPosition = initialCameraPos +
                        Vector3(0.0f, traits.CameraHeightWhenLookAtCharacter, traits.CameraDistanceWhenLookAtCharacter);
    camera->viewport = initialCameraViewRect;
    camera->viewport.x += traits.CameraPivotWhenLookAtCharacter;
    eye.SetRotation(Platform::Quaternion::LookRotation(character->headGizmo->transform.Position() - eye.Position()));
}

}  // namespace Marrowvale
