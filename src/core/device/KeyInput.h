#pragma once

#include <functional>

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

// Asks once a frame whether the back key or the menu key was released; the back key goes first. On a desk the Escape key
// is the back key.
class KeyInputHandler : public Marrowvale::UI::IAndroidKeyInput {
public:
    static constexpr int EscapeKey = 27;
    static constexpr int MenuKey = 319;

    // Tells whether a key was released in this frame.
    explicit KeyInputHandler(std::function<bool(int key)> wasReleased) : wasReleased(std::move(wasReleased)) {}

    void Update() {
        // A copy, since what is called may put another listener here.
        const auto heard = wasReleased(EscapeKey) ? escapeKeyUp : wasReleased(MenuKey) ? menuKeyUp : nullptr;
        if (heard) heard();
    }
    void Subscribe(std::function<void()> onBackKeyPress, std::function<void()> onMenuKeyPress) override {
        escapeKeyUp = std::move(onBackKeyPress);
        menuKeyUp = std::move(onMenuKeyPress);
    }
    void Unsubscribe() override { escapeKeyUp = menuKeyUp = nullptr; }

private:
    std::function<bool(int key)> wasReleased;
    std::function<void()> escapeKeyUp, menuKeyUp;
};

}  // namespace Utils
