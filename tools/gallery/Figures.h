#pragma once

#include <string>

#include "stage/Stage.h"

namespace Gallery {

using namespace Platform;

// Adds the model of a character with a racket. If `fine` is set, uses the detailed model for close-ups instead of the
// simpler one for matches.
SceneObject& AddFigure(SceneObject& parent, const std::string& name, bool fine, Vector3 position, float turn);

// Gives the character the pose and facial expression of an animation clip at this moment, from 0 (start) to 1 (end).
void Pose(SceneObject& figure, const std::string& clip, float moment);

Camera& AddCamera(SceneObject& scene, Vector3 from, Vector3 to, float fieldOfView);

// Adds the soft light in which characters are shown outside of an arena.
void AddStudioLight(SceneObject& scene);

}  // namespace Gallery
