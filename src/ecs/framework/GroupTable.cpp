#include "ecs/framework/GroupTable.h"

#include <algorithm>
#include <bit>
#include <map>

#include "ecs/framework/EcsError.h"

namespace Ecs {

GroupTable& GroupTable::Of(const ContextInfo& info) {
    static std::mutex mutex;
    static std::map<const ContextInfo*, std::unique_ptr<GroupTable>> tables;
    const std::lock_guard lock(mutex);
    auto& table = tables[&info];
    if (!table) table.reset(new GroupTable(info));
    return *table;
}

GroupTable::GroupTable(const ContextInfo& info) : components(info.components.size()) {
    for (size_t i = 0; i < info.indices.size(); ++i) {
        components[info.indices[i].component].index = static_cast<int>(i);
    }
}

size_t GroupTable::Hash::operator()(const MatcherBase& matcher) const {
    uint64_t hash = matcher.hasAny;
    for (const ComponentMask* mask : {&matcher.all, &matcher.any, &matcher.none}) {
        for (const uint64_t word : mask->words) hash = (hash ^ word) * 0x9E3779B97F4A7C15u + (hash >> 29);
    }
    return hash;
}

const GroupTable::Entry& GroupTable::Find(const MatcherBase& matcher) {
    ComponentMask concerned = matcher.all;
    concerned |= matcher.any;
    concerned |= matcher.none;
    if (concerned.Empty()) {
        throw EcsError("Cannot create a group for a matcher without components!",
                       "You should name at least one component.");
    }
    const std::lock_guard lock(mutex);
    const auto at = groups.try_emplace(matcher).first;
    if (!at->second) {
        at->second.reset(new Entry{at->first, *this, static_cast<uint16_t>(groups.size() - 1)});
        concerned.ForEach([&](int component) { Append(components[component], Describe(*at->second, component)); });
    }
    return *at->second;
}

const GroupTable::Entry& GroupTable::FindSingle(int component) {
    MatcherBase matcher;
    matcher.all.Set(component);
    const Entry& group = Find(matcher);
    components[component].single.store(&group, std::memory_order_release);
    return group;
}

GroupTable::Concerned GroupTable::Describe(const Entry& group, int component) {
    const MatcherBase& matcher = group.matcher;
    const bool isRequired = matcher.all.Has(component);
    Concerned concerned{group.number, isRequired ? Concerned::Required : Concerned::Forbidden, 0, {}};
    const auto add = [&](int other, uint16_t absent) {
        if (other == component) return;
        if (concerned.count == Concerned::MostOthers) {
            concerned.role = Concerned::OneOfSeveral;
        } else {
            concerned.others[concerned.count++] = static_cast<uint16_t>(other | absent);
        }
    };
    matcher.all.ForEach([&](int other) { add(other, 0); });
    matcher.none.ForEach([&](int other) { add(other, Concerned::Absent); });
    if (matcher.hasAny || isRequired == matcher.none.Has(component)) concerned.role = Concerned::OneOfSeveral;
    return concerned;
}

void GroupTable::Append(ComponentGroups& groups, const Concerned& concerned) {
    const size_t count = groups.count;
    if (count == 0 || std::has_single_bit(count)) {
        auto larger = std::make_unique<Concerned[]>(std::max<size_t>(2 * count, 1));
        std::copy_n(groups.concerned.load(), count, larger.get());
        groups.concerned.store(larger.get(), std::memory_order_release);
        groups.lists.push_back(std::move(larger));
    }
    groups.lists.back()[count] = concerned;
    groups.count.store(count + 1, std::memory_order_release);
}

}  // namespace Ecs
