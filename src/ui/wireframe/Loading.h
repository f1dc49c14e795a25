#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace Marrowvale::UI {

// Keeps the loading screen up until it ends, or until the last copy of it has gone: whoever is busy holds one, and a
// callback that has to come first takes one along.
//
//   const Loading loading = wireframe.ShowLoading();
//   arenas.Open(tourId, [loading](Platform::Scene* arena) { ... });
class [[nodiscard]] Loading {
public:
    Loading() = default;
    explicit Loading(std::function<void()> dismiss) : screen(std::make_shared<Screen>(std::move(dismiss))) {}

    // For all copies.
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
