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

// A condition that a parameter must meet. It is written as "Moving", "!Moving", "RunSpeed > 0.3", "RunSpeed < 0.3" or
// "IdleIndex = 2".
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
    std::optional<std::vector<std::string>> when;  // all of these conditions must be true
    std::optional<float> after;                    // the fraction of the state's animation that must have played
    std::optional<float> seconds;                  // how long the poses are blended; 0.15 by default

    FIELDS(from, to, when, after, seconds)

    size_t target = 0;  // the index of the state `to` in the layer
    std::vector<AnimatorCondition> conditions;
};

// One of several clips that are blended, depending on a parameter. The closer the parameter is to `at`, the greater
// this clip's weight.
struct AnimatorBlend {
    std::string clip;
    float at = 0.0f;

    FIELDS(clip, at)
};

struct AnimatorState {
    std::string name;
    std::optional<std::vector<std::string>> groups;
    std::optional<std::string> clip;  // without a clip or a blend, the layer has no effect in this state
    std::optional<std::vector<AnimatorBlend>> blend;
    std::optional<std::string> blendBy;
    std::optional<float> blendSeconds;   // how quickly the blend follows the parameter blendBy; 0.08 by default
    std::optional<std::string> speedBy;  // the name of a parameter by which the speed is multiplied
    std::optional<std::string> timeBy;   // the name of a parameter that sets the position in the clip, from 0 to 1
    std::optional<std::string> paceBy;   // the name of a parameter with the speed in m/s; the steps are matched to it

    FIELDS(name, groups, clip, blend, blendBy, blendSeconds, speedBy, timeBy, paceBy)

    std::vector<std::pair<const AnimationClip*, float>> motions;  // the clips, sorted by their `at`
    std::vector<AnimatorTransition> transitions;
};

struct AnimatorLayer {
    std::string name;
    std::optional<bool> additive;
    std::optional<float> weight;
    std::optional<std::vector<std::string>> bones;  // the layer moves only these bones and their descendants
    std::vector<AnimatorState> states;              // the layer starts in the first of these states
    std::vector<AnimatorTransition> transitions;    // the first transition whose conditions are true is used

    FIELDS(name, additive, weight, bones, states, transitions)
};

// Defines the states of one kind of character or widget, and the transitions between them. It is read from a file that
// is written by hand.
struct AnimatorController {
    std::string clips;                                 // the name of the clips file, without its extension
    std::map<std::string, float> parameters;           // their default values; 1 means true, and 0 means false
    std::optional<std::vector<std::string>> triggers;  // these parameters are reset after they have caused a transition
    std::optional<std::string> mirrorBy;               // while this parameter is true, left and right are swapped
    std::vector<AnimatorLayer> layers;

    FIELDS(clips, parameters, triggers, mirrorBy, layers)

    using ClipLoader = std::function<std::shared_ptr<const AnimationClips>(const std::string& name)>;
    // Loads a controller. Throws a DataError if the file contains an unknown name. To share clips with other
    // controllers, pass a `loadClips` that returns them. Otherwise, the clips are read from `files`.
    static std::shared_ptr<const AnimatorController> Load(const Marrowvale::IAssetFiles& files, const std::string& name,
                                                          const ClipLoader& loadClips = nullptr);

    bool IsTrigger(int32_t parameter) const;

    std::shared_ptr<const AnimationClips> animations;
};

}  // namespace Platform
