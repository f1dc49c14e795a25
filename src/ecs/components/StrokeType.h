#pragma once

#include <cstdint>

namespace Gameplay {

// Describes a stroke as a combination of flags: one each for the hand, the kind of stroke, the distance from the body
// and the strength, and any number of modifiers.
enum class StrokeType : int32_t {
    None = 0,
    // Hand
    Forehand = 1,
    Backhand = 2,
    Stepback = 4,
    // Kind of stroke
    Service = 8,
    Smash = 16,
    Ground = 32,
    Forward = 64,
    Volley = 65536,
    // Distance from the body
    Body = 128,
    Close = 256,
    Optimal = 512,
    Far = 1024,
    SuperFar = 2048,
    // Strength
    Weak = 4096,
    Medium = 8192,
    Strong = 16384,
    SuperStrong = 32768,
    // Modifiers
    Low = 131072,
    Fast = 262144,
    Running = 524288,
    LeftHanded = 1048576,
};

constexpr StrokeType operator|(StrokeType a, StrokeType b) {
    return static_cast<StrokeType>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr StrokeType operator&(StrokeType a, StrokeType b) {
    return static_cast<StrokeType>(static_cast<int32_t>(a) & static_cast<int32_t>(b));
}
constexpr StrokeType operator~(StrokeType a) { return static_cast<StrokeType>(~static_cast<int32_t>(a)); }
constexpr StrokeType& operator|=(StrokeType& a, StrokeType b) { return a = a | b; }
constexpr StrokeType& operator&=(StrokeType& a, StrokeType b) { return a = a & b; }

}  // namespace Gameplay
