#pragma once

#include "platform/scene/SceneObject.h"
#include "ui/views/Framework.h"

namespace Utils {

// Into the scene in which the screens live.
inline void MoveToRootScene(Platform::SceneObject& object) {
    object.MoveTo(Marrowvale::UI::Framework::Of(object.GetEngine()).RootScene());
}

}  // namespace Utils
