#include "app/client/OpenWindow.h"

#include <chrono>
#include <cstdlib>
#include <thread>

#include "core/device/Preferences.h"
#include "platform/data/Files.h"
#include "platform/data/FolderLock.h"
#include "stage/Stage.h"

namespace App {

OpenWindow::OpenWindow(const Platform::Application& application)
    : call(application.dataPath / "call"), seen(call.string() + ".seen"), unseen(call.string() + ".unseen") {}

OpenWindow::Reply OpenWindow::Call(const std::string& link) const {
    // Wait up to 15 seconds, because the other program might still be opening its window.
    constexpr std::chrono::milliseconds Pause(50), Patience(15000);
    for (const auto& former : {seen, unseen}) std::filesystem::remove(former);
    Platform::WriteFile(call, link);
    for (auto waited = Pause; waited < Patience; waited += Pause) {
        std::this_thread::sleep_for(Pause);
        const bool isAnswered = !std::filesystem::exists(call);
        if (std::filesystem::remove(seen)) return Reply::Seen;
        if (std::filesystem::remove(unseen)) return Reply::Unseen;
        if (isAnswered) return Reply::Seen;  // another program called at the same time and took the reply
        if (!Platform::FolderLock::Try(call.parent_path())) continue;
        std::filesystem::remove(call);
        return Reply::Gone;
    }
    std::filesystem::remove(call);
    return Reply::Unseen;
}

Platform::Subscription OpenWindow::Answer(Platform::Engine& engine) const {
    return engine.onFrame.Add([&engine, paths = *this, calledAt = 0.0]() mutable {
        constexpr double Patience = 1.0;
        if (!std::filesystem::exists(paths.call)) return;
        EndIfReplaced(engine);
        const Platform::Application& application = engine.application;
        // Quit if this version is too old for the back-end, or if the game's folder has been moved. The newly started
        // program can then open its own window.
        if (application.isOutdated || !std::filesystem::exists(application.shippedPath)) return engine.Quit();
        Platform::Device& device = Platform::Stage::Of(engine)->device;
        // Empty the file after reading the link, so that the link is opened only once. Don't delete the file until the
        // window is visible, because another program might still write a new link into it.
        if (const std::string link = Platform::ReadFile(paths.call); !link.empty()) {
            std::filesystem::resize_file(paths.call, 0);
            device.Open(link);
        }
        const double now = engine.time.unscaledTime;
        if (calledAt == 0.0) {
            calledAt = now;
            device.Show();
        }
        if (!device.HasFocus() && now < calledAt + Patience) return;
        calledAt = 0.0;
        std::filesystem::rename(paths.call, device.HasFocus() ? paths.seen : paths.unseen);
    });
}

void OpenWindow::EndIfReplaced(Platform::Engine& engine) {
    if (Marrowvale::Preferences::Of(engine).IsReplaced()) std::_Exit(EXIT_SUCCESS);
}

}  // namespace App
