#pragma once

#include <span>
#include <vector>

#include "platform/random/UniformRandom.h"
#include "stage/rendering/Mesh.h"
#include "stage/rendering/MeshRenderer.h"

namespace Utils {

// Strews small lights over the mesh of the object above, which blink in groups. Stands on an object with a
// MeshRenderer of the shader "BlinkLights", which turns each light's square to the camera.
class BlinkLightsUtil final : public Platform::Behaviour {
public:
    int numLights = 100;
    float offset = 0.1f;  // metres above the surface
    int blinkGroups = 2;
    std::vector<Platform::Color> colors;

    // Chooses new places, colours and a new pattern. Does nothing without a mesh above or without colours.
    void CreateLights();

private:
    std::vector<Platform::Vector3> ChoosePoints(const Platform::Mesh& surface, Platform::Vector3 scale);
    void UpdateMesh(std::span<const Platform::Vector3> points);
    // Which lights are on at which moment, for all blinking lights of the stage.
    void UpdatePattern();
};

}  // namespace Utils
