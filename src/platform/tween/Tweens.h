#pragma once

#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/math/Vector3.h"
#include "platform/tween/Tween.h"

namespace Platform {

class Engine;

// Creates and updates the engine's animations. They use scaled time. They are updated after the OnFrame callbacks, in
// the order in which they were created. A new animation has no effect before the next update.
//
//   engine.tweens.FromTo(0.0f, 1.0f, 0.3f, [&](float alpha) { image.SetAlpha(alpha); }).SetObject(image);
class Tweens {
public:
    explicit Tweens(Engine& engine) : engine(engine) {}

    template <class T>
    Tween FromTo(T from, std::type_identity_t<T> to, float seconds,
                 std::type_identity_t<std::function<void(const T&)>> set) {
        return Value<T>(from, to, seconds, {}, std::move(set), false);
    }
    // To and By call `get` when the animation starts, and start from the value that it returns. To ends at the value
    // `to`. By adds `change` to the initial value.
    template <class Getter, class T = std::decay_t<std::invoke_result_t<Getter>>>
    Tween To(Getter get, std::type_identity_t<T> to, float seconds,
             std::type_identity_t<std::function<void(const T&)>> set) {
        return Value<T>({}, to, seconds, std::move(get), std::move(set), false);
    }
    template <class Getter, class T = std::decay_t<std::invoke_result_t<Getter>>>
    Tween By(Getter get, std::type_identity_t<T> change, float seconds,
             std::type_identity_t<std::function<void(const T&)>> set) {
        return Value<T>({}, change, seconds, std::move(get), std::move(set), true);
    }
    // Swings a value around its initial value with decreasing strength.
    template <class Getter, class T = std::decay_t<std::invoke_result_t<Getter>>>
    Tween Punch(Getter get, std::type_identity_t<T> punch, float seconds, float swingsPerSecond, float elasticity,
                std::type_identity_t<std::function<void(const T&)>> set);
    // Moves a vector randomly with decreasing strength, by at most `strength` along each axis.
    Tween Shake(std::function<Vector3()> get, Vector3 strength, float seconds, float swingsPerSecond,
                std::function<void(const Vector3&)> set);

    Tween Wait(float seconds, std::function<void()> then = {});
    TweenSequence Sequence();

    // The next five functions control all animations with this id or object, and return the number of these animations.
    int Kill(std::string_view id);
    int Kill(const Tracked& object);
    int Complete(const Tracked& object);
    int Pause(std::string_view id);
    int Play(std::string_view id);
    bool IsPlaying(std::string_view id) const;

    void Update();

private:
    friend class Tween;

    template <class T>
    Tween Value(T from, T to, float seconds, std::function<T()> get, std::function<void(const T&)> set, bool relative) {
        auto node = std::make_shared<ValueNode<T>>();
        node->from = from;
        node->to = to;
        node->get = std::move(get);
        node->set = std::move(set);
        node->relative = relative;
        return Start(std::move(node), seconds);
    }
    template <class T>
    Tween Swing(std::function<T()> get, std::vector<T> offsets, float seconds, std::function<void(const T&)> set) {
        auto node = std::make_shared<SwingNode<T>>();
        node->get = std::move(get);
        node->set = std::move(set);
        node->offsets = std::move(offsets);
        return Start(std::move(node), seconds).SetEase(Ease::Linear);
    }
    static int CountSwings(float seconds, float swingsPerSecond);

    Tween Start(std::shared_ptr<TweenNode> node, float seconds);
    void List(const std::shared_ptr<TweenNode>& node);
    template <class Matches>
    std::vector<Tween> Find(Matches matches) const;

    Engine& engine;
    std::vector<std::shared_ptr<TweenNode>> listed;
};

template <class Getter, class T>
Tween Tweens::Punch(Getter get, std::type_identity_t<T> punch, float seconds, float swingsPerSecond, float elasticity,
                    std::type_identity_t<std::function<void(const T&)>> set) {
    const int swings = CountSwings(seconds, swingsPerSecond);
    std::vector<T> offsets(static_cast<size_t>(swings) + 2);
    for (int i = 0; i < swings; ++i) {
        const float force = 1.0f - static_cast<float>(i) / static_cast<float>(swings);
        offsets[i + 1] = punch * (i % 2 == 0 ? force : -force * elasticity);
    }
    return Swing<T>(std::move(get), std::move(offsets), seconds, std::move(set));
}

}  // namespace Platform
