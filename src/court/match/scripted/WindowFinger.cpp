#include "court/match/scripted/WindowFinger.h"

#include "gameplay/worlds/scripted/ScriptedSwiper.h"
#include "stage/Stage.h"

namespace Gameplay {

using Platform::InputEvent;
using Platform::Touch;
using Platform::TouchPhase;

namespace {

// Sends the scripted finger's touches to the window, as if the user had touched it. They take effect in the next frame.
class WindowFinger final : public Platform::Behaviour {
public:
    explicit WindowFinger(const ScriptedFinger& finger) : finger(finger) {}

    void OnFrame() override {
        for (const Touch& touch : finger.Touches()) {
            if (touch.phase == TouchPhase::Began) Push(InputEvent::Kind::PointerDown, touch);
            if (touch.phase == TouchPhase::Moved || touch.phase == TouchPhase::Ended)
                Push(InputEvent::Kind::PointerMove, touch);
            if (touch.phase == TouchPhase::Ended) Push(InputEvent::Kind::PointerUp, touch);
            last = touch;
        }
    }
    // Lifts the finger when the match ends. Otherwise the window would ignore all other touches.
    void OnDisabled() override {
        if (last) Push(InputEvent::Kind::PointerCancel, *last);
    }

private:
    void Push(InputEvent::Kind kind, const Touch& touch) {
        if (Platform::Stage* stage = Platform::Stage::Of(GetEngine()))
            stage->input.Push({.kind = kind, .pointer = touch.fingerId, .position = touch.position});
    }

    const ScriptedFinger& finger;
    std::optional<Touch> last;
};

}  // namespace

void AddScriptedFinger(MatchPresentation& match, int32_t seed) {
    const MatchServices& services = match.belongings.services;
    Platform::SceneObject& object = match.belongings.CreateObject("ScriptedFinger");
    auto& swiper = object.Add<ScriptedSwiper>(seed);
    swiper.finger = ScriptedFinger(services.touchScreen->Size());
    swiper.Join(match.contexts, *services.view, match.belongings.assets->Config.SwipeTimeParameters);
    object.Add<WindowFinger>(swiper.finger);
}

}  // namespace Gameplay
