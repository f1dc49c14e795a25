#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/math/Quaternion.h"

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
};

// A movement of a skeleton, as poses at even distances of time.
struct AnimationClip {
    std::string name;
    float length = 0.0f;
    bool loop = false;
    std::vector<SkeletonPose> frames;
    std::vector<ClipEvent> events;
    std::map<std::string, float> curves;  // what an animator shows as its float parameters while the clip plays

    // The time may be beyond the end, where a loop starts again and any other clip stays.
    void Sample(float time, SkeletonPose& pose) const;
};

// The movements of one kind of skeleton, as tools/assets/clips.py makes them.
struct AnimationClips {
    std::vector<std::string> bones;
    std::map<std::string, AnimationClip, std::less<>> clips;

    // Throws a DataError for a file that is not what it should be.
    static std::shared_ptr<const AnimationClips> Load(const std::filesystem::path& path);

    const AnimationClip* Find(std::string_view name) const {
        const auto found = clips.find(name);
        return found == clips.end() ? nullptr : &found->second;
    }
};

}  // namespace Platform
