#pragma once

#include <span>
#include <vector>

#include "platform/random/UniformRandom.h"
#include "stage/rendering/Mesh.h"
#include "stage/rendering/MeshRenderer.h"

namespace Utils {

// Creates small blinking lights at random positions on the mesh of the parent object. Add this to an object with a
// MeshRenderer that uses the shader "BlinkLights".
class BlinkLightsUtil final : public Platform::Behaviour {
public:
    int numLights = 100;
    float offset = 0.1f;  // distance of the lights from the mesh, in metres
    int blinkGroups = 2;
    std::vector<Platform::Color> colors;

    // Creates lights at new random positions, with random colours and a new blinking pattern. Does nothing if the
    // parent has no mesh or there are no colours.
    void CreateLights();

private:
    std::vector<Platform::Vector3> ChoosePoints(const Platform::Mesh& surface, Platform::Vector3 scale);
    void UpdateMesh(std::span<const Platform::Vector3> points);
    // Chooses at random when the lights are on. All blinking lights of the stage share this pattern.
    void UpdatePattern();
};

}  // namespace Utils
