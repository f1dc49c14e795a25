/*
 * Ties the request for a remote download to the popup controller that answers it and the name of
 * its view.
 */
#include "ui/screens/download/DownloadScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/download/UIRemoteDownloadPopupViewController.h"

namespace Marrowvale {

void AddDownloadScreens(UIViewControllerFactory& screens) {
    screens.Add<RemoteDownloadRequest, UIRemoteDownloadPopupViewController>("RemoteDownloadPopupView");
}

}  // namespace Marrowvale
