#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/Picture.h"

namespace Platform {

// A canvas of 1000 x 2000 units on a screen of 1000 x 2000 pixels. Needs no window.
class UiFixture : public testing::Test {
protected:
    UiFixture() { Frame(); }

    // Adds a child object. Its position is relative to the middle of the parent.
    template <class... Behaviours>
    RectTransform& Add(RectTransform& parent, const std::string& name, Vector2 size = {100, 100},
                       Vector2 position = {}) {
        SceneObject& object = parent.Object().CreateChild(name);
        auto& rect = object.Add<RectTransform>();
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition(position);
        (object.Add<Behaviours>(), ...);
        return rect;
    }
    void Frame(float seconds = 0.0f) {
        clock->Advance(seconds);
        engine.RunFrame();
    }

    // The next functions simulate a finger. Positions are relative to the middle of the canvas. Each event takes a
    // frame of 20 ms.
    void Touch(InputEvent::Kind kind, Vector2 place) {
        InputEvent event{.kind = kind};
        event.position = place + Vector2{500, 1000};
        stage.input.Push(event);
        Frame(0.02f);
    }
    void Down(Vector2 place) { Touch(InputEvent::Kind::PointerDown, place); }
    void Move(Vector2 place) { Touch(InputEvent::Kind::PointerMove, place); }
    void Up(Vector2 place) { Touch(InputEvent::Kind::PointerUp, place); }
    void Tap(Vector2 place) {
        Down(place);
        Up(place);
    }
    // Waits long enough that earlier taps don't affect the next one.
    void Pause(float seconds = 0.7f) {
        for (; seconds > 0.0f; seconds -= 0.05f) Frame(0.05f);
    }
    void Drag(Vector2 from, Vector2 to) {
        Down(from);
        for (const float way : {0.25f, 0.5f, 0.75f, 1.0f}) Move(LerpUnclamped(from, to, way));
        Up(to);
    }

    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 1000, .height = 2000});
    Ui& ui = Ui::Of(engine);
    Canvas& canvas = engine.scenes.Create("Canvas").Add<Canvas>();
    RectTransform& root = canvas.GetRect();
};

}  // namespace Platform
