#include "platform/loop/Application.h"

#include <cstdlib>

#include "platform/data/FolderLock.h"

namespace Platform {

bool Application::TakeDevice(const std::filesystem::path& folder, Devices devices) {
    const char* named = std::getenv("TENNIS_DEVICE");
    const std::filesystem::path first = named && *named ? std::filesystem::absolute(named) : folder;
    for (int number = 1;; ++number) {
        const auto own = number == 1 ? first : first / ("device-" + std::to_string(number));
        auto lock = FolderLock::Try(own / "data");
        if (!lock && devices == Devices::Several) continue;
        dataPath = own / "data";
        temporaryCachePath = own / "cache";
        if (lock) device = std::make_shared<FolderLock>(std::move(*lock));
        return lock.has_value();
    }
}

}  // namespace Platform
