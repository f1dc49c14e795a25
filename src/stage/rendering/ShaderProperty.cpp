#include "stage/rendering/ShaderProperty.h"

#include <deque>
#include <map>

namespace Platform {

namespace {

struct Names {
    std::deque<std::string> byId;
    std::map<std::string_view, int> ids;
};

Names& AllNames() {
    static Names names;
    return names;
}

}  // namespace

ShaderProperty::ShaderProperty(std::string_view name) {
    Names& names = AllNames();
    const auto known = names.ids.find(name);
    if (known != names.ids.end()) {
        id = known->second;
        return;
    }
    id = static_cast<int>(names.byId.size());
    names.ids.emplace(names.byId.emplace_back(name), id);
}

const std::string& ShaderProperty::Name() const { return AllNames().byId[static_cast<size_t>(id)]; }

}  // namespace Platform
