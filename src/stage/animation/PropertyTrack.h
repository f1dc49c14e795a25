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

// How one value of an object changes while a clip plays. Objects themselves have "position.x", "rotation.z"
// (degrees), "scale.y", "scale" (all three) and "active"; everything else belongs to a behaviour that is IAnimated:
//
//   on a canvas   "alpha", "color.r", "fill" of a picture, "offset.x" from its place, "width", "height"
//   in the world  "alpha", and "_Fill" or "_Color.a", which are values of its renderer's shader
struct PropertyTrack {
    std::string path;  // below the animated object; empty for the object itself
    std::string property;
    AnimationCurve curve;

    FIELDS(path, property, curve)
};

// Writes tracks into the objects below one. What a track names but the objects lack is logged once.
class PropertyWriter {
public:
    void Write(SceneObject& root, const std::vector<PropertyTrack>& tracks, float time);
    void Write(SceneObject& root, const PropertyTrack& track, float value);

private:
    std::unordered_map<const PropertyTrack*, Ref<SceneObject>> targets;
};

}  // namespace Platform
