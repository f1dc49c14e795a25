/*
 * Computes every piece afresh from the elapsed seconds and a seeded sequence, so no piece has
 * stored state. OnLateFrame moves the time on and marks the mesh, and Fill adds one quad for each
 * piece.
 */
#include "ui/graphics/FallingConfetti.h"

#include <array>
#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/random/SeededRandom.h"

using namespace Platform;

void FallingConfetti::OnLateFrame() {
    seconds += GetEngine().time.deltaTime;
    MarkMesh();
}

void FallingConfetti::Fill(UiMesh& mesh, const Canvas&) {
    constexpr float Largest = 40.0f;
    constexpr std::array<uint32_t, 7> Papers{0xE8FA3C, 0xF7583F, 0x2FD3AE, 0x8E5BFF, 0xFFC63A, 0x58B6FF, 0xFFFFFF};
    constexpr std::array<Vector2, 3> Sizes{{{14, 40}, {26, 26}, {20, 32}}};
    constexpr std::array<Vector2, 4> Corners{{{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}};
    const Rect area = GetRect().LocalRect();
    SeededRandom chance(5);  // a fixed seed, so that the pieces are the same in every frame
    const auto between = [&chance](float low, float high) {
        return low + (high - low) * static_cast<float>(chance.NextDouble());
    };
    for (int i = 0; i < count; ++i) {
        // Each piece takes six numbers from the sequence, in this order. Another draw, or a
        // changed order, alters the pieces.
        const float side = between(-1, 1), speed = between(170, 330), turning = between(-2.4f, 2.4f);
        const float tumbling = between(2, 5), swaying = between(0.8f, 1.8f), start = between(0, 1);
        const float way = area.height + 2.0f * Largest;
        // Wraps around a way that is 40 longer than the area at both ends, so pieces jump back
        // unseen. With a height of 1000, a start of 0.5 and a speed of 200, 3 seconds give 1140,
        // which wraps at 1080 to 60: 20 below the top.
        const float fallen = std::fmod(start * way + speed * seconds, way);
        const float angle = turning * seconds + start * 6.0f, tilt = std::cos(tumbling * seconds + start * 9.0f);
        // The power pushes pieces outwards: a side of 0.5 becomes 0.66, which is 0.83 of the width
        // instead of 0.75. It takes the absolute value, as a negative base would give NaN, and
        // copysign restores the sign.
        const Vector2 place{area.x + area.width * (0.5f + 0.5f * std::copysign(std::pow(std::abs(side), 0.6f), side)) +
                                30.0f * std::sin(swaying * seconds + start * 7.0f),
                            area.y + area.height + Largest - fallen};
        const uint32_t paper = Papers[static_cast<size_t>(i) % Papers.size()];
        // Dims a piece as it tips, from full light when flat to 0.78 on edge.
        const auto light = [paper, shade = 0.78f + 0.22f * std::abs(tilt)](int shift) {
            return static_cast<float>(paper >> shift & 0xFF) / 255.0f * shade;
        };
        const Color color = Color(light(16), light(8), light(0)) * GetColor();
        const Vector2 half = Sizes[static_cast<size_t>(i) % Sizes.size()] * 0.5f;
        const float cosine = std::cos(angle), sine = std::sin(angle);
        const auto first = static_cast<uint32_t>(mesh.vertices.size());
        for (const Vector2 corner : Corners) {
            // The tilt squeezes the height before the turn, and below 0 it flips the piece over.
            const Vector2 flat{corner.x * half.x, corner.y * half.y * tilt};
            mesh.vertices.push_back(
                {{place.x + flat.x * cosine - flat.y * sine, place.y + flat.x * sine + flat.y * cosine, 0},
                 {},
                 UiMesh::NoPicture,
                 color});
        }
        mesh.AddQuadIndices(first, first + 1, first + 2, first + 3);
    }
}
