#pragma once

#include <memory>
#include <vector>

#include "stage/ui/templates/ViewScope.h"
#include "stage/ui/templates/Views.h"

namespace Platform {

class ElementAttributes;

// Makes the objects of one template.
class ViewBuilder {
public:
    ViewBuilder(Views& views, std::shared_ptr<const ViewFile> file, ViewParameters parameters);

    // Makes an object, which is new and inactive, what an element says, with all below it. The caller activates it, if
    // that is what this returns.
    bool Build(const ViewElement& element, SceneObject& object);

private:
    // An element's line, or the outermost one of a file that it uses.
    struct Layer {
        const ViewElement* element;
        ViewScope* scope;
    };
    struct Pending {
        Behaviour* behaviour;
        const BehaviourTypes::Type* type;
        const ViewBehaviour* line;
        ViewScope* scope;
        size_t object;  // the index of its left over attributes
    };

    using Attributes = std::vector<ViewAttribute>;

    void Make(const ViewElement& element, ViewScope& scope, SceneObject& parent, const Attributes& inherited);
    // Whether the element is there at all: one that shows a parameter that nobody gave is not.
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
    std::vector<std::pair<std::string, Attributes>> leftOvers;  // of each object, with its kind
};

}  // namespace Platform
