#pragma once

#include <unordered_map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/AnimatorController.h"

namespace Platform {

// Animates the bones of a skeleton, or other properties of this behaviour's object and its descendants. An
// AnimatorController defines the animation's states and the transitions between them. Parameters and states are
// identified by the AnimatorId of their names. Animators run before other OnLateFrame callbacks, so that these can
// still correct the pose.
class Animator : public Behaviour {
public:
    explicit Animator(std::shared_ptr<const AnimatorController> controller = nullptr);

    float speed = 1.0f;  // if 0, the animation is paused

    // Raised when a clip reaches one of its events, such as a footstep. The argument is the event's name.
    Event<const std::string&> onClipEvent;
    // Raised when the animator leaves a state. The argument is the state's id.
    Event<int32_t> onStateExit;

    // Replaces the controller. The animator starts in the new controller's initial states, with default parameters.
    void SetController(std::shared_ptr<const AnimatorController> newController);
    // Returns to the initial states, and resets all parameters to their defaults.
    void Rebind();
    // Resets all parameters to their defaults. The current states remain active until a transition ends them as usual.
    void ResetParameters();

    void SetBool(int32_t id, bool value) { parameters[id] = value ? 1.0f : 0.0f; }
    void SetInteger(int32_t id, int value) { parameters[id] = static_cast<float>(value); }
    void SetFloat(int32_t id, float value) { parameters[id] = value; }
    void SetTrigger(int32_t id) { SetBool(id, true); }
    void ResetTrigger(int32_t id) { SetBool(id, false); }
    // Returns a parameter's value. While a clip with a curve for this parameter is playing, returns the curve's value
    // instead.
    float GetFloat(int32_t id) const;
    bool GetBool(int32_t id) const { return GetFloat(id) != 0.0f; }
    int GetInteger(int32_t id) const { return Mathf::RoundToInt(GetFloat(id)); }

    float GetLayerWeight(size_t layer) const { return layers.at(layer).weight; }
    void SetLayerWeight(size_t layer, float weight) { layers.at(layer).weight = weight; }

    // Changes to a state immediately. normalizedTime is where its animation starts: 0 is the beginning, and 1 is the
    // end.
    void Play(int32_t state, size_t layer = 0, float normalizedTime = 0.0f);
    // Returns the clip with the greatest weight in the layer's current state, or null if the state has no clip.
    const AnimationClip* CurrentClip(size_t layer = 0) const;
    // Returns the clips that are blended in the layer's current state, and their weights.
    std::vector<std::pair<const AnimationClip*, float>> CurrentClips(size_t layer) const;
    size_t LayerCount() const { return layers.size(); }
    int32_t CurrentState(size_t layer = 0) const;
    // Returns the position of a part of the character at a certain time in a clip. The position is relative to this
    // object.
    Vector3 PlaceAt(const SceneObject& part, const AnimationClip& clip, float time) const;

    // Advances the animation by this many seconds, and shows the new pose immediately. To show only the effect of
    // changed parameters, pass 0.
    void Update(float seconds);

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    struct Playing {
        const AnimatorState* state = nullptr;
        float normalizedTime = 0.0f;
        float place = 0.0f;  // follows the value of the state's blend parameter gradually, so that limbs don't jump
    };
    struct Layer {
        const AnimatorLayer* told = nullptr;
        float weight = 1.0f;
        std::vector<bool> moves;  // for each bone, true if the layer moves it
        Playing current, previous;
        float faded = 0.0f, fadeSeconds = 0.0f;  // the transition's progress and length, in seconds
        // If a transition is interrupted, `frozen` keeps the pose of that moment, and the next transition starts from
        // it.
        SkeletonPose pose, frozen;
        bool fromFrozen = false;
        float shown = 1.0f, shownBefore = 1.0f;  // the layer's opacity, which is 0 in a state without a clip
    };

    void BindSkeleton();
    void Enter(Layer& layer, const AnimatorState& state, float normalizedTime, float seconds);
    bool Fits(const AnimatorTransition& transition, const Playing& playing) const;
    void FollowTransitions(Layer& layer);
    float WantedPlace(const AnimatorState& state) const;
    float Length(const Playing& playing) const;
    float Speed(const Playing& playing) const;
    void Advance(Playing& playing, float seconds, bool tells);
    void Sample(const Playing& playing, SkeletonPose& pose) const;
    void EvaluateLayer(Layer& layer);
    void ReadCurves();
    bool IsMirrored() const { return controller->mirrorBy && GetBool(AnimatorId(*controller->mirrorBy)); }
    Quaternion TurnOf(size_t bone, const SkeletonPose& pose) const;
    Vector3 PlaceOfFirst(const SkeletonPose& pose) const;
    void Apply(const Layer& layer, SkeletonPose& pose) const;
    void Show(const SkeletonPose& pose);
    void WriteProperties();

    std::shared_ptr<const AnimatorController> controller;
    std::unordered_map<int32_t, float> parameters, curves;
    std::vector<Layer> layers;
    std::vector<Ref<SceneObject>> bones;
    std::vector<size_t> partners;  // for each bone, the same bone on the other side of the body, or the bone itself
    SkeletonPose result;
    PropertyWriter writer;
};

}  // namespace Platform
