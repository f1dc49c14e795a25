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

// Creates objects from a view file, or from a template within one.
class ViewTemplate {
public:
    // `parameters` are the values that were passed to the file where a view uses it, or null if code uses the file
    // directly.
    ViewTemplate(Views& views, std::string name, std::shared_ptr<const ViewFile> file, const ViewElement& element,
                 std::shared_ptr<const ViewParameters> parameters = nullptr);

    const std::string& Name() const { return name; }

    // Creates an object with all its descendants. It's active unless the template says otherwise. Throws a DataError
    // that names the file, line and field of the mistake.
    SceneObject& Create(SceneObject& parent) const;
    SceneObject& Create(Scene& scene) const;
    // Creates an object and returns its behaviour of type T. Throws a DataError if the template's root element doesn't
    // have one.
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
    std::shared_ptr<const ViewFile> file;  // owns the element
    const ViewElement& element;
    std::shared_ptr<const ViewParameters> parameters;
};

}  // namespace Platform
