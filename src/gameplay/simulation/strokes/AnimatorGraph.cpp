#include "gameplay/simulation/strokes/AnimatorGraph.h"

#include <algorithm>

#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Gameplay {

namespace {

using Named = std::pair<std::string_view, StrokeType>;

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != std::string_view::npos; }

StrokeType FirstOf(std::string_view name, std::initializer_list<Named> choices) {
    for (const auto& [word, type] : choices) {
        if (Contains(name, word)) return type;
    }
    return StrokeType::None;
}

std::string Without(std::string text, std::string_view part) {
    for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at)) text.erase(at, part.size());
    return text;
}

// Removes "Forehand" or "Backhand" from longer names like "ForehandVolley", because a parent node already checks this
// condition.
std::string HandleCompositeKey(std::string key) {
    for (const std::string_view hand : {"Forehand", "Backhand"}) {
        if (key != hand) key = Without(std::move(key), hand);
    }
    return key;
}

}  // namespace

StrokeType ParseStrokeType(std::string_view name) {
    using enum StrokeType;
    StrokeType type = None;
    if (Contains(name, "LeftHanded") && !Contains(name, "NotLeftHanded")) type |= LeftHanded;
    type |=
        FirstOf(name, {{"Forehand", Forehand}, {"Backhand", Backhand}, {"Stepback", Stepback}, {"Service", Service}});
    type |= FirstOf(name, {{"Forward", Forward}, {"Smash", Smash}, {"Ground", Ground}});
    type |=
        FirstOf(name, {{"Body", Body}, {"Close", Close}, {"Optimal", Optimal}, {"SuperFar", SuperFar}, {"Far", Far}});
    type |= FirstOf(name, {{"Weak", Weak}, {"Medium", Medium}, {"SuperStrong", SuperStrong}, {"Strong", Strong}});
    const bool otherThanVolley =
        Contains(name, "NotForehandVolley") || Contains(name, "NotBackhandVolley") || Contains(name, "NotVolley");
    if (Contains(name, "Volley") && !otherThanVolley) type |= Volley;
    if (Contains(name, "Low") && !Contains(name, "NotLow")) type |= Low;
    if (Contains(name, "Fast") && !Contains(name, "NotFast")) type |= Fast;
    if (Contains(name, "AboveRunSpeed") || Contains(name, "Running")) type |= Running;
    return type;
}

void AnimatorGraph::AddNode(std::string_view animatorPath) {
    const std::string steps = Without(std::string(animatorPath), "*");
    AnimatorGraph* node = this;
    for (size_t start = 0; start <= steps.size();) {
        const size_t end = std::min(steps.find('_', start), steps.size());
        node = &node->Child(HandleCompositeKey(steps.substr(start, end - start)));
        start = end + 1;
    }
}

AnimatorGraph& AnimatorGraph::Child(std::string name) {
    for (AnimatorGraph& link : links) {
        if (link.key == name) return link;
    }
    AnimatorGraph& link = links.emplace_back();
    link.path = path.empty() ? name : path + "_" + name;
    link.flags = ParseStrokeType(link.path);
    link.required = ParseStrokeType(name);
    // To find the flags that a name like "NotVolley" excludes, parse the name without "Not".
    if (Contains(name, "Not")) link.excluded = ParseStrokeType(Without(name, "Not")) & ~link.required;
    link.key = std::move(name);
    return link;
}

bool AnimatorGraph::Admits(StrokeType type) const {
    return StrokeTypeExtensionUtil::HasAll(type, required) && !StrokeTypeExtensionUtil::HasAny(type, excluded);
}

StrokeType AnimatorGraph::Traverse(StrokeType type) const {
    StrokeType reached = flags;
    const AnimatorGraph* node = this;
    while (true) {
        const auto next =
            std::ranges::find_if(node->links, [type](const AnimatorGraph& link) { return link.Admits(type); });
        if (next == node->links.end()) return reached;
        node = &*next;
        reached |= node->flags;
    }
}

}  // namespace Gameplay
