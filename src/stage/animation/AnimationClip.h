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

// A pose of a skeleton: the rotation of each bone relative to its parent, and the position of the first bone.
struct SkeletonPose {
    std::vector<Quaternion> rotations;
    Vector3 position;

    // Blends this pose towards another one. A share of 1 gives the other pose.
    void Blend(const SkeletonPose& other, float share);
};

struct ClipEvent {
    float time = 0.0f;
    std::string name;

    FIELDS(time, name)
};

// An animation, either of a skeleton, stored as poses at equal intervals, or of any properties of objects.
struct AnimationClip {
    std::string name;
    float length = 0.0f;
    bool loop = false;
    std::vector<SkeletonPose> frames;
    std::vector<PropertyTrack> tracks;
    std::vector<ClipEvent> events;  // sorted by time
    // Curves by parameter name. While the clip plays, they replace the values of the animator's float parameters.
    std::map<std::string, AnimationCurve> curves;
    float travel = 0.0f;  // for walking and running: speed over the ground in m/s

    // Calculates the pose at this time. Beyond the clip's end, a loop starts over; other clips keep their last pose.
    void Sample(float time, SkeletonPose& pose) const;
    float Wrap(float time) const;
    // Calls back for each event at or after `from` and before `to`. The events of a loop occur in each round.
    void ForEachEvent(float from, float to, const std::function<void(const ClipEvent&)>& callback) const;
};

// The animations of one kind of character or widget. They are stored in NAME.clips, which tools/assets/clips.py
// generates for skeletons, or in NAME.clips.json, which is written by hand:
//
//   { "Open": { "length": 0.3, "tracks": [{ "path": "Panel", "property": "scale", "curve": [[0, 0], [0.3, 1]] }] } }
struct AnimationClips {
    std::vector<std::string> bones;
    std::map<std::string, AnimationClip, std::less<>> clips;

    // Loads a file, given its name without the extension. Throws a DataError if the file is missing or invalid.
    static std::shared_ptr<const AnimationClips> Load(const Marrowvale::IAssetFiles& files, const std::string& name);

    const AnimationClip* Find(std::string_view name) const {
        const auto found = clips.find(name);
        return found == clips.end() ? nullptr : &found->second;
    }
};

}  // namespace Platform
