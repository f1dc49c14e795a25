#pragma once

namespace Platform {

class BehaviourTypes;

// Registers the stage's own behaviours for use in templates: cameras, animators, particles, colliders and so on. See
// docs/object-templates.md for their fields.
void AddStageBehaviours(BehaviourTypes& types);

}  // namespace Platform
