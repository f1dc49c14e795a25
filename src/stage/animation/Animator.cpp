#include "stage/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"

namespace Platform {

namespace {

constexpr float UsualChangeSeconds = 0.15f, UsualBlendSeconds = 0.08f;

// The two clips to blend for the current value of a state's blend parameter. `share` is the weight of `after`.
struct Neighbours {
    const AnimationClip* before;
    const AnimationClip* after;
    float share;
};

Neighbours FindNeighbours(const AnimatorState& state, float place) {
    const auto& motions = state.motions;
    size_t after = 0;
    while (after + 1 < motions.size() && motions[after].second < place) ++after;
    const size_t before = after > 0 ? after - 1 : 0;
    return {motions[before].first, motions[after].first,
            Mathf::InverseLerp(motions[before].second, motions[after].second, place)};
}

}  // namespace

Animator::Animator(std::shared_ptr<const AnimatorController> usedController) : controller(std::move(usedController)) {}

void Animator::OnCreated() {
    if (controller) SetController(controller);
}

void Animator::SetController(std::shared_ptr<const AnimatorController> newController) {
    controller = std::move(newController);
    BindSkeleton();
    Rebind();
}

void Animator::BindSkeleton() {
    bones.clear();
    partners.clear();
    const std::vector<std::string>& names = controller->animations->bones;
    for (const std::string& name : names) {
        bones.push_back(Object().Find(name));
        std::string partner = name;
        if (name.starts_with("R_")) partner[0] = 'L';
        if (name.starts_with("L_")) partner[0] = 'R';
        const auto other = std::ranges::find(names, partner);
        partners.push_back(
            static_cast<size_t>((other == names.end() ? std::ranges::find(names, name) : other) - names.begin()));
    }
}

void Animator::ResetParameters() {
    parameters.clear();
    for (const auto& [name, value] : controller->parameters) parameters[AnimatorId(name)] = value;
}

void Animator::Rebind() {
    ResetParameters();
    curves.clear();
    layers.clear();
    for (const AnimatorLayer& told : controller->layers) {
        Layer& layer = layers.emplace_back();
        layer.told = &told;
        layer.weight = told.weight.value_or(1.0f);
        layer.current = {&told.states.front(), 0.0f, WantedPlace(told.states.front())};
        for (const Ref<SceneObject>& bone : bones) {
            bool moves = !told.bones;
            for (const SceneObject* object = bone.Get(); object && !moves; object = object->Parent()) {
                moves = std::ranges::find(*told.bones, object->name) != told.bones->end();
            }
            layer.moves.push_back(moves);
        }
    }
}

float Animator::GetFloat(int32_t id) const {
    if (const auto curve = curves.find(id); curve != curves.end()) return curve->second;
    const auto known = parameters.find(id);
    return known == parameters.end() ? 0.0f : known->second;
}

void Animator::Enter(Layer& layer, const AnimatorState& state, float normalizedTime, float seconds) {
    const bool changing = layer.faded < layer.fadeSeconds;
    if (changing) layer.frozen = layer.pose;
    layer.fromFrozen = changing;
    layer.shownBefore = layer.shown;
    const Playing left = layer.current;
    layer.previous = left;
    layer.current = {&state, normalizedTime, WantedPlace(state)};
    layer.faded = 0.0f;
    layer.fadeSeconds = seconds;
    onStateExit(AnimatorId(left.state->name));
}

void Animator::Play(int32_t state, size_t layerIndex, float normalizedTime) {
    if (layerIndex >= layers.size()) return;
    Layer& layer = layers[layerIndex];
    for (const AnimatorState& known : layer.told->states) {
        if (AnimatorId(known.name) == state) return Enter(layer, known, normalizedTime, 0.0f);
    }
}

const AnimationClip* Animator::CurrentClip(size_t layer) const {
    if (layer >= layers.size() || layers[layer].current.state->motions.empty()) return nullptr;
    const Neighbours near = FindNeighbours(*layers[layer].current.state, layers[layer].current.place);
    return near.share > 0.5f ? near.after : near.before;
}

std::vector<std::pair<const AnimationClip*, float>> Animator::CurrentClips(size_t layer) const {
    const Playing& playing = layers.at(layer).current;
    if (playing.state->motions.empty()) return {};
    const Neighbours near = FindNeighbours(*playing.state, playing.place);
    if (near.share <= 0.0f || near.after == near.before) return {{near.before, 1.0f}};
    return {{near.before, 1.0f - near.share}, {near.after, near.share}};
}

int32_t Animator::CurrentState(size_t layer) const { return AnimatorId(layers.at(layer).current.state->name); }

bool Animator::Fits(const AnimatorTransition& transition, const Playing& playing) const {
    if (transition.after && playing.normalizedTime < *transition.after) return false;
    return std::ranges::all_of(transition.conditions, [this](const AnimatorCondition& condition) {
        const float value = GetFloat(condition.parameter);
        switch (condition.test) {
            case AnimatorCondition::Test::Above: return value > condition.value;
            case AnimatorCondition::Test::Below: return value < condition.value;
            case AnimatorCondition::Test::Equal: return value == condition.value;
            case AnimatorCondition::Test::On: return value != 0.0f;
            case AnimatorCondition::Test::Off: return value == 0.0f;
        }
        return false;
    });
}

void Animator::FollowTransitions(Layer& layer) {
    for (const AnimatorTransition& transition : layer.current.state->transitions) {
        if (!Fits(transition, layer.current)) continue;
        for (const AnimatorCondition& condition : transition.conditions) {
            if (controller->IsTrigger(condition.parameter)) ResetTrigger(condition.parameter);
        }
        return Enter(layer, layer.told->states[transition.target], 0.0f,
                     transition.seconds.value_or(UsualChangeSeconds));
    }
}

float Animator::WantedPlace(const AnimatorState& state) const {
    if (!state.blend) return 0.0f;
    return Mathf::Clamp(GetFloat(AnimatorId(*state.blendBy)), state.motions.front().second,
                        state.motions.back().second);
}

float Animator::Length(const Playing& playing) const {
    const AnimatorState& state = *playing.state;
    if (state.motions.empty()) return 0.0f;
    const Neighbours near = FindNeighbours(state, playing.place);
    return Mathf::Lerp(near.before->length, near.after->length, near.share);
}

float Animator::Speed(const Playing& playing) const {
    const AnimatorState& state = *playing.state;
    const float told = state.speedBy ? GetFloat(AnimatorId(*state.speedBy)) : 1.0f;
    if (!state.paceBy) return told;
    // Match the animation's speed to how fast the character moves, so that the feet don't slide. The limits prevent
    // legs from moving unnaturally slowly or quickly.
    constexpr float Slowest = 0.5f, Fastest = 2.5f;
    const Neighbours near = FindNeighbours(state, playing.place);
    const float travel = Mathf::Lerp(near.before->travel, near.after->travel, near.share);
    if (travel <= 0.0f) return told;
    return told * Mathf::Clamp(GetFloat(AnimatorId(*state.paceBy)) / travel, Slowest, Fastest);
}

void Animator::Advance(Playing& playing, float seconds, bool tells) {
    const AnimatorState& state = *playing.state;
    const float before = playing.normalizedTime;
    playing.place = Mathf::Lerp(WantedPlace(state), playing.place,
                                std::exp(-seconds / state.blendSeconds.value_or(UsualBlendSeconds)));
    if (state.timeBy) {
        playing.normalizedTime = GetFloat(AnimatorId(*state.timeBy));
    } else if (const float length = Length(playing); length > 0.0f) {
        playing.normalizedTime += seconds * Speed(playing) / length;
    }
    if (!tells || state.motions.empty() || playing.normalizedTime <= before) return;
    const AnimationClip& clip = *state.motions.front().first;
    clip.ForEachEvent(before * clip.length, playing.normalizedTime * clip.length,
                      [this](const ClipEvent& event) { onClipEvent(event.name); });
}

void Animator::Sample(const Playing& playing, SkeletonPose& pose) const {
    const AnimatorState& state = *playing.state;
    const Neighbours near = FindNeighbours(state, playing.place);
    near.before->Sample(playing.normalizedTime * near.before->length, pose);
    if (near.share <= 0.0f || near.after == near.before) return;
    SkeletonPose other;
    near.after->Sample(playing.normalizedTime * near.after->length, other);
    pose.Blend(other, near.share);
}

void Animator::EvaluateLayer(Layer& layer) {
    const bool empty = layer.current.state->motions.empty();
    const float share = layer.fadeSeconds > 0.0f ? Mathf::Clamp01(layer.faded / layer.fadeSeconds) : 1.0f;
    const float smooth = share * share * (3.0f - 2.0f * share);
    const bool emptyBefore = !layer.fromFrozen && (!layer.previous.state || layer.previous.state->motions.empty());
    layer.shown = Mathf::Lerp(layer.shownBefore, empty ? 0.0f : 1.0f, smooth);
    if (share >= 1.0f || emptyBefore) {
        if (!empty) Sample(layer.current, layer.pose);
        return;
    }
    SkeletonPose from;
    if (layer.fromFrozen) {
        from = layer.frozen;
    } else {
        Sample(layer.previous, from);
    }
    if (!empty) {
        SkeletonPose to;
        Sample(layer.current, to);
        from.Blend(to, smooth);
    }
    layer.pose = std::move(from);
}

void Animator::Apply(const Layer& layer, SkeletonPose& pose) const {
    const float weight = layer.weight * layer.shown;
    if (weight <= 0.0f) return;
    SkeletonPose target = layer.pose;
    if (layer.told->additive.value_or(false)) {
        // An additive layer adds only the difference between its pose and the first pose of its clip.
        const SkeletonPose& rest = layer.current.state->motions.empty()
                                       ? layer.pose
                                       : layer.current.state->motions.front().first->frames.front();
        for (size_t i = 0; i < target.rotations.size(); ++i) {
            target.rotations[i] = pose.rotations[i] * rest.rotations[i].Inverse() * target.rotations[i];
        }
        target.position = pose.position + target.position - rest.position;
    }
    for (size_t i = 0; i < target.rotations.size(); ++i) {
        if (!layer.moves[i]) target.rotations[i] = pose.rotations[i];
    }
    if (!layer.moves.front()) target.position = pose.position;
    pose.Blend(target, weight);
}

void Animator::ReadCurves() {
    curves.clear();
    for (Layer& layer : layers) {
        const float share = layer.fadeSeconds > 0.0f ? Mathf::Clamp01(layer.faded / layer.fadeSeconds) : 1.0f;
        std::unordered_map<int32_t, float> told;
        const auto add = [&](const Playing& playing, float weight) {
            if (weight <= 0.0f || !playing.state || playing.state->motions.empty()) return;
            const AnimationClip& clip = *playing.state->motions.front().first;
            for (const auto& [name, curve] : clip.curves) {
                told[AnimatorId(name)] += curve.Evaluate(clip.Wrap(playing.normalizedTime * clip.length)) * weight;
            }
        };
        add(layer.current, share);
        add(layer.previous, 1.0f - share);
        // Blend the parameter curves of all layers. The more opaque an upper layer is, the more its values replace
        // those of the layers below it.
        for (const auto& [id, value] : told) {
            float& shown = curves[id];
            shown = &layer == &layers.front() ? value : Mathf::Lerp(shown, value, layer.weight * layer.shown);
        }
    }
}

Quaternion Animator::TurnOf(size_t bone, const SkeletonPose& pose) const {
    if (!IsMirrored()) return pose.rotations[bone];
    const Quaternion turn = pose.rotations[partners[bone]];
    return {turn.x, -turn.y, -turn.z, turn.w};
}

Vector3 Animator::PlaceOfFirst(const SkeletonPose& pose) const {
    return {IsMirrored() ? -pose.position.x : pose.position.x, pose.position.y, pose.position.z};
}

Vector3 Animator::PlaceAt(const SceneObject& part, const AnimationClip& clip, float time) const {
    SkeletonPose pose;
    clip.Sample(time, pose);
    Vector3 place;
    for (const SceneObject* object = &part; object && object != &Object(); object = object->Parent()) {
        const Transform& resting = object->transform;
        const auto bone = static_cast<size_t>(std::ranges::find(bones, object, &Ref<SceneObject>::Get) - bones.begin());
        const bool isPosed = bone < pose.rotations.size();
        place = (isPosed ? TurnOf(bone, pose) : resting.localRotation) * Platform::Scale(place, resting.localScale) +
                (isPosed && bone == 0 ? PlaceOfFirst(pose) : resting.localPosition);
    }
    return place;
}

void Animator::Show(const SkeletonPose& pose) {
    for (size_t i = 0; i < bones.size() && i < pose.rotations.size(); ++i) {
        if (bones[i]) bones[i]->transform.localRotation = TurnOf(i, pose);
    }
    if (!bones.empty() && bones[0]) bones[0]->transform.localPosition = PlaceOfFirst(pose);
}

void Animator::WriteProperties() {
    for (const Layer& layer : layers) {
        for (const auto& [clip, place] : layer.current.state->motions) {
            writer.Write(Object(), clip->tracks, clip->Wrap(layer.current.normalizedTime * clip->length));
        }
    }
}

void Animator::Update(float seconds) {
    if (!controller) return;
    for (Layer& layer : layers) {
        if (layer.faded < layer.fadeSeconds && layer.previous.state) Advance(layer.previous, seconds, false);
        layer.faded += seconds;
        Advance(layer.current, seconds, true);
        FollowTransitions(layer);
        EvaluateLayer(layer);
    }
    result = layers.front().pose;
    for (size_t i = 1; i < layers.size(); ++i) Apply(layers[i], result);
    ReadCurves();
    Show(result);
    WriteProperties();
}

void Animator::OnLateFrame() { Update(GetEngine().time.deltaTime * speed); }

}  // namespace Platform
