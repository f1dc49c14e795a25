#pragma once

#include <memory>
#include <string>

#include "platform/data/TypeName.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

struct ViewElement;
struct ViewFile;
struct ViewParameters;
class Views;

// Creates objects from a view file, or from a template that is a part of a view file.
class ViewTemplate {
public:
    // If another view uses the file, `parameters` contains the values that were passed to it. If code uses the file
    // directly, `parameters` is null.
    ViewTemplate(Views& views, std::string name, std::shared_ptr<const ViewFile> file, const ViewElement& element,
                 std::shared_ptr<const ViewParameters> parameters = nullptr);

    const std::string& Name() const { return name; }

    // Creates an object and all its descendants. The object is active, unless the template says otherwise. If there is
    // a mistake in the template, throws a DataError that contains the file, the line and the field.
    SceneObject& Create(SceneObject& parent) const;
    SceneObject& Create(Scene& scene) const;
    // Creates an object, and returns its behaviour of type T. Throws a DataError if the template's root element has no
    // such behaviour.
    template <class T>
    T& Create(auto& parent) const {
        SceneObject& object = Create(parent);
        if (T* view = object.template Get<T>()) return *view;
        object.DestroyNow();
        FailOnRoot(TypeName(typeid(T)));
    }

private:
    SceneObject& Fill(SceneObject& holder) const;
    [[noreturn]] void FailOnRoot(const std::string& wanted) const;

    Views& views;
    std::string name;
    std::shared_ptr<const ViewFile> file;  // keeps `element` alive
    const ViewElement& element;
    std::shared_ptr<const ViewParameters> parameters;
};

}  // namespace Platform
