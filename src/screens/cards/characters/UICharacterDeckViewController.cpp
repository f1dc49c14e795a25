#include "screens/cards/characters/UICharacterDeckViewController.h"

#include <algorithm>
#include <tuple>

#include "core/tasks/Singleton.h"
#include "court/sound/menu/MetagameAudioCollection.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/deck/CardUpgrade.h"
#include "screens/cards/skins/SkinScreens.h"
#include "screens/cards/skins/SkinStates.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"

namespace Marrowvale {

using Metagame::ItemType;

UICharacterDeckViewController::UICharacterDeckViewController(UICharacterDeckView& view,
                                                             UIViewControllerFactory& screens,
                                                             const EquipCharacterRequest& request)
    : PopupViewController(view),
      screens(screens),
      hub(request.hub),
      player(screens.services.clients.CreateMetagamePlayerClient()),
      prices(screens.services, [this] { CheckPromotion(); }) {
    Subscribe(view.closeButton->onClick, [this] { Back(); });
    view.card->SetupCallbacks({.onUpgrade = [this] { Upgrade(); },
                               .onCompare = [this] { Compare(); },
                               .onSkins = [this] { ShowSkins(); },
                               .onPulled =
                                   [this](int step) {
                                       // If `selected` is 0 and `step` is -1, this wraps around to a huge index, which
                                       // the next line rejects.
                                       const size_t next = selected + static_cast<size_t>(step);
                                       if (next < entries.size() && IsReady() && !IsPresenting()) SelectCharacter(next);
                                   }});
    CreateButtons();
    for (size_t i = 0; request.showsNewOne && i < entries.size(); ++i) {
        if (entries[i].info.IsNew) SelectCharacter(i);
    }
}

bool UICharacterDeckViewController::IsPromotionActive() const {
    return screens.services.caches.PromotionsCache.IsLineupDiscountPromotionAvailableByType(ItemType::Character);
}

// Adds a button for each character, sorted by the arenas that unlock the characters.
void UICharacterDeckViewController::CreateButtons() {
    for (const auto* item : screens.services.configs.ItemsConfig.GetAllItemsOfType(ItemType::Character))
        entries.push_back({UICharacterDeckInfo::Of(screens.services, item->Id()), {}});
    std::ranges::stable_sort(entries, {},
                             [](const Entry& entry) { return std::tuple(entry.info.UnlockTour, entry.info.Order); });
    for (size_t i = 0; i < entries.size(); ++i) {
        auto& [info, button] = entries[i];
        button = &TView().character->Create<UICharacterButtonView>(TView().characters->Object());
        button->SetupButton(info, [this, i] {
            if (IsReady() && !IsPresenting()) SelectCharacter(i);
        });
        if (info.IsEquipped) selected = i;
    }
    lookedAtBefore = selected;
    entries[selected].button->SetSelected(true);
    TView().card->Setup(entries[selected].info);
}

void UICharacterDeckViewController::Present() {
    PopupViewController::Present();
    hub.Wallet().AddPursesOnView(TView());
    hub.DisplayMainHub(false);
    isReduced = IsPromotionActive();
    const auto age = [this](const auto&) { needsRefresh = true; };
    inventory = screens.services.caches.PlayerInventoryCache.AddCacheObserverCallback(age);
    purse = screens.services.caches.PlayerCache.AddCacheObserverCallback(age);
    TView().onFrame = [this] {
        if (needsRefresh) Refresh();
    };
}

void UICharacterDeckViewController::Dismiss() {
    TView().onFrame = {};
    inventory.End();
    purse.End();
    hub.Wallet().RemoveFromView(TView());
    hub.DisplayMainHub(true);
    Destroy();
}

void UICharacterDeckViewController::Back() {
    if (!IsReady()) return;
    hub.DisplayMainHub(true);
    Leave();
}

void UICharacterDeckViewController::SelectCharacter(size_t index) {
    if (index != selected) {
        lookedAtBefore = std::exchange(selected, index);
        entries[lookedAtBefore].button->SetSelected(false);
        entries[selected].button->SetSelected(true);
        ServiceOf<Audio::MetagamePlayer>(GetEngine()).PlayScrollSelection();
    }
    const UICharacterDeckInfo& info = entries[selected].info;
    if (info.CanEquip && !info.IsEquipped) {
        const int32_t deck = screens.services.caches.PlayerInventoryCache.ActiveDeckId();
        player->EquipItem(info.ItemId, deck, "Equip Card View");
    }
    if (info.IsNew) player->MarkItemAsSeen(info.ItemId);
    Refresh();
    CenterSelected();
}

void UICharacterDeckViewController::CenterSelected() {
    const auto& button = *entries[selected].button->Object().Get<Platform::RectTransform>();
    const float visible = TView().strip->Object().Get<Platform::RectTransform>()->Size().x;
    const float middle = button.AnchoredPosition().x;
    TView().strip->SetOffset(
        {std::clamp(middle - visible / 2.0f, 0.0f, std::max(TView().strip->Range().x, 0.0f)), 0.0f});
}

void UICharacterDeckViewController::Refresh() {
    needsRefresh = false;
    for (auto& [info, button] : entries) {
        info = UICharacterDeckInfo::Of(screens.services, info.ItemId);
        button->Refresh(info);
    }
    TView().card->Setup(entries[selected].info);
    TView().card->SetupDeckSkinsFirstGetState(HasNewSkin(screens.services, entries[selected].info.ItemId));
}

void UICharacterDeckViewController::CheckPromotion() {
    if (isReduced == IsPromotionActive()) return;
    isReduced = !isReduced;
    needsRefresh = true;
    auto* popup = PresentedViewController();
    const bool tellsPrice = popup && (dynamic_cast<UIBuyCoinsPopUpViewController*>(popup) ||
                                      dynamic_cast<UIGemsPromotionViewController*>(popup));
    if (tellsPrice) popup->Close();
}

void UICharacterDeckViewController::Upgrade() {
    if (!IsReady() || !prices.HaveSettled()) return;
    UpgradeCard(screens, *this, hub.Wallet(),
                {.itemId = entries[selected].info.ItemId, .location = "Character Deck View"});
}

// Compares the selected character with the equipped one. If the equipped character itself is selected, compares it with
// the previously selected character.
void UICharacterDeckViewController::Compare() {
    if (!IsReady() || IsPresenting()) return;
    const auto& cache = screens.services.caches.PlayerInventoryCache;
    const UICharacterDeckInfo& info = entries[selected].info;
    std::string own = cache.GetEquippedCharacter()->ItemId, other = info.ItemId;
    if (own == other) {
        const size_t neighbour = (selected + 1) % entries.size();
        other = entries[lookedAtBefore == selected ? neighbour : lookedAtBefore].info.ItemId;
    }
    const auto levelOf = [&](const std::string& id) { return cache.GetPlayerItemInfo(id)->Level; };
    PresentViewController(screens.Create(ItemCompareRequest{own, levelOf(own), other, levelOf(other)}));
}

void UICharacterDeckViewController::ShowSkins() {
    if (!IsReady() || IsPresenting()) return;
    const auto comeBack = Platform::WhileAlive(this, [this] {
        TView().Show();
        Refresh();
    });
    auto& skins = screens.Create(SkinSelectionRequest{hub, entries[selected].info.ItemId, comeBack});
    PresentViewController(skins);
    TView().Hide();
}

}  // namespace Marrowvale
