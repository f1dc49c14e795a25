#pragma once

#include "platform/scene/SceneObject.h"
#include "ui/views/Framework.h"

namespace Utils {

// Moves an object to the scene that contains the screens.
inline void MoveToRootScene(Platform::SceneObject& object) {
    object.MoveTo(Marrowvale::UI::Framework::Of(object.GetEngine()).RootScene());
}

}  // namespace Utils
