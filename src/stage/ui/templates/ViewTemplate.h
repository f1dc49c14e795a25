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

// What objects of one kind are made from: a view's file, or a template within one.
class ViewTemplate {
public:
    // The parameters are what the file was given when it was used; none for a view of its own.
    ViewTemplate(Views& views, std::string name, std::shared_ptr<const ViewFile> file, const ViewElement& element,
                 std::shared_ptr<const ViewParameters> parameters = nullptr);

    const std::string& Name() const { return name; }

    // A new object with all that belongs to it, active unless the template says otherwise. Throws a DataError that
    // names file, line and field of what is wrong.
    SceneObject& Create(SceneObject& parent) const;
    SceneObject& Create(Scene& scene) const;
    // The same, for a template with this behaviour at its root.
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
    std::shared_ptr<const ViewFile> file;  // holds the element
    const ViewElement& element;
    std::shared_ptr<const ViewParameters> parameters;
};

}  // namespace Platform
