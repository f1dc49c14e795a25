#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace Marrowvale::UI {

// Keeps the loading screen open until End() is called or the last copy of this object is destroyed. Keep a copy for as
// long as your work takes. If the work ends with a callback, capture a copy in the callback:
//
//   const Loading loading = wireframe.ShowLoading();
//   arenas.Open(tourId, [loading](Platform::Scene* arena) { ... });
class [[nodiscard]] Loading {
public:
    Loading() = default;
    explicit Loading(std::function<void()> dismiss) : screen(std::make_shared<Screen>(std::move(dismiss))) {}

    // Ends the loading for all copies of this object.
    void End() const {
        if (screen) screen->End();
    }

private:
    struct Screen {
        explicit Screen(std::function<void()> dismiss) : dismiss(std::move(dismiss)) {}
        Screen(const Screen&) = delete;
        ~Screen() { End(); }
        void End() {
            if (const auto once = std::exchange(dismiss, nullptr)) once();
        }
        std::function<void()> dismiss;
    };
    std::shared_ptr<Screen> screen;
};

}  // namespace Marrowvale::UI
