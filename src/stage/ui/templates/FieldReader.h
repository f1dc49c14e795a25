#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>
#include <vector>

#include "platform/data/JsonRecord.h"
#include "platform/data/TypeName.h"
#include "platform/scene/SceneObject.h"
#include "stage/objects/AssetFields.h"
#include "stage/ui/templates/Values.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

struct Sprite;
class ViewTemplate;
class Views;

// Marks a field that can be missing in templates: visit("icon", self.icon, MayBeMissing).
struct MayBeMissingMark {};
inline constexpr MayBeMissingMark MayBeMissing;

// Sets a behaviour's fields to the values in its template. How a value is found depends on the field's type:
//
//   Ref<Button> close           the element #close, or the one that an attribute names: close=leave
//   std::vector<Ref<Text>> tab  all elements #tab, in their order
//   const ViewTemplate* row     the template #row of the same file, or another view file: row=PlayerRow
//   std::shared_ptr<...>        an asset by its name; see AssetFields.h
//   anything else               the value of the attribute; without one, the field keeps its value
class FieldReader {
public:
    // `own` contains the attributes that the template gives to the behaviour itself. `ofElement` contains the
    // attributes of its element that haven't been used yet.
    FieldReader(Views& views, ViewScope& scope, const std::string& type, const ViewPlace& place,
                std::vector<ViewAttribute>& own, std::vector<ViewAttribute>& ofElement)
        : views(views), scope(scope), type(type), place(place), own(own), ofElement(ofElement) {}

    template <class T>
    void operator()(const char* name, T& field) {
        Read(name, field, true);
    }
    template <class T>
    void operator()(const char* name, T& field, MayBeMissingMark) {
        Read(name, field, false);
    }

    // Call this if a field is invalid. Throws a DataError that contains the line in the template.
    [[noreturn]] void Fail(const char* name, const std::string& what) const {
        place.Fail(type + "." + name + ": " + what);
    }

private:
    template <class T>
    void Read(const char* name, Ref<T>& field, bool required) {
        if (SceneObject* object = FindElement(name, required)) field = &Part<T>(name, *object);
    }
    template <class T>
    void Read(const char* name, std::vector<Ref<T>>& field, bool required) {
        field.clear();
        for (SceneObject* object : FindElements(name, required)) field.push_back(&Part<T>(name, *object));
    }
    void Read(const char* name, const ViewTemplate*& field, bool required);
    void Read(const char* name, std::shared_ptr<const Sprite>& field, bool required);
    template <class T>
    void Read(const char* name, std::shared_ptr<T>& field, bool required) {
        ReadAsset(name, required,
                  [&](StageAssets& assets, const std::string& text) { LoadField(assets, text, field); });
    }
    void Read(const char* name, std::vector<std::shared_ptr<Material>>& field, bool required) {
        ReadAsset(name, required,
                  [&](StageAssets& assets, const std::string& text) { LoadField(assets, text, field); });
    }
    template <class T>
    void Read(const char* name, T& field, bool) {
        const std::optional<ViewAttribute> attribute = Take(name);
        if (!attribute) return;
        try {
            if constexpr (std::is_enum_v<T>) {
                ReadEnum(attribute->value, field);
            } else {
                Values::Read(attribute->value, field);
            }
        } catch (const Values::InvalidValue& error) {
            FailOn(*attribute, error.expected);
        }
    }

    template <class T>
    static void ReadEnum(std::string_view text, T& field) {
        std::string names;
        for (const auto& [known, value] : Json::EnumNames<T>::Names) {
            if (text == known) {
                field = value;
                return;
            }
            names += names.empty() ? known : std::string(", ") + known;
        }
        throw Values::InvalidValue{"one of " + names};
    }

    template <class T>
    T& Part(const char* name, SceneObject& object) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return object;
        } else {
            T* part = object.Get<T>();
            if (!part) FailOnPart(name, object, TypeName(typeid(T)));
            return *part;
        }
    }

    void ReadAsset(const char* name, bool required, const std::function<void(StageAssets&, const std::string&)>& load);
    SceneObject* FindElement(const char* name, bool required);
    std::vector<SceneObject*> FindElements(const char* name, bool required);
    // Returns the attribute with this name, and removes it from the lists.
    std::optional<ViewAttribute> Take(const char* name);
    [[noreturn]] void FailOn(const ViewAttribute& attribute, const std::string& expected);
    [[noreturn]] void FailOnPart(const char* name, const SceneObject& object, const std::string& wanted);

    Views& views;
    ViewScope& scope;
    const std::string& type;
    const ViewPlace& place;
    std::vector<ViewAttribute>& own;
    std::vector<ViewAttribute>& ofElement;
};

}  // namespace Platform
