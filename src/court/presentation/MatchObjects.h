#pragma once

#include "court/presentation/CourtTemplates.h"
#include "match/building/MatchBelongings.h"

namespace Gameplay {

// Creates an object from the template `name`, and returns the object's behaviour of type T. The object is destroyed
// together with the match.
template <class T>
T& CreateMatchObject(MatchBelongings& match, const std::string& name) {
    Platform::Engine& engine = match.services.engine;
    T& made = CourtTemplates(engine).Get(name).Create<T>(engine.scenes.Active());
    match.Own(made.Object());
    return made;
}

}  // namespace Gameplay
