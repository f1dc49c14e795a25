#pragma once

namespace Platform {

class BehaviourTypes;

// Lets templates name what the stage itself brings along: cameras, animators, particles, colliders and so on.
// Their fields are those that docs/object-templates.md lists.
void AddStageBehaviours(BehaviourTypes& types);

}  // namespace Platform
