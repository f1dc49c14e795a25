#include "stage/animation/AnimationClip.h"
#include "platform/data/Fields.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "platform/data/Files.h"
#include "platform/data/JsonRecord.h"
#include "stage/BinaryAsset.h"
#include "stage/assets/ReadAsset.h"

namespace Platform {

namespace {

// Interpolates linearly between two rotations. This is accurate enough for poses that are close together.
Quaternion Mix(Quaternion a, Quaternion b, float t) {
    const float sign = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0.0f ? -1.0f : 1.0f;
    const float s = 1.0f - t, u = t * sign;
    const Quaternion q{a.x * s + b.x * u, a.y * s + b.y * u, a.z * s + b.z * u, a.w * s + b.w * u};
    const float scale = 1.0f / std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return {q.x * scale, q.y * scale, q.z * scale, q.w * scale};
}

}  // namespace

void SkeletonPose::Blend(const SkeletonPose& other, float share) {
    if (share <= 0.0f) return;
    const size_t count = std::min(rotations.size(), other.rotations.size());
    for (size_t i = 0; i < count; ++i) rotations[i] = Mix(rotations[i], other.rotations[i], share);
    position = Lerp(position, other.position, share);
}

float AnimationClip::Wrap(float time) const {
    if (!loop || length <= 0.0f) return Mathf::Clamp(time, 0.0f, length);
    return time - std::floor(time / length) * length;
}

void AnimationClip::ForEachEvent(float from, float to, const std::function<void(const ClipEvent&)>& callback) const {
    if (!loop || length <= 0.0f) {
        for (const ClipEvent& event : events) {
            if (event.time >= from && event.time < to) callback(event);
        }
        return;
    }
    for (float round = std::floor(from / length) * length; round < to; round += length) {
        for (const ClipEvent& event : events) {
            if (round + event.time >= from && round + event.time < to) callback(event);
        }
    }
}

void AnimationClip::Sample(float time, SkeletonPose& pose) const {
    if (frames.empty()) return;
    const auto steps = static_cast<float>(frames.size() - 1);
    const float at = length > 0.0f ? Wrap(time) / length * steps : 0.0f;
    const auto before = static_cast<size_t>(Mathf::FloorToInt(at));
    const size_t after = std::min(before + 1, frames.size() - 1);
    pose = frames[before];
    pose.Blend(frames[after], at - static_cast<float>(before));
}

namespace {

AnimationClip ReadClip(const BinaryAsset& file, const boost::json::object& json, size_t boneCount) {
    AnimationClip clip;
    clip.name = json.at("name").as_string();
    clip.length = json.at("length").to_number<float>();
    clip.loop = json.at("loop").as_bool();
    const auto rotations = file.List<Quaternion>(json.at("rotations"));
    const auto positions = file.List<Vector3>(json.at("positions"));
    if (positions.empty() || rotations.size() != positions.size() * boneCount) {
        throw DataError("clip " + clip.name + " does not match the list of bones in its file");
    }
    for (size_t i = 0; i < positions.size(); ++i) {
        const auto first = rotations.begin() + static_cast<std::ptrdiff_t>(i * boneCount);
        clip.frames.push_back({{first, first + static_cast<std::ptrdiff_t>(boneCount)}, positions[i]});
    }
    for (const auto& event : json.at("events").as_array()) {
        clip.events.push_back({event.at("time").to_number<float>(), std::string(event.at("name").as_string())});
    }
    for (const auto& [name, value] : json.at("curves").as_object()) {
        clip.curves[std::string(name)] = Json::ReadAs<AnimationCurve>(value);
    }
    clip.travel = json.at("travel").to_number<float>();
    clip.tracks = Json::ReadAs<std::vector<PropertyTrack>>(json.at("tracks"));
    return clip;
}

// A clip in a .clips.json file, which is written by hand.
struct WrittenClip {
    float length = 0.0f;
    std::optional<bool> loop;
    std::vector<PropertyTrack> tracks;
    std::optional<std::vector<ClipEvent>> events;

    FIELDS(length, loop, tracks, events)
};

AnimationClips ReadWritten(const std::string& text) {
    AnimationClips clips;
    const auto written = Json::ReadAs<std::map<std::string, WrittenClip>>(Json::ParseDataFile(text));
    for (const auto& [name, clip] : written) {
        clips.clips[name] = {.name = name,
                             .length = clip.length,
                             .loop = clip.loop.value_or(false),
                             .frames = {},
                             .tracks = clip.tracks,
                             .events = clip.events.value_or(std::vector<ClipEvent>{}),
                             .curves = {},
                             .travel = 0.0f};
    }
    return clips;
}

AnimationClips ReadMade(std::string bytes) {
    const BinaryAsset file(std::move(bytes));
    AnimationClips clips;
    clips.bones = boost::json::value_to<std::vector<std::string>>(file.Header().at("bones"));
    for (const auto& json : file.Header().at("clips").as_array()) {
        AnimationClip clip = ReadClip(file, json.as_object(), clips.bones.size());
        clips.clips[clip.name] = std::move(clip);
    }
    return clips;
}

}  // namespace

std::shared_ptr<const AnimationClips> AnimationClips::Load(const Marrowvale::IAssetFiles& files,
                                                           const std::string& name) {
    const bool isMade = files.Contains(AssetName(name) + ".clips");
    const std::string file = name + (isMade ? ".clips" : ".clips.json");
    std::string bytes = ReadAsset(files, file);
    try {
        auto clips = std::make_shared<AnimationClips>(isMade ? ReadMade(std::move(bytes)) : ReadWritten(bytes));
        for (auto& [name, clip] : clips->clips) std::ranges::stable_sort(clip.events, {}, &ClipEvent::time);
        return clips;
    } catch (const std::exception& error) {
        throw DataError(file + ": " + error.what());
    }
}

}  // namespace Platform
