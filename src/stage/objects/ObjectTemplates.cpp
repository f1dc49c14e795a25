/*
 * Looks up an engine's object templates as a service, and sets them up as Views of .object files,
 * linked to the UI's views.
 */
#include "stage/objects/ObjectTemplates.h"

#include "core/tasks/Singleton.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Platform {

ObjectTemplates& ObjectTemplates::Of(Engine& engine) { return Marrowvale::ServiceOf<ObjectTemplates>(engine); }

ObjectTemplates::ObjectTemplates(Engine& engine) : Views(Stage::Of(engine)->assets, ".object", Ui::Of(engine).views) {}

}  // namespace Platform
