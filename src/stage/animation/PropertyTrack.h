#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/scene/Ref.h"
#include "stage/animation/IAnimated.h"

namespace Platform {

class Behaviour;
class SceneObject;

// Defines how one property of an object changes while a clip plays. All objects have the properties "position.x",
// "rotation.z" (in degrees), "scale.y", "scale" (all three axes) and "active". Behaviours that implement IAnimated add
// more properties, for example:
//
//   on a canvas   "alpha", "color.r", "fill" (of a picture), "width", "height", "offset.x" (from the original position)
//   in the world  "alpha", and values of the renderer's shader, such as "_Fill" or "_Color.a"
struct PropertyTrack {
    std::string path;  // the path below the animated object; empty for this object itself
    std::string property;
    AnimationCurve curve;

    FIELDS(path, property, curve)
};

// Applies the values of tracks to `root` and its descendants. If an object or a property doesn't exist, logs this once.
class PropertyWriter {
public:
    void Write(SceneObject& root, const std::vector<PropertyTrack>& tracks, float time);
    void Write(SceneObject& root, const PropertyTrack& track, float value);

private:
    std::unordered_map<const PropertyTrack*, Ref<SceneObject>> targets;
};

}  // namespace Platform
