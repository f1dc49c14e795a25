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

// A condition on one parameter, written as "Moving", "!Moving", "RunSpeed > 0.3", "RunSpeed < 0.3" or "IdleIndex = 2".
struct AnimatorCondition {
    enum class Test { Above, Below, Equal, On, Off };
    int32_t parameter = 0;
    Test test = Test::On;
    float value = 0.0f;

    static AnimatorCondition Parse(const std::string& text);
};

struct AnimatorTransition {
    std::optional<std::string> from;  // a state or a group of states; if missing, any state
    std::string to;
    std::optional<std::vector<std::string>> when;  // conditions that must all be true; resets triggers
    std::optional<float> after;                    // share of the state's length that must have played
    std::optional<float> seconds;                  // duration of the blend; 0.15 by default

    FIELDS(from, to, when, after, seconds)

    size_t target = 0;  // index in the layer's states
    std::vector<AnimatorCondition> conditions;
};

// A clip in a blend. The closer the parameter is to `at`, the greater the clip's weight.
struct AnimatorBlend {
    std::string clip;
    float at = 0.0f;

    FIELDS(clip, at)
};

struct AnimatorState {
    std::string name;
    std::optional<std::vector<std::string>> groups;
    std::optional<std::string> clip;  // without clip and blend, the layer shows nothing
    std::optional<std::vector<AnimatorBlend>> blend;
    std::optional<std::string> blendBy;
    std::optional<float> blendSeconds;   // how quickly the blend follows blendBy; 0.08 by default
    std::optional<std::string> speedBy;  // a parameter that multiplies the speed
    std::optional<std::string> timeBy;   // a parameter that sets the position in the clip, from 0 to 1
    std::optional<std::string> paceBy;   // for walking and running: a parameter with the speed in m/s

    FIELDS(name, groups, clip, blend, blendBy, blendSeconds, speedBy, timeBy, paceBy)

    std::vector<std::pair<const AnimationClip*, float>> motions;  // sorted by their position in the blend
    std::vector<AnimatorTransition> transitions;
};

struct AnimatorLayer {
    std::string name;
    std::optional<bool> additive;
    std::optional<float> weight;
    std::optional<std::vector<std::string>> bones;  // the layer moves only these bones and their descendants
    std::vector<AnimatorState> states;              // the layer starts in the first state
    std::vector<AnimatorTransition> transitions;    // the first one whose conditions are true is used

    FIELDS(name, additive, weight, bones, states, transitions)
};

// The states of one kind of character or widget, and the transitions between them. Its file is written by hand.
struct AnimatorController {
    std::string clips;                                 // name of the clips file, without its extension
    std::map<std::string, float> parameters;           // default values; 1 and 0 for true and false
    std::optional<std::vector<std::string>> triggers;  // parameters that are reset by the transition they cause
    std::optional<std::string> mirrorBy;               // a parameter that swaps left and right
    std::vector<AnimatorLayer> layers;

    FIELDS(clips, parameters, triggers, mirrorBy, layers)

    using ClipLoader = std::function<std::shared_ptr<const AnimationClips>(const std::string& name)>;
    // Throws a DataError that says which name in the file is unknown. Without `loadClips`, the clips are read from
    // `files` and aren't shared with other controllers.
    static std::shared_ptr<const AnimatorController> Load(const Marrowvale::IAssetFiles& files, const std::string& name,
                                                          const ClipLoader& loadClips = nullptr);

    bool IsTrigger(int32_t parameter) const;

    std::shared_ptr<const AnimationClips> animations;
};

}  // namespace Platform
