/*
 * Writes a matcher as text like "AllOf(A, B).NoneOf(C)", leaving out empty masks, so a matcher
 * without components gives an empty string.
 */
#include "ecs/framework/Matcher.h"

namespace Ecs {

std::string MatcherBase::ToString(const ContextInfo& info) const {
    std::string text;
    const auto list = [&](const char* kind, const ComponentMask& mask) {
        if (mask.Empty()) return;
        if (!text.empty()) text += '.';
        text += kind;
        text += '(';
        // Text beyond this position means a name was already written, so a comma is due.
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

}  // namespace Ecs
