#include "platform/math/Gradient.h"

#include <algorithm>

namespace Platform {

namespace {

// Interpolates between the keys before and after this time. Returns `none` if there are no keys.
template <class Key, class Value, class Mix>
Value Between(const std::vector<Key>& keys, float time, Value Key::* value, Value none, Mix mix) {
    if (keys.empty()) return none;
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (after == keys.begin()) return keys.front().*value;
    if (after == keys.end()) return keys.back().*value;
    const Key& before = *(after - 1);
    return mix(before.*value, (*after).*value, (time - before.time) / (after->time - before.time));
}

}  // namespace

Gradient::Gradient(std::vector<ColorKey> colorKeys, std::vector<AlphaKey> alphaKeys)
    : colors(std::move(colorKeys)), alphas(std::move(alphaKeys)) {
    std::ranges::stable_sort(colors, {}, &ColorKey::time);
    std::ranges::stable_sort(alphas, {}, &AlphaKey::time);
}

Color Gradient::Evaluate(float time) const {
    const Color color = Between(colors, time, &ColorKey::color, Color::White,
                                [](Color a, Color b, float t) { return LerpUnclamped(a, b, t); });
    const float alpha = Between(alphas, time, &AlphaKey::alpha, 1.0f, Mathf::LerpUnclamped);
    return color.WithAlpha(alpha);
}

}  // namespace Platform
