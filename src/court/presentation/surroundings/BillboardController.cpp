/*
 * Copies the camera's viewing direction every frame, wherever the object stands.
 */
#include "court/presentation/surroundings/BillboardController.h"

#include "platform/loop/Engine.h"

namespace Gameplay {

void BillboardController::OnStart() {
    // Replaces a LookTransform that was set earlier, but keeps it if nothing has the tag.
    if (Platform::SceneObject* camera = GetEngine().scenes.FindWithTag("MainCamera")) LookTransform = camera;
}

void BillboardController::OnFrame() {
    if (!LookTransform) return;
    Object().transform.SetRotation(Platform::Quaternion::LookRotation(LookTransform->transform.Forward()));
}

}  // namespace Gameplay
