#pragma once

#include "platform/math/Vector3.h"

namespace Gameplay {

// A cubic curve through four points. Get(u) returns them for u = 0, a, b and 1.
class CubicPolynomialInterpolationUtil {
public:
    using Vector3 = Platform::Vector3;

    CubicPolynomialInterpolationUtil(float a, float b, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
        : a(a), b(b), p0(p0), p1(p1), p2(p2), p3(p3) {}

    Vector3 Get(float u) const {
        const float w0 = (u - a) * (u - b) * (u - 1.0f) / (-a * b);
        const float w1 = u * (u - b) * (u - 1.0f) / (a * (a - b) * (a - 1.0f));
        const float w2 = u * (u - a) * (u - 1.0f) / (b * (b - a) * (b - 1.0f));
        const float w3 = u * (u - a) * (u - b) / ((1.0f - a) * (1.0f - b));
        return p0 * w0 + p1 * w1 + p2 * w2 + p3 * w3;
    }
    void ScalePositionsVerticalAxis(float s) {
        for (Vector3* point : {&p0, &p1, &p2, &p3}) point->y *= s;
    }

private:
    float a, b;
    Vector3 p0, p1, p2, p3;
};

}  // namespace Gameplay
