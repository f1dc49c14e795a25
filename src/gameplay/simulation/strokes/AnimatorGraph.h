#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ecs/components/StrokeType.h"

namespace Gameplay {

// The flags that the name of an animation or of an animator state speaks of.
StrokeType ParseStrokeType(std::string_view animationName);

// The stroke states of the character animator as a tree. The path of a state names what a stroke must be like to
// get there, "Swing_Forehand_NotVolley_Strong"; a stroke takes the first link that fits, and never turns back.
class AnimatorGraph {
public:
    void AddNode(std::string_view animatorPath);

    // The flags of the state that a stroke ends in: those of every node on its way.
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
