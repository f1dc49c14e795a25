#include "stage/ui/templates/FieldReader.h"

#include <algorithm>

#include "stage/ui/drawing/Sprite.h"
#include "stage/ui/templates/ViewScope.h"
#include "stage/ui/templates/Views.h"

namespace Platform {

std::optional<ViewAttribute> FieldReader::Take(const char* name) {
    for (std::vector<ViewAttribute>* list : {&own, &ofElement}) {
        const auto found = std::ranges::find(*list, name, &ViewAttribute::name);
        if (found == list->end()) continue;
        ViewAttribute attribute = std::move(*found);
        list->erase(found);
        return attribute;
    }
    return std::nullopt;
}

void FieldReader::FailOn(const ViewAttribute& attribute, const std::string& expected) {
    attribute.place.Fail(type + "." + attribute.name + "=" + attribute.value + ": expected " + expected);
}

void FieldReader::FailOnPart(const char* name, const SceneObject& object, const std::string& wanted) {
    place.Fail(type + "." + name + ": #" + object.name + " has no " + wanted);
}

std::vector<SceneObject*> FieldReader::FindElements(const char* name, bool required) {
    const std::optional<ViewAttribute> named = Take(name);
    std::string_view wanted = named ? std::string_view(named->value) : name;
    if (wanted.starts_with('#')) wanted.remove_prefix(1);
    // A name can contain a path: "player/R_Hand_JNT" is the object R_Hand_JNT below the element #player, for example a
    // part of its model.
    const size_t slash = wanted.find('/');
    std::vector<SceneObject*> found = (named && named->scope ? *named->scope : scope).Find(wanted.substr(0, slash));
    if (slash != std::string_view::npos) {
        for (SceneObject*& object : found) object = object->Find(wanted.substr(slash + 1));
        std::erase(found, nullptr);
    }
    if (found.empty() && (required || named)) {
        place.Fail(type + "." + name + ": there is no element #" + std::string(wanted));
    }
    return found;
}

SceneObject* FieldReader::FindElement(const char* name, bool required) {
    const std::vector<SceneObject*> found = FindElements(name, required);
    if (found.size() > 1) {
        place.Fail(type + "." + name + ": " + std::to_string(found.size()) + " elements have this name");
    }
    return found.empty() ? nullptr : found[0];
}

void FieldReader::Read(const char* name, const ViewTemplate*& field, bool required) {
    const std::optional<ViewAttribute> named = Take(name);
    const auto inner = scope.templates.find(named ? std::string_view(named->value) : name);
    if (inner != scope.templates.end()) {
        field = inner->second;
    } else if (named) {
        try {
            field = &views.Get(named->value);
        } catch (const DataError& error) {
            named->place.Fail(type + "." + name + ": " + error.what());
        }
    } else if (required) {
        place.Fail(type + "." + name + ": there is no template #" + name);
    }
}

void FieldReader::ReadAsset(const char* name, bool required,
                            const std::function<void(StageAssets&, const std::string&)>& load) {
    const std::optional<ViewAttribute> named = Take(name);
    if (!named && required) place.Fail(type + "." + name + ": the attribute is missing");
    if (!named) return;
    try {
        load(views.sprites.Assets(), named->value);
    } catch (const Values::InvalidValue& error) {
        FailOn(*named, error.expected);
    } catch (const DataError& error) {
        named->place.Fail(type + "." + name + ": " + error.what());
    }
}

void FieldReader::Read(const char* name, std::shared_ptr<const Sprite>& field, bool required) {
    const std::optional<ViewAttribute> named = Take(name);
    if (named) field = views.sprites.Load(named->value);
    if (!named && required) place.Fail(type + "." + name + ": the attribute with the picture is missing");
}

}  // namespace Platform
