#pragma once

#include <memory>
#include <vector>

#include "stage/ui/templates/ViewScope.h"
#include "stage/ui/templates/Views.h"

namespace Platform {

class ElementAttributes;

// Creates the objects that a template describes.
class ViewBuilder {
public:
    ViewBuilder(Views& views, std::shared_ptr<const ViewFile> file, ViewParameters parameters);

    // Adds everything that the element describes to a new, inactive object, including its descendants. Returns true if
    // the caller must then activate the object.
    bool Build(const ViewElement& element, SceneObject& object);

private:
    // An element can be defined by several layers. The first layer is its line in the template. If this line uses a
    // view file, the next layer is the root element of that file, and so on.
    struct Layer {
        const ViewElement* element;
        ViewScope* scope;
    };
    struct Pending {
        Behaviour* behaviour;
        const BehaviourTypes::Type* type;
        const ViewBehaviour* line;
        ViewScope* scope;
        size_t object;  // index of the object's element in `leftOvers`
    };

    using Attributes = std::vector<ViewAttribute>;

    void Make(const ViewElement& element, ViewScope& scope, SceneObject& parent, const Attributes& inherited);
    // Returns false if the element must be left out. This is the case if its text needs a parameter that wasn't passed,
    // or if the condition in its `if` attribute is false.
    static bool IsWanted(const ViewElement& element, ViewScope& scope);
    void Collect(const ViewElement& element, ViewScope& scope, std::vector<Layer>& layers, Attributes& attributes);
    bool Fill(const std::vector<Layer>& layers, Attributes attributes, SceneObject& object, Attributes inherited);
    void FillChildren(const std::vector<Layer>& layers, size_t layer, SceneObject& object, const Attributes& inherited);
    Attributes OwnAttributes(const ViewElement& element, ViewScope& scope) const;
    ViewScope& Use(std::shared_ptr<const ViewFile> file, ViewScope& outer, Attributes& attributes);
    void AddBehaviours(const Layer& layer, SceneObject& object, size_t leftOver);
    void GiveFields();

    Views& views;
    std::vector<std::unique_ptr<ViewScope>> scopes;
    std::vector<Pending> pending;
    std::vector<std::pair<std::string, Attributes>> leftOvers;  // each element's kind, and its unused attributes
};

}  // namespace Platform
