#pragma once

#include "stage/ui/templates/Views.h"

namespace Platform {

// The object templates: text files in the folder objects/. Each of them describes an object that code can add to a
// scene. They have the same format as views, and can contain views. See docs/object-templates.md.
//
//   auto& camera = ObjectTemplates::Of(engine).Get("GameplayCamera").Create<GameCamera>(scene);
class ObjectTemplates final : public Views {
public:
    static ObjectTemplates& Of(Engine& engine);

    explicit ObjectTemplates(Engine& engine);
};

}  // namespace Platform
