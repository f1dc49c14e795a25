#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <unordered_map>
#include <vector>

#include "ecs/framework/Matcher.h"

namespace Ecs {

// Lists all groups of a context. For each component, also lists the groups that can change when an entity gets or loses
// this component.
//
// All match worlds of the process share one table for each context, so that the table stays in the processor's caches
// even with thousands of matches. Entries are only added and never removed, because other threads might be reading
// them.
class GroupTable {
public:
    struct Entry {
        const MatcherBase& matcher;
        GroupTable& table;
        const uint16_t number;
    };
    // A group that an entity can join or leave when it gets or loses a certain component. `others` lists the group's
    // other conditions: components that the entity must have or, with `Absent`, must not have. If the role is
    // OneOfSeveral, the whole matcher must be checked instead.
    struct Concerned {
        enum Role : uint8_t { Required, Forbidden, OneOfSeveral };
        static constexpr size_t MostOthers = 6;
        static constexpr uint16_t Absent = 0x8000;

        bool OthersAgree(const ComponentMask& held) const {
            for (size_t i = 0; i < count; ++i) {
                if (held.Has(others[i] & ~Absent) == ((others[i] & Absent) != 0)) return false;
            }
            return true;
        }

        uint16_t group;
        Role role;
        uint8_t count;
        uint16_t others[MostOthers];
    };

    static GroupTable& Of(const ContextInfo& info);

    const Entry& Find(const MatcherBase& matcher);
    // Returns the group of all entities with this component.
    const Entry& Find(int component) {
        const Entry* single = components[component].single.load(std::memory_order_acquire);
        return single ? *single : FindSingle(component);
    }
    std::span<const Concerned> ConcernedBy(int component) const {
        const ComponentGroups& groups = components[component];
        const size_t count = groups.count.load(std::memory_order_acquire);
        return {groups.concerned.load(std::memory_order_acquire), count};
    }
    // Returns the number of the index that finds entities by this component's key, or -1 if there is none.
    int IndexBy(int component) const { return components[component].index; }

    // Returns true if a collector in any match world has ever watched the group. This is only stored for the first
    // `Flags` groups. For all others, always returns true.
    bool IsWatched(int group) const { return group >= Flags || isWatched[group].load(std::memory_order_relaxed); }
    void Watch(int group) {
        if (group < Flags) isWatched[group].store(true, std::memory_order_relaxed);
    }

private:
    static constexpr int Flags = 1024;

    struct ComponentGroups {
        std::atomic<const Concerned*> concerned = nullptr;
        std::atomic<size_t> count = 0;
        std::atomic<const Entry*> single = nullptr;
        int index = -1;
        // Only the last of these lists is in use. The older lists are kept, because other threads might still be
        // reading them.
        std::vector<std::unique_ptr<Concerned[]>> lists;
    };
    struct Hash {
        size_t operator()(const MatcherBase& matcher) const;
    };

    explicit GroupTable(const ContextInfo& info);
    const Entry& FindSingle(int component);
    static Concerned Describe(const Entry& group, int component);
    static void Append(ComponentGroups& groups, const Concerned& concerned);

    std::vector<ComponentGroups> components;
    std::array<std::atomic<bool>, Flags> isWatched{};
    std::mutex mutex;  // protects `groups` and everything that is added to the table
    std::unordered_map<MatcherBase, std::unique_ptr<const Entry>, Hash> groups;
};

}  // namespace Ecs
