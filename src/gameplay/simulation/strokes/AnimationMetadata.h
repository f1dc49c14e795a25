#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "gameplay/simulation/strokes/AnimatorGraph.h"
#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

// The animation in which a player waits for the ball, ready to swing.
struct PrepareAnimationInfo {
    std::string Name;
    float PrepareDuration = 0.0f;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("prepareDuration", self.PrepareDuration);
    }
};

struct SwingAnimationInfo {
    std::string Name;
    float StrokeAnimationDuration = 0.0f;
    float StrokeContactTime = 0.0f;       // when the racket hits the ball, in seconds after the start of the swing
    Platform::AnimationCurve RootMotion;  // how far the character moves, in centimetres; can be empty

    // Returns how far the character moves during the swing, in metres.
    float RecoverDistance() const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("strokeAnimationDuration", self.StrokeAnimationDuration);
        visit("strokeContactTime", self.StrokeContactTime);
        visit("rootMotion", self.RootMotion);
    }
};

// Assigns an animation to a state of the character animator.
struct AnimationMapInfo {
    std::string Name;  // the path of the animator state
    std::string AnimationName;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("animationName", self.AnimationName);
    }
};

// Selects the animations for a stroke and provides their durations. The durations decide when the racket hits the ball,
// so client and server must load the same file.
class AnimationMetadata {
public:
    // The next two functions return null if there is no animation for such a stroke.
    const PrepareAnimationInfo* FindPrepare(StrokeType type) const;
    const SwingAnimationInfo* FindSwing(StrokeType type) const;

    // The next two functions return the flags of the animator state that is used for such a stroke.
    StrokeType PrepareState(StrokeType type) const { return known->prepareMachine.graph.Traverse(type); }
    StrokeType SwingState(StrokeType type) const { return known->swingMachine.graph.Traverse(type); }

    // Throws a DataError if a state refers to an unknown animation.
    void OnLoaded();

    FIELDS(prepares, swings, prepareStates, swingStates)

private:
    // A tree of animator states, and the animation of each state. The keys of `animations` are the states' stroke
    // flags, and the values are indices in `prepares` or `swings`.
    struct StateMachine {
        AnimatorGraph graph;
        std::unordered_map<StrokeType, size_t> animations;
    };
    template <class Animation>
    static StateMachine Build(const std::vector<AnimationMapInfo>& states, const std::vector<Animation>& animations);
    template <class Animation>
    static const Animation* Find(const StateMachine& machine, const std::vector<Animation>& animations,
                                 StrokeType type);

    struct Animations {
        std::vector<PrepareAnimationInfo> prepares;
        std::vector<SwingAnimationInfo> swings;
        StateMachine prepareMachine, swingMachine;
    };

    // The next four members contain the data of the file until OnLoaded moves it into `known`, which all copies of this
    // object share.
    std::vector<PrepareAnimationInfo> prepares;
    std::vector<SwingAnimationInfo> swings;
    std::vector<AnimationMapInfo> prepareStates;
    std::vector<AnimationMapInfo> swingStates;
    std::shared_ptr<const Animations> known = std::make_shared<const Animations>();
};

}  // namespace Gameplay
