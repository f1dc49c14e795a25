#pragma once

#include <string>

#include "ecs/framework/Component.h"
#include "ecs/framework/ComponentMask.h"

namespace Ecs {

// Defines which entities belong to a group: those with all components in `all`, at least one in `any` and none in
// `none`.
struct MatcherBase {
    ComponentMask all, any, none;
    bool hasAny = false;

    constexpr bool Matches(const ComponentMask& held) const {
        return held.HasAll(all) && (!hasAny || held.HasAny(any)) && !held.HasAny(none);
    }
    // Returns true if adding or removing this component can change whether an entity matches.
    constexpr bool Concerns(int index) const { return all.Has(index) || any.Has(index) || none.Has(index); }
    std::string ToString(const ContextInfo& info) const;

    friend constexpr bool operator==(const MatcherBase&, const MatcherBase&) = default;
};

// Identifies one component of a context. The generated matcher classes, such as GameMatcher, contain one of these
// objects for each component.
template <class Entity>
struct ComponentMatcher {
    int index;
};

template <class Entity>
struct Matcher : MatcherBase {
    constexpr Matcher() = default;
    constexpr Matcher(ComponentMatcher<Entity> component) { all.Set(component.index); }

    template <class... Components>
    constexpr Matcher AnyOf(Components... components) const {
        Matcher narrowed = *this;
        (narrowed.any.Set(ComponentMatcher<Entity>(components).index), ...);
        narrowed.hasAny = true;
        return narrowed;
    }
    template <class... Components>
    constexpr Matcher NoneOf(Components... components) const {
        Matcher narrowed = *this;
        (narrowed.none.Set(ComponentMatcher<Entity>(components).index), ...);
        return narrowed;
    }
    std::string ToString() const { return MatcherBase::ToString(Entity::Info()); }
};

template <class Entity, class... Components>
constexpr Matcher<Entity> MatchAllOf(Components... components) {
    Matcher<Entity> matcher;
    (matcher.all.Set(ComponentMatcher<Entity>(components).index), ...);
    return matcher;
}

}  // namespace Ecs
