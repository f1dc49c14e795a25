#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ecs/components/StrokeType.h"

namespace Gameplay {

// Returns the stroke flags that occur in the name of an animation or animator state.
StrokeType ParseStrokeType(std::string_view animationName);

// The stroke states of the character animator as a tree. The path of a state lists the conditions that a stroke must
// meet, for example "Swing_Forehand_NotVolley_Strong". At each node, a stroke follows the first link that matches, and
// never goes back.
class AnimatorGraph {
public:
    void AddNode(std::string_view animatorPath);

    // Returns the flags of all nodes that the stroke passes on its way through the tree.
    StrokeType Traverse(StrokeType type) const;

private:
    AnimatorGraph& Child(std::string key);
    bool Admits(StrokeType type) const;

    std::string key;
    std::string path;
    StrokeType flags = StrokeType::None;  // of the whole path
    StrokeType required = StrokeType::None;
    StrokeType excluded = StrokeType::None;
    std::vector<AnimatorGraph> links;  // in the order in which they were added
};

}  // namespace Gameplay
