#pragma once

#include <functional>

#include "stage/ui/events/EventSystem.h"

namespace Marrowvale::UI {

// Where the screens hear of the phone's keys. One listens at a time.
class IAndroidKeyInput {
public:
    virtual ~IAndroidKeyInput() = default;
    virtual void Subscribe(std::function<void()> onBackKeyPress, std::function<void()> onMenuKeyPress) = 0;
    virtual void Unsubscribe() = 0;
};

}  // namespace Marrowvale::UI

namespace Utils {

// Asks once a frame whether the back key or the menu key was released; the back key goes first. On a desk the Escape
// key is the back key. One that somebody pressed to leave a text field is not for the screens.
class KeyInputHandler : public Marrowvale::UI::IAndroidKeyInput {
public:
    explicit KeyInputHandler(const Platform::EventSystem& events) : events(events) {}

    void Update() {
        // A copy, since what is called may put another listener here.
        const auto heard = events.GetKeyUp(Platform::Key::Escape) ? escapeKeyUp
                           : events.GetKeyUp(Platform::Key::Menu) ? menuKeyUp
                                                                  : nullptr;
        if (heard) heard();
    }
    void Subscribe(std::function<void()> onBackKeyPress, std::function<void()> onMenuKeyPress) override {
        escapeKeyUp = std::move(onBackKeyPress);
        menuKeyUp = std::move(onMenuKeyPress);
    }
    void Unsubscribe() override { escapeKeyUp = menuKeyUp = nullptr; }

private:
    const Platform::EventSystem& events;
    std::function<void()> escapeKeyUp, menuKeyUp;
};

}  // namespace Utils
