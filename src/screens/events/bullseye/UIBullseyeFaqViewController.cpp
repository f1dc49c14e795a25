#include "screens/events/bullseye/UIBullseyeFaqViewController.h"

#include "metagame/caches/CacheCollection.h"

namespace Marrowvale {

UIBullseyeFaqViewController::UIBullseyeFaqViewController(UIBullseyeFaqView& view, UIViewControllerFactory& screens)
    : ViewControllerImplementation(view) {
    view.prizes->SetUp(screens.services.caches.BullseyeCache);
    Subscribe(view.close->onClick, [this] { Back(); });
}

}  // namespace Marrowvale
