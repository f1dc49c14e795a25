#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ecs/components/StrokeType.h"

namespace Gameplay {

// Reads the stroke flags from the name of an animation or animator state. For example, "Forehand_NotVolley_Strong"
// gives Forehand and Strong.
StrokeType ParseStrokeType(std::string_view animationName);

// A tree of animator states, from which the state for a stroke is selected. The path of a state lists the conditions
// that a stroke must meet, for example "Swing_Forehand_NotVolley_Strong". At each node, the search follows the first
// link whose condition is met, and never goes back.
class AnimatorGraph {
public:
    void AddNode(std::string_view animatorPath);

    // Selects the animator state for a stroke. Returns the combined flags of all nodes on the path to this state.
    StrokeType Traverse(StrokeType type) const;

private:
    AnimatorGraph& Child(std::string key);
    bool Admits(StrokeType type) const;

    std::string key;
    std::string path;
    StrokeType flags = StrokeType::None;  // for the whole path to this node
    StrokeType required = StrokeType::None;
    StrokeType excluded = StrokeType::None;
    std::vector<AnimatorGraph> links;  // in the order in which they were added
};

}  // namespace Gameplay
