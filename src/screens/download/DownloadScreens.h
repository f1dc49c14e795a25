#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIRemoteDownloadPopupViewController;
class UIViewControllerFactory;

// Opens a popup that shows the progress of a download.
struct RemoteDownloadRequest {
    using Screen = UIRemoteDownloadPopupViewController;
    std::string title, headline, description;  // the headline may be empty
    int64_t totalSize = 0;
};

void AddDownloadScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
