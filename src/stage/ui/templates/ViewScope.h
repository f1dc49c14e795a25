#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "stage/ui/templates/ViewFile.h"

namespace Platform {

class SceneObject;
class ViewTemplate;

// Holds the named objects and the parameters while objects are created from a view file. If a file is used several
// times, each use has a scope of its own.
class ViewScope {
public:
    ViewScope(std::shared_ptr<const ViewFile> file, ViewScope* outer) : file(std::move(file)), outer(outer) {}

    std::shared_ptr<const ViewFile> file;
    ViewScope* outer;
    ViewParameters parameters;
    std::vector<std::pair<std::string, SceneObject*>> names;
    std::map<std::string, const ViewTemplate*, std::less<>> templates;
    // Creates the elements that another view puts into this file's `slot`. Null once this is done.
    std::function<void(SceneObject& holder, const std::vector<ViewAttribute>& inherited)> fillSlot;

    // Replaces each $NAME in the attribute's value with the parameter that was passed. In $NAME:VALUE, VALUE is the
    // default for a missing parameter. Returns false if a parameter is missing and has no default.
    bool Resolve(ViewAttribute& attribute) {
        attribute.scope = this;
        const std::vector<std::string_view> parts = ReadValueParts(attribute.value);
        if (parts.size() == 1) return ResolveOne(attribute);
        std::string value;
        for (const std::string_view part : parts) {
            ViewAttribute one{attribute.name, std::string(part), attribute.place};
            if (!ResolveOne(one)) return false;
            value += one.value;
        }
        attribute.value = std::move(value);
        return true;
    }

    std::vector<SceneObject*> Find(std::string_view name) const {
        std::vector<SceneObject*> found;
        for (const auto& [known, object] : names) {
            if (known == name) found.push_back(object);
        }
        return found;
    }

private:
    bool ResolveOne(ViewAttribute& attribute) {
        if (!attribute.value.starts_with('$')) return true;
        const std::string_view parameter = std::string_view(attribute.value).substr(1);
        const size_t colon = parameter.find(':');
        const auto given = parameters.find(parameter.substr(0, colon));
        if (given != parameters.end()) {
            attribute.value = given->second.value;
            attribute.scope = given->second.scope;
            return true;
        }
        if (colon == std::string_view::npos) return false;
        attribute.value = std::string(parameter.substr(colon + 1));
        if (outer) attribute.scope = outer;
        return true;
    }
};

}  // namespace Platform
