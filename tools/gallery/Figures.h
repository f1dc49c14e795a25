#pragma once

#include <string>

#include "stage/Stage.h"

namespace Gallery {

using namespace Platform;

// Adds a player with a racket. The fine model is for close-ups, the coarse one for matches.
SceneObject& AddFigure(SceneObject& parent, const std::string& name, bool fine, Vector3 position, float turn);

// Puts the figure into the pose and facial expression that it has in a clip at this moment, from 0 (start) to 1 (end).
void Pose(SceneObject& figure, const std::string& clip, float moment);

Camera& AddCamera(SceneObject& scene, Vector3 from, Vector3 to, float fieldOfView);

// Adds the soft light in which figures are shown.
void AddStudioLight(SceneObject& scene);

}  // namespace Gallery
