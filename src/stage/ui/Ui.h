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

// Of graphics without one of their own. The simpler ones draw faster.
struct UiMaterials {
    std::shared_ptr<Material> colors, glyphs, all;
};

// What all canvases of a stage share. It comes into being with the first one, and updates them all in every frame,
// after everybody else's callbacks.
class Ui final : public Behaviour {
public:
    // Needs a Stage.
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
    // What a point of the screen hits, on all canvases, the uppermost first.
    void RayCast(Vector2 screenPoint, std::vector<UiHit>& hits);

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return 1'000'000; }

private:
    std::vector<Canvas*> canvases;
    Subscription begin;
};

}  // namespace Platform
