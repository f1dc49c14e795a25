#pragma once

namespace Platform {

class BehaviourTypes;

// Makes the stage's own behaviours, such as cameras, animators, particles and colliders, available in templates. See
// docs/object-templates.md for their fields.
void AddStageBehaviours(BehaviourTypes& types);

}  // namespace Platform
