/*
 * Converts components to XML text and back without code for each component type. Write() and
 * Read() pick a branch by type at compile time and call themselves for nested fields, which
 * T::Describe lists, so both sides use the same element names. WriteDocument() and ReadDocument()
 * wrap them in a document and hide the type behind void pointers. MakeTable() collects these
 * function pairs for all SavedComponents, and FindComponentXml() looks them up by name.
 */
#include "ecs/blueprints/ComponentXml.h"

#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "ecs/components/WireFields.h"
#include "ecs/generated/SavedComponents.h"
#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"
#include "platform/data/TypeName.h"

using Platform::DataError;

namespace Gameplay {

namespace {

template <class T>
void Write(pugi::xml_node node, const T& value) {
    // The order of the branches matters: bool is an arithmetic type too, so it must be handled
    // before the numbers.
    if constexpr (std::is_same_v<T, bool>) {
        node.text() = value ? "true" : "false";
    } else if constexpr (std::is_enum_v<T>) {
        // Enums are stored as numbers, so renumbering an enum's values changes the meaning of
        // saved files.
        Write(node, static_cast<int32_t>(value));
    } else if constexpr (std::is_arithmetic_v<T>) {
        char text[32];  // large enough for any number that to_chars writes
        *std::to_chars(text, text + sizeof text, value).ptr = '\0';
        node.text() = text;
    } else if constexpr (std::is_same_v<T, Platform::Vector3>) {
        Write(node.append_child("x"), value.x);
        Write(node.append_child("y"), value.y);
        Write(node.append_child("z"), value.z);
    } else if constexpr (std::is_same_v<T, Platform::Rect>) {
        Write(node.append_child("x"), value.x);
        Write(node.append_child("y"), value.y);
        Write(node.append_child("width"), value.width);
        Write(node.append_child("height"), value.height);
    } else if constexpr (!std::is_empty_v<T>) {
        // A type without data members writes nothing, and its element stays empty.
        T::Describe(value, [&](const char* name, const auto& field) { Write(node.append_child(name), field); });
    }
}

// Reads a value from an XML element. Keeps the current value if the element is missing.
template <class T>
void Read(pugi::xml_node node, T& value) {
    if (!node) return;
    if constexpr (std::is_same_v<T, bool>) {
        // Unlike a missing element, an element without text sets the value to false.
        value = node.text().as_bool();
    } else if constexpr (std::is_enum_v<T>) {
        int32_t number = static_cast<int32_t>(value);
        Read(node, number);
        // The number isn't checked against the enum's named values.
        value = static_cast<T>(number);
    } else if constexpr (std::is_arithmetic_v<T>) {
        const std::string_view text = node.text().get();
        const auto number = Platform::ParseNumber<T>(text);
        if (!number)
            throw DataError(std::string(node.name()) + ": \"" + std::string(text) + "\" is not a valid number");
        value = *number;
    } else if constexpr (std::is_same_v<T, Platform::Vector3>) {
        Read(node.child("x"), value.x);
        Read(node.child("y"), value.y);
        Read(node.child("z"), value.z);
    } else if constexpr (std::is_same_v<T, Platform::Rect>) {
        Read(node.child("x"), value.x);
        Read(node.child("y"), value.y);
        Read(node.child("width"), value.width);
        Read(node.child("height"), value.height);
    } else if constexpr (!std::is_empty_v<T>) {
        T::Describe(value, [&](const char* name, auto& field) { Read(node.child(name), field); });
    }
}

// Returns the name of a component's class without its namespace, such as "ECSBallComponent". The root element of the
// XML document has the same name.
template <class T>
std::string ClassName() {
    // If there is no colon, rfind returns npos, and adding 1 wraps around to 0, which keeps the
    // whole name. In "Gameplay::ECSBallComponent" the last colon is at 9, so the result starts at
    // 10.
    const std::string type = Platform::TypeName(typeid(T));
    return type.substr(type.rfind(':') + 1);
}

template <class T>
std::string WriteDocument(const void* component) {
    pugi::xml_document document;
    pugi::xml_node declaration = document.append_child(pugi::node_declaration);
    declaration.append_attribute("version") = "1.0";
    declaration.append_attribute("encoding") = "utf-8";
    // `component` must point to a T, because the cast can't check it.
    Write(document.append_child(ClassName<T>().c_str()), *static_cast<const T*>(component));
    std::ostringstream text;
    document.save(text, "  ");
    return std::move(text).str();
}

template <class T>
std::shared_ptr<void> ReadDocument(const std::string& text) {
    pugi::xml_document document;
    const auto result = document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    const pugi::xml_node root = document.child(ClassName<T>().c_str());
    if (!result || !root)
        throw DataError("expected an XML document with the root " + ClassName<T>() + ": " + result.description());
    // Fields that the document lacks keep the values of a newly made T. The shared pointer still
    // destroys the object as a T after its conversion to void.
    auto component = std::make_shared<T>();
    Read(root, *component);
    return component;
}

template <class... Components>
std::map<std::string, ComponentXml, std::less<>> MakeTable(std::tuple<Components...>*) {
    constexpr size_t SuffixLength = std::string_view("Component").size();
    std::map<std::string, ComponentXml, std::less<>> table;
    const auto add = [&](const std::string& name, ComponentXml xml) {
        // Cuts the 9 characters of "Component" off the end, so "ECSBallComponent" with 16
        // characters becomes "ECSBall". The class name of each saved component must therefore end
        // in this suffix.
        table[name.substr(0, name.size() - SuffixLength)] = xml;
    };
    (add(ClassName<Components>(), {WriteDocument<Components>, ReadDocument<Components>}), ...);
    return table;
}

}  // namespace

const ComponentXml* FindComponentXml(std::string_view name) {
    // Built in the first call and not changed afterwards, so the returned pointers stay valid. The
    // null pointer only carries the list of types and is never dereferenced.
    static const auto table = MakeTable(static_cast<SavedComponents*>(nullptr));
    const auto found = table.find(name);
    return found == table.end() ? nullptr : &found->second;
}

}  // namespace Gameplay
