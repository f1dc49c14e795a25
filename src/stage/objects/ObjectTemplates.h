#pragma once

#include "stage/ui/templates/Views.h"

namespace Platform {

// The templates in the folder objects/: text files for the objects that code adds to a scene by name. They are written
// like views and may contain them; see docs/object-templates.md.
//
//   auto& camera = ObjectTemplates::Of(engine).Get("GameplayCamera").Create<GameCamera>(scene);
class ObjectTemplates final : public Views {
public:
    static ObjectTemplates& Of(Engine& engine);

    explicit ObjectTemplates(Engine& engine);
};

}  // namespace Platform
