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

// How a skeleton stands: the turn of each bone relative to its parent, and the place of the first bone.
struct SkeletonPose {
    std::vector<Quaternion> rotations;
    Vector3 position;

    // Moves a share of the way towards another pose.
    void Blend(const SkeletonPose& other, float share);
};

struct ClipEvent {
    float time = 0.0f;
    std::string name;

    FIELDS(time, name)
};

// A movement: of a skeleton, as poses at even distances of time, or of any values of objects.
struct AnimationClip {
    std::string name;
    float length = 0.0f;
    bool loop = false;
    std::vector<SkeletonPose> frames;
    std::vector<PropertyTrack> tracks;
    std::vector<ClipEvent> events;  // in the order of their times
    // What an animator shows as its float parameters while the clip plays.
    std::map<std::string, AnimationCurve> curves;
    float travel = 0.0f;  // of a gait: how fast its feet cover the ground, in m/s

    // The time may be beyond the end, where a loop starts again and any other clip stays.
    void Sample(float time, SkeletonPose& pose) const;
    float Wrap(float time) const;
    // Those from one moment up to another, as often as a loop passes them.
    void ForEachEvent(float from, float to, const std::function<void(const ClipEvent&)>& callback) const;
};

// The movements of one kind of figure or widget: NAME.clips, as tools/assets/clips.py makes it for skeletons, or
// NAME.clips.json, which people write:
//
//   { "Open": { "length": 0.3, "tracks": [{ "path": "Panel", "property": "scale", "curve": [[0, 0], [0.3, 1]] }] } }
struct AnimationClips {
    std::vector<std::string> bones;
    std::map<std::string, AnimationClip, std::less<>> clips;

    // The path is without its ending. Throws a DataError for a file that is not what it should be.
    static std::shared_ptr<const AnimationClips> Load(const Marrowvale::IAssetFiles& files, const std::string& name);

    const AnimationClip* Find(std::string_view name) const {
        const auto found = clips.find(name);
        return found == clips.end() ? nullptr : &found->second;
    }
};

}  // namespace Platform
