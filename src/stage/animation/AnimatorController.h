#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "stage/animation/AnimationClip.h"
#include "stage/animation/AnimatorId.h"

namespace Platform {

// A test of one parameter, written as "Moving", "!Moving", "RunSpeed > 0.3", "RunSpeed < 0.3" or "IdleIndex = 2".
struct AnimatorCondition {
    enum class Test { Above, Below, Equal, On, Off };
    int32_t parameter = 0;
    Test test = Test::On;
    float value = 0.0f;

    static AnimatorCondition Parse(const std::string& text);
};

struct AnimatorTransition {
    std::optional<std::string> from;  // a state or a group of them; none: from any other state
    std::string to;
    std::optional<std::vector<std::string>> when;  // all of them; a trigger is used up
    std::optional<float> after;                    // and not before this share of the state's length
    std::optional<float> seconds;                  // of the change; 0.15 unless told

    FIELDS(from, to, when, after, seconds)

    size_t target = 0;  // among the layer's states
    std::vector<AnimatorCondition> conditions;
};

// Clips side by side, mixed by how near a parameter is to each.
struct AnimatorBlend {
    std::string clip;
    float at = 0.0f;

    FIELDS(clip, at)
};

struct AnimatorState {
    std::string name;
    std::optional<std::vector<std::string>> groups;
    std::optional<std::string> clip;  // neither clip nor blend: the layer shows nothing
    std::optional<std::vector<AnimatorBlend>> blend;
    std::optional<std::string> blendBy;
    std::optional<float> blendSeconds;   // how fast the blend follows that; 0.08 unless told
    std::optional<std::string> speedBy;  // a parameter that multiplies the speed
    std::optional<std::string> timeBy;   // a parameter that is the share of the length that has played
    std::optional<std::string> paceBy;   // of gaits: a parameter that is the speed over the ground, in m/s

    FIELDS(name, groups, clip, blend, blendBy, blendSeconds, speedBy, timeBy, paceBy)

    std::vector<std::pair<const AnimationClip*, float>> motions;  // in the order of their places
    std::vector<AnimatorTransition> transitions;
};

struct AnimatorLayer {
    std::string name;
    std::optional<bool> additive;
    std::optional<float> weight;
    std::optional<std::vector<std::string>> bones;  // it moves only these and what hangs on them
    std::vector<AnimatorState> states;              // it begins with the first
    std::vector<AnimatorTransition> transitions;    // the first that fits is taken

    FIELDS(name, additive, weight, bones, states, transitions)
};

// The states that a kind of character can be in, and what leads from one to the other: a text file that people edit.
struct AnimatorController {
    std::string clips;                                 // animations/NAME.clips
    std::map<std::string, float> parameters;           // with their defaults; 1 and 0 for what is on or off
    std::optional<std::vector<std::string>> triggers;  // parameters that the transition which they cause switches off
    std::optional<std::string> mirrorBy;               // a parameter that exchanges left and right
    std::vector<AnimatorLayer> layers;

    FIELDS(clips, parameters, triggers, mirrorBy, layers)

    using ClipLoader = std::function<std::shared_ptr<const AnimationClips>(const std::string& name)>;
    // Throws a DataError that names what refers to nothing. Without a loader the clips are read for it alone.
    static std::shared_ptr<const AnimatorController> Load(const Marrowvale::IAssetFiles& files, const std::string& name,
                                                          const ClipLoader& loadClips = nullptr);

    bool IsTrigger(int32_t parameter) const;

    std::shared_ptr<const AnimationClips> animations;
};

}  // namespace Platform
