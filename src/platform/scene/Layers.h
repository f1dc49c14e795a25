#pragma once

#include <cstdint>
#include <string_view>

// Each object belongs to a layer, so that cameras, lights and ray casts can ignore whole groups of objects. An object
// stores the number of its layer. A mask has one bit per layer.
namespace Platform::Layers {

inline constexpr int Default = 0;
inline constexpr int InputGround = 1;  // the ground that detects taps on the court
inline constexpr int NetCollider = 2;
inline constexpr int Emoji = 3;    // objects that handle touches themselves, as UI elements do
inline constexpr int Figures = 4;  // characters and items that screens show
inline constexpr int UI = 5;
inline constexpr int Shadows = 8;  // casts shadows into the arena's shadow map

struct Name {
    std::string_view name;
    int layer;
};
inline constexpr Name Names[] = {{"Default", Default}, {"InputGround", InputGround}, {"NetCollider", NetCollider},
                                 {"Emoji", Emoji},     {"Figures", Figures},         {"UI", UI},
                                 {"Shadows", Shadows}};

// Returns -1 if no layer has this name.
constexpr int Find(std::string_view name) {
    for (const Name& known : Names) {
        if (known.name == name) return known.layer;
    }
    return -1;
}
template <class... Numbers>
constexpr uint32_t Mask(Numbers... layers) {
    return ((1u << layers) | ...);
}

}  // namespace Platform::Layers
