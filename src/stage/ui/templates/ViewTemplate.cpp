#include "stage/ui/templates/ViewTemplate.h"

#include "platform/scene/Scene.h"
#include "stage/ui/templates/ViewBuilder.h"

namespace Platform {

ViewTemplate::ViewTemplate(Views& views, std::string name, std::shared_ptr<const ViewFile> file,
                           const ViewElement& element, std::shared_ptr<const ViewParameters> parameters)
    : views(views), name(std::move(name)), file(std::move(file)), element(element), parameters(std::move(parameters)) {}

SceneObject& ViewTemplate::Create(SceneObject& parent) const { return Fill(parent.CreateChild(name)); }

SceneObject& ViewTemplate::Create(Scene& scene) const { return Fill(scene.Create(name)); }

SceneObject& ViewTemplate::Fill(SceneObject& object) const {
    // Keep the object inactive until all fields are set, because activating it calls functions of its behaviours.
    object.SetActive(false);
    try {
        if (ViewBuilder(views, file, parameters ? *parameters : ViewParameters()).Build(element, object))
            object.SetActive(true);
    } catch (...) {
        object.DestroyNow();
        throw;
    }
    return object;
}

void ViewTemplate::FailOnRoot(const std::string& wanted) const {
    element.place.Fail("the view's root element has no " + wanted);
}

}  // namespace Platform
