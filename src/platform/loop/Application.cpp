#include "platform/loop/Application.h"

#include <cstdlib>

#include "platform/data/FolderLock.h"

namespace Platform {

void Application::TakeDevice(const std::filesystem::path& folder) {
    const char* named = std::getenv("TENNIS_DEVICE");
    const std::filesystem::path first = named && *named ? std::filesystem::absolute(named) : folder;
    for (int number = 1;; ++number) {
        const auto own = number == 1 ? first : first / ("device-" + std::to_string(number));
        if (auto lock = FolderLock::Try(own / "data")) {
            device = std::make_shared<FolderLock>(std::move(*lock));
            dataPath = own / "data";
            temporaryCachePath = own / "cache";
            return;
        }
    }
}

}  // namespace Platform
