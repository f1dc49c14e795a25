#pragma once

#include <span>
#include <vector>

#include "platform/random/UniformRandom.h"
#include "stage/rendering/Mesh.h"
#include "stage/rendering/MeshRenderer.h"

namespace Utils {

// Scatters small blinking lights over the mesh of the parent object. Belongs on an object with a MeshRenderer that uses
// the shader "BlinkLights".
class BlinkLightsUtil final : public Platform::Behaviour {
public:
    int numLights = 100;
    float offset = 0.1f;  // distance from the surface, in metres
    int blinkGroups = 2;
    std::vector<Platform::Color> colors;

    // Creates lights at new random positions, with random colours and a new blinking pattern. Does nothing if the
    // parent has no mesh or there are no colours.
    void CreateLights();

private:
    std::vector<Platform::Vector3> ChoosePoints(const Platform::Mesh& surface, Platform::Vector3 scale);
    void UpdateMesh(std::span<const Platform::Vector3> points);
    // Chooses the moments at which lights are on. All blinking lights of the stage share this pattern.
    void UpdatePattern();
};

}  // namespace Utils
