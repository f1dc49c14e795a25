#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/bundles/IAssetFiles.h"
#include "platform/data/Fields.h"
#include "platform/math/Quaternion.h"
#include "stage/animation/PropertyTrack.h"

namespace Platform {

// A pose of a skeleton. It consists of the rotation of each bone, relative to the bone's parent, and the position of
// the first bone.
struct SkeletonPose {
    std::vector<Quaternion> rotations;
    Vector3 position;

    // Blends another pose into this one. If `share` is 1, the result is the other pose.
    void Blend(const SkeletonPose& other, float share);
};

struct ClipEvent {
    float time = 0.0f;
    std::string name;

    FIELDS(time, name)
};

// An animation. `frames` contains the poses of a skeleton at equal intervals. `tracks` defines how properties of
// objects change.
struct AnimationClip {
    std::string name;
    float length = 0.0f;
    bool loop = false;
    std::vector<SkeletonPose> frames;
    std::vector<PropertyTrack> tracks;
    std::vector<ClipEvent> events;  // sorted by time
    // Curves that replace the values of the animator's float parameters while the clip plays. The keys are the
    // parameters' names.
    std::map<std::string, AnimationCurve> curves;
    float travel = 0.0f;  // for walking and running: the speed over the ground, in m/s

    // Returns the pose at this time. After the clip's end, a loop starts again, and other clips keep their last pose.
    void Sample(float time, SkeletonPose& pose) const;
    float Wrap(float time) const;
    // Calls the callback for each event at or after the time `from` and before the time `to`. In a loop, the events
    // occur again in each repetition.
    void ForEachEvent(float from, float to, const std::function<void(const ClipEvent&)>& callback) const;
};

// The animations of one kind of character or widget. They are stored in one of two kinds of files. For skeletons,
// tools/assets/clips.py generates NAME.clips. All others are written by hand, in NAME.clips.json:
//
//   { "Open": { "length": 0.3, "tracks": [{ "path": "Panel", "property": "scale", "curve": [[0, 0], [0.3, 1]] }] } }
struct AnimationClips {
    std::vector<std::string> bones;
    std::map<std::string, AnimationClip, std::less<>> clips;

    // Loads the file with this name, which is given without its extension. Throws a DataError if the file is missing or
    // invalid.
    static std::shared_ptr<const AnimationClips> Load(const Marrowvale::IAssetFiles& files, const std::string& name);

    const AnimationClip* Find(std::string_view name) const {
        const auto found = clips.find(name);
        return found == clips.end() ? nullptr : &found->second;
    }
};

}  // namespace Platform
