#pragma once

#include <string>

#include "stage/Stage.h"

namespace Gallery {

using namespace Platform;

// A player with his racket, in the fine form for close views or in the coarse one for matches.
SceneObject& AddFigure(SceneObject& parent, const std::string& name, bool fine, Vector3 position, float turn);

// Lets him stand as at a moment of a clip, from 0 to 1, with the face that he makes then.
void Pose(SceneObject& figure, const std::string& clip, float moment);

Camera& AddCamera(SceneObject& scene, Vector3 from, Vector3 to, float fieldOfView);

// The soft light in which figures are shown.
void AddStudioLight(SceneObject& scene);

}  // namespace Gallery
