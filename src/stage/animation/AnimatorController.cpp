#include "stage/animation/AnimatorController.h"

#include <algorithm>
#include <sstream>

#include "stage/assets/ReadAsset.h"

namespace Platform {

AnimatorCondition AnimatorCondition::Parse(const std::string& text) {
    std::istringstream words(text);
    std::string name, comparison;
    words >> name >> comparison;
    AnimatorCondition condition;
    if (comparison.empty()) {
        const bool off = name.starts_with('!');
        condition.test = off ? Test::Off : Test::On;
        condition.parameter = AnimatorId(std::string_view(name).substr(off ? 1 : 0));
        return condition;
    }
    condition.parameter = AnimatorId(name);
    condition.test = comparison == ">" ? Test::Above : comparison == "<" ? Test::Below : Test::Equal;
    if (!(words >> condition.value) || (condition.test == Test::Equal && comparison != "=")) {
        throw DataError("cannot read the condition \"" + text + "\"");
    }
    return condition;
}

namespace {

// Resolves the names by which a controller refers to clips, states and parameters.
class Linker {
public:
    explicit Linker(AnimatorController& controller) : controller(controller) {}

    void Link() {
        if (controller.mirrorBy) CheckParameter(*controller.mirrorBy);
        for (AnimatorLayer& layer : controller.layers) {
            if (layer.states.empty()) throw DataError("layer " + layer.name + " has no state");
            for (AnimatorState& state : layer.states) LinkMotions(state);
            for (AnimatorTransition& transition : layer.transitions) LinkTransition(layer, transition);
        }
    }

private:
    const AnimationClip* FindClip(const std::string& name) const {
        const AnimationClip* clip = controller.animations->Find(name);
        if (!clip) throw DataError("there is no clip " + name);
        return clip;
    }

    void CheckParameter(const std::string& name) const {
        if (!controller.parameters.contains(name)) throw DataError("there is no parameter " + name);
    }

    void LinkMotions(AnimatorState& state) const {
        for (const auto* parameter : {&state.blendBy, &state.speedBy, &state.timeBy}) {
            if (*parameter) CheckParameter(**parameter);
        }
        if (state.clip) state.motions.emplace_back(FindClip(*state.clip), 0.0f);
        if (!state.blend) return;
        if (!state.blendBy) throw DataError("state " + state.name + " has a blend but no blendBy");
        for (const AnimatorBlend& blend : *state.blend) state.motions.emplace_back(FindClip(blend.clip), blend.at);
        std::ranges::stable_sort(state.motions, {}, [](const auto& motion) { return motion.second; });
    }

    static size_t FindState(const AnimatorLayer& layer, const std::string& name) {
        const auto found = std::ranges::find(layer.states, name, &AnimatorState::name);
        if (found == layer.states.end()) throw DataError("there is no state " + name);
        return static_cast<size_t>(found - layer.states.begin());
    }

    void LinkTransition(AnimatorLayer& layer, AnimatorTransition& transition) const {
        transition.target = FindState(layer, transition.to);
        for (const std::string& text : transition.when.value_or(std::vector<std::string>{})) {
            transition.conditions.push_back(AnimatorCondition::Parse(text));
            CheckParameter(text.substr(text.starts_with('!') ? 1 : 0, text.find(' ')));
        }
        bool found = false;
        for (size_t i = 0; i < layer.states.size(); ++i) {
            if (!Leaves(layer.states[i], transition)) continue;
            found = true;
            if (i != transition.target) layer.states[i].transitions.push_back(transition);
        }
        if (!found) throw DataError("there is no state or group " + *transition.from);
    }

    static bool Leaves(const AnimatorState& state, const AnimatorTransition& transition) {
        if (!transition.from || state.name == *transition.from) return true;
        return state.groups && std::ranges::find(*state.groups, *transition.from) != state.groups->end();
    }

    AnimatorController& controller;
};

}  // namespace

bool AnimatorController::IsTrigger(int32_t parameter) const {
    return triggers &&
           std::ranges::any_of(*triggers, [&](const std::string& name) { return AnimatorId(name) == parameter; });
}

std::shared_ptr<const AnimatorController> AnimatorController::Load(const Marrowvale::IAssetFiles& files,
                                                                   const std::string& name,
                                                                   const ClipLoader& loadClips) {
    auto controller = std::make_shared<AnimatorController>(ReadDataAsset<AnimatorController>(files, name + ".json"));
    controller->animations = loadClips ? loadClips(controller->clips) : AnimationClips::Load(files, controller->clips);
    try {
        Linker(*controller).Link();
    } catch (const DataError& error) {
        throw DataError(name + ".json: " + error.what());
    }
    return controller;
}

}  // namespace Platform
