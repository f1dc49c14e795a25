#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIRemoteDownloadPopupViewController;
class UIViewControllerFactory;

// A popup that waits for a download.
struct RemoteDownloadRequest {
    using Screen = UIRemoteDownloadPopupViewController;
    std::string title, headline, description;  // there may be no headline
    int64_t totalSize = 0;
};

void AddDownloadScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
