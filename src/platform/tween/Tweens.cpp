#include "platform/tween/Tweens.h"

#include <algorithm>
#include <random>

#include "platform/loop/Engine.h"

namespace Platform {

Tween Tweens::Start(std::shared_ptr<TweenNode> node, float seconds) {
    node->service = this;
    node->seconds = seconds;
    List(node);
    return Tween(std::move(node));
}

void Tweens::List(const std::shared_ptr<TweenNode>& node) {
    if (node->parent) return;  // the parent sequence updates this animation
    if (!std::exchange(node->isListed, true)) {
        node->lastUpdate = engine.time.time;
        listed.push_back(node);
    }
}

void Tweens::Update() {
    const size_t before = listed.size();
    for (size_t i = 0; i < before; ++i) {
        const auto node = listed[i];
        const double elapsed = engine.time.time - std::exchange(node->lastUpdate, engine.time.time);
        if (!node->playing || node->parent) continue;
        try {
            node->MoveTo(node->position + elapsed);
        } catch (...) {
            engine.Guard([] { throw; });
        }
    }
    std::erase_if(listed, [](const auto& node) {
        const bool over = node->parent || node->killed || node->HasLostObject() || node->IsOver();
        if (over) node->isListed = false;
        return over;
    });
}

Tween Tweens::Wait(float seconds, std::function<void()> then) {
    return Start(std::make_shared<TweenNode>(), seconds).OnComplete(std::move(then));
}

TweenSequence Tweens::Sequence() {
    auto node = std::make_shared<SequenceNode>();
    Start(node, 0.0f);
    return TweenSequence(std::move(node));
}

int Tweens::CountSwings(float seconds, float swingsPerSecond) {
    return std::clamp(Mathf::TruncateToInt(seconds * swingsPerSecond), 2, 1000);
}

Tween Tweens::Shake(std::function<Vector3()> get, Vector3 strength, float seconds, float swingsPerSecond,
                    std::function<void(const Vector3&)> set) {
    const int swings = CountSwings(seconds, swingsPerSecond);
    std::vector<Vector3> offsets(static_cast<size_t>(swings) + 2);
    std::uniform_real_distribution<float> spread(-1.0f, 1.0f);
    for (int i = 0; i < swings; ++i) {
        const Vector3 direction{spread(engine.random), spread(engine.random), spread(engine.random)};
        offsets[i + 1] = Scale(strength, direction) * (1.0f - static_cast<float>(i) / static_cast<float>(swings));
    }
    return Swing<Vector3>(std::move(get), std::move(offsets), seconds, std::move(set));
}

template <class Matches>
std::vector<Tween> Tweens::Find(Matches matches) const {
    std::vector<Tween> found;
    for (const auto& node : listed) {
        if (Tween tween(node); !node->parent && tween.IsActive() && matches(*node)) found.push_back(std::move(tween));
    }
    return found;
}

int Tweens::Kill(std::string_view id) {
    auto found = Find([&](const TweenNode& node) { return node.id == id; });
    for (Tween& tween : found) tween.Kill();
    return static_cast<int>(found.size());
}

int Tweens::Kill(const Tracked& object) {
    auto found = Find([&](const TweenNode& node) { return node.object == &object; });
    for (Tween& tween : found) tween.Kill();
    return static_cast<int>(found.size());
}

int Tweens::Complete(const Tracked& object) {
    auto found = Find([&](const TweenNode& node) { return node.object == &object; });
    for (Tween& tween : found) tween.Complete();
    return static_cast<int>(found.size());
}

int Tweens::Pause(std::string_view id) {
    auto found = Find([&](const TweenNode& node) { return node.id == id; });
    for (Tween& tween : found) tween.Pause();
    return static_cast<int>(found.size());
}

int Tweens::Play(std::string_view id) {
    auto found = Find([&](const TweenNode& node) { return node.id == id; });
    for (Tween& tween : found) tween.Play();
    return static_cast<int>(found.size());
}

bool Tweens::IsPlaying(std::string_view id) const {
    return !Find([&](const TweenNode& node) { return node.id == id && node.playing; }).empty();
}

}  // namespace Platform
