/*
 * Drives a whole engine from a test by advancing a manual clock and pushing input events into the
 * stage. Input takes effect only when frames run, so each touch or key press is followed by a call
 * to See, which also returns the screen as text. Time passes only through these calls, or when a
 * test advances the clock itself.
 */
#pragma once

#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/text/Text.h"
#include "tests/platform/UnevenFrames.h"
#include "ui/views/ScreenTree.h"

// A simulated player who reads the screen and touches it. Needs no display.
class ScriptedPlayer {
public:
    explicit ScriptedPlayer(Platform::StageSettings settings = {.display = Platform::StageSettings::Display::None})
        : stage(Platform::Stage::Create(engine, settings)) {}

    TestFrames frames;
    // The engine owns the clock, and this pointer only gives access to it. The order of these
    // members matters, because the engine takes the clock and the stage takes the engine.
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Platform::Stage& stage;

    // Runs frames for the given number of seconds. Returns a description of what is on the screen then.
    std::string See(double seconds = 0.1) {
        // The small margin keeps rounding errors from adding a frame. From time 0, a call with 0.1
        // stops at the first frame that reaches 0.099.
        for (const double end = engine.time.time + seconds - 0.001; engine.time.time < end;) {
            clock->Advance(frames.Next(0.05));
            engine.RunFrame();
        }
        return "\n" + Marrowvale::UI::DescribeScreens(engine);
    }

    // Taps a text on the screen.
    void Tap(const std::string& text) {
        // The place is found before the touch, so the finger lifts at the same point even if the
        // text moves.
        const Platform::Vector2 point = PlaceOf(text);
        Push(Platform::InputEvent::Kind::PointerDown, point);
        See();
        Push(Platform::InputEvent::Kind::PointerUp, point);
        See();
    }
    void Swipe(Platform::Vector2 from, Platform::Vector2 to) {
        Push(Platform::InputEvent::Kind::PointerDown, from);
        See();
        Push(Platform::InputEvent::Kind::PointerMove, to);
        See();
        Push(Platform::InputEvent::Kind::PointerUp, to);
        See();
    }
    void Press(Platform::Key key) {
        for (const auto kind : {Platform::InputEvent::Kind::KeyDown, Platform::InputEvent::Kind::KeyUp}) {
            Platform::InputEvent event;
            event.kind = kind;
            event.key = key;
            stage.input.Push(event);
            See();
        }
    }

private:
    void Push(Platform::InputEvent::Kind kind, Platform::Vector2 point) {
        Platform::InputEvent event;
        event.kind = kind;
        event.position = point;
        stage.input.Push(event);
    }

    Platform::Vector2 PlaceOf(const std::string& text) {
        std::vector<Platform::Text*> texts;
        for (const auto& scene : engine.scenes.Loaded()) {
            for (const auto& root : scene->Roots()) root->CollectInChildren(texts);
        }
        // Searches backwards, so the last of several equal texts is tapped.
        for (auto found = texts.rbegin(); found != texts.rend(); ++found) {
            if ((*found)->GetText() != text) continue;
            const auto corners = (*found)->GetRect().WorldCorners();
            // Corners 0 and 2 are opposite each other, so (0, 0) and (100, 40) give (50, 20).
            const Platform::Vector3 middle = (corners[0] + corners[2]) * 0.5f;
            const Platform::Vector3 point = (*found)->GetRect().GetCanvas()->camera->WorldToScreenPoint(middle);
            return {point.x, point.y};
        }
        ADD_FAILURE() << "there is no text on the screen that says " << text;
        return {};
    }
};
