#pragma once

#include <memory>
#include <vector>

#include "stage/ui/templates/ViewScope.h"
#include "stage/ui/templates/Views.h"

namespace Platform {

class ElementAttributes;

// Creates the objects of one template.
class ViewBuilder {
public:
    ViewBuilder(Views& views, std::shared_ptr<const ViewFile> file, ViewParameters parameters);

    // Sets up a new, inactive object and all its descendants as the element says. Returns whether the caller must
    // activate the object.
    bool Build(const ViewElement& element, SceneObject& object);

private:
    // An element's line in a template, or the root element of a view file that this line uses.
    struct Layer {
        const ViewElement* element;
        ViewScope* scope;
    };
    struct Pending {
        Behaviour* behaviour;
        const BehaviourTypes::Type* type;
        const ViewBehaviour* line;
        ViewScope* scope;
        size_t object;  // index of its element in `leftOvers`
    };

    using Attributes = std::vector<ViewAttribute>;

    void Make(const ViewElement& element, ViewScope& scope, SceneObject& parent, const Attributes& inherited);
    // Returns false if the element must be left out: it shows a parameter that wasn't passed, or its `if` isn't met.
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
    std::vector<std::pair<std::string, Attributes>> leftOvers;  // each element's kind and unused attributes
};

}  // namespace Platform
