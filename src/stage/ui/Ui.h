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

// The default materials of a canvas. `colors` can only draw plain shapes, `glyphs` can also draw text, and `all` can
// also draw pictures. The simpler ones are faster.
struct UiMaterials {
    std::shared_ptr<Material> colors, glyphs, all;
};

// Manages everything that the canvases of a stage share. It is created together with the first canvas. In each frame,
// it updates all canvases after all other late callbacks.
class Ui final : public Behaviour {
public:
    // Returns the engine's Ui, and creates it on the first call. Throws a logic_error if the engine has no Stage.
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
    // Finds the graphics under a point of the screen, on all canvases, and appends them to `hits`. The topmost graphic
    // comes first.
    void RayCast(Vector2 screenPoint, std::vector<UiHit>& hits);

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return 1'000'000; }

private:
    std::vector<Canvas*> canvases;
    Subscription begin;
};

}  // namespace Platform
