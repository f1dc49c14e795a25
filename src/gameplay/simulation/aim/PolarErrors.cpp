#include "gameplay/simulation/aim/PolarErrors.h"

#include <cmath>

#include "core/util/RandomExtensionUtil.h"
#include "core/util/VectorExtensionUtil.h"
#include "gameplay/simulation/geometry/GeometryUtil.h"
#include "platform/random/SeededRandom.h"

namespace Gameplay {

using namespace Platform;
using Utils::VectorExtensionUtil::To2d;
using Utils::VectorExtensionUtil::To3d;

namespace {

// The two Gaussian strategies below add different offsets to the random seed, so that they draw different errors for
// the same stroke.
constexpr int32_t SeedOffset = 1000;
constexpr int32_t IntersectionSeedOffset = 2000;

struct Displacement {
    Vector2 offset;
    ECSRandomPolarInputTypeComponent drawn;
};

// Returns the angle in degrees between the displacement and the player's direction towards the net. The angle is
// positive if the displacement is to the player's right.
float SignedAngleFromForwardDirection(Vector2 displacement, Vector3 strokePoint) {
    const Vector2 forward{0.0f, strokePoint.z < 0.0f ? 1.0f : -1.0f};
    const float lengths = std::sqrt(displacement.SqrMagnitude() * forward.SqrMagnitude());
    if (lengths < 1e-15f) return 0.0f;
    const double cosine = std::clamp(static_cast<double>(Dot(displacement, forward) / lengths), -1.0, 1.0);
    const float angle = static_cast<float>(std::acos(cosine)) * 57.29578f;
    return displacement.x * forward.y - displacement.y * forward.x >= 0.0f ? angle : -angle;
}

float GaussianRadius(SeededRandom& generator, float deviation) {
    const float u = Utils::RandomExtensionUtil::Range(generator, 0.01f, 1.0f);
    return std::sqrt(std::log(u) * -2.0f) * 0.8171f * deviation;
}

SeededRandom GeneratorFor(int32_t seed, int32_t tick, int32_t offset) {
    const uint32_t mixed = static_cast<uint32_t>(seed) + static_cast<uint32_t>(tick) + static_cast<uint32_t>(offset);
    return SeededRandom(static_cast<int32_t>(mixed));
}

Displacement DrawGaussian(const AimedStroke& stroke, float deviation, SeededRandom& generator) {
    const float furthest = deviation + deviation;
    float drawn = GaussianRadius(generator, deviation);
    if (drawn > furthest) drawn = GaussianRadius(generator, deviation);
    const float radius = drawn > furthest ? furthest : drawn;
    const Vector2 direction = Utils::RandomExtensionUtil::InsideUnitCircle(generator).Normalized();
    const Vector2 displacement{radius * direction.x, radius * direction.y};
    return {displacement,
            {false, drawn, deviation, radius, SignedAngleFromForwardDirection(displacement, stroke.strokePoint)}};
}

Displacement DrawUniform(const AimedStroke& stroke, float furthest, UniformRandom& random) {
    const float drawn = random.Value();
    const Vector2 direction = random.InsideUnitCircle().Normalized();
    const float radius = drawn * furthest;
    const Vector2 displacement{radius * direction.x, radius * direction.y};
    return {displacement,
            {false, drawn, furthest, radius, SignedAngleFromForwardDirection(displacement, stroke.strokePoint)}};
}

PolarRandomizedAim AimAt(const AimedStroke& stroke, Vector3 target, const ECSRandomPolarInputTypeComponent& drawn) {
    return {
        target,
        TrajectoryMath::GetWorldSpaceInitialVelocity(stroke.constants, stroke.strokePoint, target, stroke.timeToLand),
        drawn};
}

Vector3 Displaced(const AimedStroke& stroke, const Displacement& displacement) {
    return stroke.targetPosition + To3d(displacement.offset);
}

// Returns a random point that is inside both `inbounds` and the circle around `center`. `crossings` are the points
// where the circle crosses the border of `inbounds`.
//
// Draws a line from `center` to a random point of the circle between two neighbouring crossings. Picks a random point
// on the part of this line that is inside `inbounds`. If there is no such part, tries the next two crossings. Returns
// the fallback if all of them fail.
Vector2 ResortPoint(const GeometryUtil::Intersections& crossings, float radius, Vector2 center, const Rect& inbounds,
                    Vector2 fallback, UniformRandom& random) {
    if (crossings.size() == 1) return crossings[0].Point;
    const bool centerInside = inbounds.Contains(center);
    for (size_t i = 0; i < crossings.size(); ++i) {
        const float from = crossings[i].Angle;
        float turn = crossings[(i + 1) % crossings.size()].Angle - from;
        turn = Mathf::Clamp(turn - 360.0f * std::floor(turn / 360.0f), 0.0f, 360.0f);
        if (turn > 180.0f) turn -= 360.0f;
        const float angle = (from + Mathf::Clamp01(random.Value()) * turn) * Mathf::Deg2Rad;
        const Vector2 edge = center + radius * Vector2{std::cos(angle), std::sin(angle)};

        GeometryUtil::Points way = GeometryUtil::RectLineIntersection(inbounds, edge, center);
        if (centerInside) {
            if (way.size() < 2) way.push_back(center);
            if (way.size() < 2) way.push_back(edge);
        } else {
            if (way.empty()) continue;
            if (way.size() < 2) way.push_back(edge);
        }
        const float t = random.Value();
        const Vector2 point{(1.0f - t) * way[0].x + t * way[1].x, (1.0f - t) * way[0].y + t * way[1].y};
        if (inbounds.Contains(point)) return point;
    }
    return fallback;
}

}  // namespace

PolarRandomizedAim PolarGaussianErrorStrokeStrategy::InitialVelocity(const AimedStroke& stroke, float radialError,
                                                                     int32_t seed, int32_t tick) {
    SeededRandom generator = GeneratorFor(seed, tick, SeedOffset);
    const Displacement error = DrawGaussian(stroke, radialError, generator);
    return AimAt(stroke, Displaced(stroke, error), error.drawn);
}

PolarRandomizedAim PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocity(const AimedStroke& stroke,
                                                                                 float radialError, int32_t seed,
                                                                                 int32_t tick, const Rect& inbounds) {
    SeededRandom generator = GeneratorFor(seed, tick, IntersectionSeedOffset);
    Displacement error = DrawGaussian(stroke, radialError, generator);
    if (!inbounds.Contains(To2d(Displaced(stroke, error)))) error = DrawGaussian(stroke, radialError, generator);
    return AimAt(stroke, Displaced(stroke, error), error.drawn);
}

PolarRandomizedAim PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocityWithIntersect(
    const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick, const Rect& inbounds,
    UniformRandom& random) {
    SeededRandom generator = GeneratorFor(seed, tick, IntersectionSeedOffset);
    const Displacement error = DrawGaussian(stroke, radialError, generator);
    Vector2 target = To2d(Displaced(stroke, error));
    if (!inbounds.Contains(target)) {
        const Vector2 center = To2d(stroke.targetPosition);
        const float radius = radialError + radialError;
        target = ResortPoint(GeometryUtil::RectCircleIntersection(center, radius, inbounds), radius, center, inbounds,
                             target, random);
        return AimAt(stroke, To3d(target), error.drawn);
    }
    return AimAt(stroke, Displaced(stroke, error), error.drawn);
}

PolarRandomizedAim PolarUniformErrorStrokeStrategy::InitialVelocity(const AimedStroke& stroke, float radialError,
                                                                    UniformRandom& random) {
    const Displacement error = DrawUniform(stroke, radialError + radialError, random);
    return AimAt(stroke, Displaced(stroke, error), error.drawn);
}

PolarRandomizedAim PolarUniformErrorStrokeIntersectionStrategy::InitialVelocity(const AimedStroke& stroke,
                                                                                float radialError, const Rect& inbounds,
                                                                                UniformRandom& random) {
    Displacement error = DrawUniform(stroke, radialError + radialError, random);
    if (!inbounds.Contains(To2d(Displaced(stroke, error)))) {
        error = DrawUniform(stroke, radialError + radialError, random);
    }
    return AimAt(stroke, Displaced(stroke, error), error.drawn);
}

}  // namespace Gameplay
