#pragma once

#include "stage/ui/templates/Views.h"

namespace Platform {

// The templates of the folder objects/: what code puts into a scene by its name, as text. They are written
// like views and may use them; see docs/object-templates.md.
//
//   auto& camera = ObjectTemplates::Of(engine).Get("GameplayCamera").Create<GameCamera>(scene);
class ObjectTemplates final : public Views {
public:
    static ObjectTemplates& Of(Engine& engine);

    explicit ObjectTemplates(Engine& engine);
};

}  // namespace Platform
