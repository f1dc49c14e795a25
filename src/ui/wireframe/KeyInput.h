#pragma once

#include <functional>

#include "stage/ui/events/EventSystem.h"

namespace Marrowvale::UI {

// Calls a listener when the player presses the phone's back key or menu key. There can be only one listener at a time.
class IAndroidKeyInput {
public:
    virtual ~IAndroidKeyInput() = default;
    virtual void Subscribe(std::function<void()> onBackKeyPress, std::function<void()> onMenuKeyPress) = 0;
    virtual void Unsubscribe() = 0;
};

}  // namespace Marrowvale::UI

namespace Utils {

// Checks in each frame whether the back key or the menu key was released. If both were released, only the back key
// counts. On a desktop, Escape is the back key. Key presses that a text field has already handled are ignored.
class KeyInputHandler : public Marrowvale::UI::IAndroidKeyInput {
public:
    explicit KeyInputHandler(const Platform::EventSystem& events) : events(events) {}

    void Update() {
        // Copy the callback, because it might replace itself by calling Subscribe().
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
