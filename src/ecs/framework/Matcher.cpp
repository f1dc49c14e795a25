#include "ecs/framework/Matcher.h"

#include <mutex>
#include <unordered_set>

namespace Ecs {

std::string MatcherBase::ToString(const ContextInfo& info) const {
    std::string text;
    const auto list = [&](const char* kind, const ComponentMask& mask) {
        if (mask.Empty()) return;
        if (!text.empty()) text += '.';
        text += kind;
        text += '(';
        const size_t begin = text.size();
        mask.ForEach([&](int index) {
            if (text.size() > begin) text += ", ";
            text += info.components[index].name;
        });
        text += ')';
    };
    list("AllOf", all);
    list("AnyOf", any);
    list("NoneOf", none);
    return text;
}

const MatcherBase& MatcherBase::Shared() const {
    struct Hash {
        size_t operator()(const MatcherBase& matcher) const {
            uint64_t hash = matcher.hasAny;
            for (const ComponentMask* mask : {&matcher.all, &matcher.any, &matcher.none}) {
                for (const uint64_t word : mask->words) hash = (hash ^ word) * 0x9E3779B97F4A7C15u + (hash >> 29);
            }
            return hash;
        }
    };
    static std::mutex mutex;
    static std::unordered_set<MatcherBase, Hash> all;
    const std::lock_guard lock(mutex);
    return *all.insert(*this).first;
}

}  // namespace Ecs
