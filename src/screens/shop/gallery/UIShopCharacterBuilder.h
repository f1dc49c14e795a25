#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/rendering/Camera.h"

namespace Marrowvale {

// Films a character for a view of the shop: his head stays in the middle, as near as he wants it.
class UIShopCharacterBuilder final : public Platform::Behaviour {
public:
    using Character = Gameplay::CharacterCustomizationController;

    Platform::Ref<Platform::SceneObject> rootCharacterTransform;
    Platform::Ref<Platform::Camera> camera;  // the only one that sees him

    // In place of the one before, who goes.
    void Setup(Character& newCharacter);
    void OnLateFrame() override;
    int Order() const override { return 900; }

private:
    Platform::Ref<Character> character;
    Platform::Vector3 initialCameraPos;
    Platform::Rect initialCameraViewRect;
};

}  // namespace Marrowvale
