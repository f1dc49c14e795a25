#include "screens/cards/deck/UICardsViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UICardsViewController::UICardsViewController(UICardsView& view, UIViewControllerFactory& screens,
                                             UIMainHubViewController& hub, Metagame::ItemType type,
                                             const std::string& titleKey)
    : PopupViewController(view),
      screens(screens),
      hub(hub),
      type(type),
      player(screens.services.clients.CreateMetagamePlayerClient()) {
    view.title->SetText(screens.Say(titleKey));
    Subscribe(view.back->onClick, [this] { Back(); });
}

void UICardsViewController::Present() {
    hub.Wallet().AddPursesOnView(TView());
    inventory =
        screens.services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { Refresh(); });
    TView().PlayCardsPopUpAnimation();
    TView().transitionEnter->Play(0.0, Platform::WhileAlive(this, [this] { hub.DisplayMainHub(false); }));
}

void UICardsViewController::Refresh() {
    ShowCards();
    const auto equipped = screens.services.caches.PlayerInventoryCache.GetEquippedItem(type);
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    if (equipped) TView().picture->SetSprite(art.GetItemLargeSprite(equipped->ItemId));
}

void UICardsViewController::Back() {
    if (!IsReady()) return;
    hub.DisplayMainHub(true);
    Leave();
}

void UICardsViewController::Dismiss() {
    hub.DisplayMainHub(true);
    hub.Wallet().RemoveFromView(TView());
    inventory.End();
}

void UICardsViewController::Equip(const std::string& itemId, const std::string& location) {
    player->EquipItem(itemId, screens.services.caches.PlayerInventoryCache.ActiveDeckId(), location);
}

void UICardsViewController::MarkAsSeen(const std::string& itemId) {
    if (screens.services.caches.PlayerInventoryCache.GetPlayerItemInfo(itemId)->IsNew) player->MarkItemAsSeen(itemId);
}

}  // namespace Marrowvale
