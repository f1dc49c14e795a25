#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "stage/rendering/Material.h"
#include "stage/ui/drawing/Sprite.h"
#include "stage/ui/events/EventSystem.h"
#include "stage/ui/templates/Views.h"
#include "stage/ui/text/EmojiAtlas.h"
#include "stage/ui/text/Font.h"
#include "stage/ui/text/GlyphAtlas.h"

namespace Platform {

class Canvas;
class Stage;

// The materials of graphics that have none of their own. `colors` can draw only plain shapes, `glyphs` also text, and
// `all` also pictures. The simpler ones draw faster.
struct UiMaterials {
    std::shared_ptr<Material> colors, glyphs, all;
};

// Everything that the canvases of a stage share. It's created with the first canvas, and updates all canvases in each
// frame after all other late callbacks.
class Ui final : public Behaviour {
public:
    // Returns the engine's Ui, which is created on the first call. Throws a logic_error if the engine has no Stage.
    static Ui& Of(Engine& engine);

    explicit Ui(Stage& stage);

    Stage& stage;
    Fonts fonts;
    GlyphAtlas glyphs;
    EmojiAtlas emojis;
    Sprites sprites;
    Views views;
    EventSystem events;
    UiMaterials materials, worldMaterials;

    void Add(Canvas& canvas) { canvases.push_back(&canvas); }
    void Remove(Canvas& canvas) { std::erase(canvases, &canvas); }
    // Appends the graphics under a point of the screen, from all canvases, topmost first.
    void RayCast(Vector2 screenPoint, std::vector<UiHit>& hits);

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return 1'000'000; }

private:
    std::vector<Canvas*> canvases;
    Subscription begin;
};

}  // namespace Platform
