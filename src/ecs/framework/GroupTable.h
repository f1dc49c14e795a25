#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <unordered_map>
#include <vector>

#include "ecs/framework/Matcher.h"

namespace Ecs {

// What the worlds of a process have in common about one of their contexts: which groups there are, and which of them a
// change of a component can concern. Thousands of matches read the one table, which stays in the processor's caches. It
// only grows, and may be read on any thread meanwhile.
class GroupTable {
public:
    struct Entry {
        const MatcherBase& matcher;
        GroupTable& table;
        const uint16_t number;
    };
    // What else an entity must have and lack to be in the group. A change of the component is weighed with this alone.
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
    // The group of all that have the component.
    const Entry& Find(int component) {
        const Entry* single = components[component].single.load(std::memory_order_acquire);
        return single ? *single : FindSingle(component);
    }
    std::span<const Concerned> ConcernedBy(int component) const {
        const ComponentGroups& groups = components[component];
        const size_t count = groups.count.load(std::memory_order_acquire);
        return {groups.concerned.load(std::memory_order_acquire), count};
    }
    // The index of the context by that component, or -1.
    int IndexBy(int component) const { return components[component].index; }

    // Whether a world has ever listened to the group.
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
        // The last is in use. Somebody may be reading the others still.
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
    std::mutex mutex;  // of what follows, and for whoever adds something
    std::unordered_map<MatcherBase, std::unique_ptr<const Entry>, Hash> groups;
};

}  // namespace Ecs
