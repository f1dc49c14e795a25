#include "stage/animation/PropertyTrack.h"

#include "core/logging/Logger.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

namespace {

float* Component(Vector3& vector, char name) {
    return name == 'x' ? &vector.x : name == 'y' ? &vector.y : name == 'z' ? &vector.z : nullptr;
}

bool WriteTransform(Transform& transform, std::string_view property, float value) {
    if (property == "scale") {
        transform.localScale = Vector3::One * value;
        return true;
    }
    const size_t dot = property.size() - std::min<size_t>(property.size(), 2);
    if (property.substr(dot, 1) != ".") return false;
    const std::string_view group = property.substr(0, dot);
    Vector3 euler = group == "rotation" ? transform.localRotation.ToEuler() : Vector3{};
    Vector3* vector = group == "position" ? &transform.localPosition
                      : group == "scale"  ? &transform.localScale
                                          : nullptr;
    if (group == "rotation") vector = &euler;
    float* component = vector ? Component(*vector, property.back()) : nullptr;
    if (!component) return false;
    *component = value;
    if (group == "rotation") transform.localRotation = Quaternion::Euler(euler);
    return true;
}

bool WriteProperty(SceneObject& object, std::string_view property, float value) {
    if (property == "active") {
        object.SetActive(value >= 0.5f);
        return true;
    }
    if (WriteTransform(object.transform, property, value)) return true;
    std::vector<IAnimated*> animated;
    object.CollectOwn(animated);
    for (IAnimated* behaviour : animated) {
        if (behaviour->SetAnimated(property, value)) return true;
    }
    return false;
}

}  // namespace

void PropertyWriter::Write(SceneObject& root, const std::vector<PropertyTrack>& tracks, float time) {
    for (const PropertyTrack& track : tracks) Write(root, track, track.curve.Evaluate(time));
}

void PropertyWriter::Write(SceneObject& root, const PropertyTrack& track, float value) {
    const auto [known, added] = targets.try_emplace(&track);
    if (added) known->second = track.path.empty() ? &root : root.Find(track.path);
    SceneObject* target = known->second.Get();
    const bool written = target && WriteProperty(*target, track.property, value);
    if (added && !written) {
        Logger::LogError("A clip animates {Property} of {Path}, which does not exist in {Object}", track.property,
                         track.path, root.name);
    }
}

}  // namespace Platform
