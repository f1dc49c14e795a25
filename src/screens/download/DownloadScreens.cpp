#include "screens/download/DownloadScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/download/UIRemoteDownloadPopupViewController.h"

namespace Marrowvale {

void AddDownloadScreens(UIViewControllerFactory& screens) {
    screens.Add<RemoteDownloadRequest, UIRemoteDownloadPopupViewController>("RemoteDownloadPopupView");
}

}  // namespace Marrowvale
