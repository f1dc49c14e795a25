#include "scene/behaviours/ChildDetachUpdaterUtil.h"

#include "scene/behaviours/SceneObjectExtensionUtil.h"

namespace Utils {

void ChildDetachUpdaterUtil::OnCreated() {
    if (!targetObject) return;
    Platform::Transform& transform = targetObject->transform;
    transform.localScale = transform.Scale();
    const Platform::Vector3 position = transform.Position();
    const Platform::Quaternion rotation = transform.Rotation();
    MoveToRootScene(*targetObject);
    transform.localPosition = position;
    transform.localRotation = rotation;
}

}  // namespace Utils
