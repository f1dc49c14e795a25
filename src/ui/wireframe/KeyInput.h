#pragma once

#include <functional>

#include "stage/window/Input.h"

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
// key is the back key.
class KeyInputHandler : public Marrowvale::UI::IAndroidKeyInput {
public:
    explicit KeyInputHandler(const Platform::Input& input) : input(input) {}

    void Update() {
        // A copy, since what is called may put another listener here.
        const auto heard = input.GetKeyUp(Platform::Key::Escape) ? escapeKeyUp
                           : input.GetKeyUp(Platform::Key::Menu) ? menuKeyUp
                                                                 : nullptr;
        if (heard) heard();
    }
    void Subscribe(std::function<void()> onBackKeyPress, std::function<void()> onMenuKeyPress) override {
        escapeKeyUp = std::move(onBackKeyPress);
        menuKeyUp = std::move(onMenuKeyPress);
    }
    void Unsubscribe() override { escapeKeyUp = menuKeyUp = nullptr; }

private:
    const Platform::Input& input;
    std::function<void()> escapeKeyUp, menuKeyUp;
};

}  // namespace Utils
