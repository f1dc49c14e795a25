#include "screens/cards/UICardGalleryViewController.h"

#include "court/presentation/characters/assembly/GameplayCharacter.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/compare/MatchLogCompare.h"
#include "screens/cards/list/UIEquipCardViewButton.h"
#include "screens/cards/list/UIEquipConsumableCellView.h"
#include "screens/cards/popup/UIUpgradeCardViewController.h"
#include "screens/cards/widgets/UIConsumableCardView.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

UICardGalleryViewController::UICardGalleryViewController(UICardGalleryView& view, UIViewControllerFactory& screens)
    : ViewControllerImplementation(view), screens(screens) {
    AddItems(screens.services);
    AddStrings(screens.services);
    AddStrengths(screens.services);
    AddLists(screens.services);
    FilmRacket();
    Subscribe(view.match->onClick, [this] { ShowMatch(); });
    Subscribe(view.close->onClick, [this] { Back(); });
}

void UICardGalleryViewController::Dismiss() {
    if (studio) studio->Object().Destroy();
}

// Renders a 3D racket into a texture that the gallery shows. The racket and its camera are far below the rest of the
// scene, so that the camera sees nothing else.
void UICardGalleryViewController::FilmRacket() {
    auto& place = UI::Framework::Of(GetEngine()).RootScene().Create("RacketStudio");
    place.transform.localPosition = {0.0f, -600.0f, 0.0f};
    studio = &place.Add<UIRacketBuilder>();
    studio->racketContainer = &place.CreateChild("Racket");
    studio->racketContainer->transform.localRotation = Platform::Quaternion::Euler({-90.0f, 0.0f, 0.0f});
    auto& eye = place.CreateChild("Camera");
    eye.transform.localPosition = {0.0f, 0.3f, -1.3f};
    auto& camera = eye.Add<Platform::Camera>();
    camera.fieldOfView = 40.0f;
    camera.background = Platform::Color{0.1f, 0.2f, 0.5f};
    const Platform::Vector2 size = TView().racket->GetRect().Size();
    camera.target = std::make_shared<Platform::RenderTexture>(
        "Racket", static_cast<int>(size.x), static_cast<int>(size.y), Platform::RenderTexture::Depth::Buffer);
    TView().racket->SetTexture(camera.target);
    studio->visibleDuringRenderSetter = &eye.Add<Utils::VisibleDuringRenderSetterUtil>();
    studio->Setup(Gameplay::CreateRacket(place, "RacketCannon", "GripLeather", "StringThunder"), 1.0f, false);
}

void UICardGalleryViewController::AddItems(const ScreenServices& services) {
    using BadgeType = UILineupViewCardBadge::BadgeType;
    int state = 0;
    for (const auto& [id, config] : services.configs.ItemsConfig.Items()) {
        if (config.IsString()) continue;
        auto& card = TView().itemCard->Create<UIItemCardView>(*TView().cards);
        const auto data = ItemCardData::Of(services, {id, state % 9});
        switch (state++ % 8) {
            case 0: card.SetupDeckHomeCard(data); break;
            case 1: card.SetupDeckInternalCard(data, false, false, true); break;
            case 2: card.SetupDeckInternalCard(data, false, true, false); break;
            case 3: card.SetupDeckInternalCard(data, true, false, false); break;
            case 4: card.SetupDeckInternalLockedCard(data, state); break;
            case 5:
                card.SetupDeckHomeCard(data);
                card.CardActivateBadge("2", BadgeType::Upgrade);
                card.ActivePromotionBadge("-30%");
                break;
            case 6:
                card.SetupDeckHomeCard(data);
                card.CardActivateBadge("12", BadgeType::NewCard);
                break;
            case 7:
                card.SetupShopCard(data, false);
                card.SetAsFreeGift();
                break;
        }
        card.SetupClickCallback([this, &config, state] { ShowPopup(config, state); });
    }
}

void UICardGalleryViewController::ShowPopup(const Metagame::ItemConfig& item, int state) {
    const auto& attributes = screens.services.attributes;
    const int32_t level = state % 9;
    const bool isLocked = state % 8 == 5;
    auto& popup = screens.Create(UpgradeCardRequest{});
    popup.SetupCard({.card = ItemCardData::Of(screens.services, {item.Id(), level}),
                     .maxLevel = item.GetDisplayMaxLevel(),
                     .copiesOwned = state,
                     .copiesForUpgrade = item.MetagameInfo().GetMetagameItemUpgradeInfo(level).Quantity,
                     .upgrade = {.price = item.MetagameInfo().GetMetagameItemUpgradeInfo(level).SoftCurrencyCost,
                                 .discount = state % 2 == 0 ? 0.8f : 1.0f,
                                 .hasCoins = state % 3 != 2},
                     .isEquipped = state % 8 == 3,
                     .isOwned = !isLocked,
                     .wayToGet = isLocked ? screens.Say("overlay_card_locked", {"5", "1,800"}) : "",
                     .hasNeighbours = true,
                     .leadsRight = true});
    popup.SetupAttributes(attributes.GetItemRelevantAttributes(item, level),
                          attributes.GetItemRelevantAttributes(item, item.GetNextLevel(level)),
                          attributes.GetItemRelevantAttributes(item, item.GetMaxLevel()));
    popup.SetCallbacks({.onCompare = [this, &item, level] {
        TopPresentedViewController().PresentViewController(
            screens.Create(ItemCompareRequest{item.Id(), level, item.Id(), item.GetMaxLevel()}));
    }});
    PresentViewController(popup);
}

// Opens the screen that compares the two players of a match. Uses a made-up match in which the players have different
// cards.
void UICardGalleryViewController::ShowMatch() {
    static NullWalletViewController none;
    Metagame::BattleLogEntry match{.victory = true, .playerTeamScore = 7, .opponentTeamScore = 4};
    match.player = {.name = "Marta Ilves", .trophies = 1284, .regionFlag = "EE"};
    match.opponent = {.name = "T. Brenner", .trophies = 1344, .regionFlag = "IT"};
    for (const auto& [type, items] : screens.services.configs.ItemsConfig.GetItemsByType()) {
        match.player.deck.push_back({items.front()->Id(), 5 % (items.front()->GetMaxLevel() + 1)});
        match.opponent.deck.push_back({items.back()->Id(), 3 % (items.back()->GetMaxLevel() + 1)});
    }
    PresentViewController(screens.Create(MatchLogCompareRequest{match, none, [] {}, [] {}}));
}

void UICardGalleryViewController::AddStrings(const ScreenServices& services) {
    int state = 0;
    for (const auto* config : services.configs.ItemsConfig.GetAllItemsOfType(Metagame::ItemType::String)) {
        for (int quantity : {12, 0}) {
            auto& card = TView().stringCard->Create<UIConsumableCardView>(*TView().cards);
            const auto data = ConsumableCardData::Of(services, {.ItemId = config->Id(), .CopiesOwned = quantity});
            state++ % 4 < 2 ? card.SetupDeckInternalCard(data, true) : card.SetupDeckHomeCard(data);
        }
    }
}

void UICardGalleryViewController::AddStrengths(const ScreenServices& services) {
    const auto& racket = *services.configs.ItemsConfig.GetAllItemsOfType(Metagame::ItemType::Racket).front();
    const auto now = services.attributes.GetItemRelevantAttributes(racket, 0),
               next = services.attributes.GetItemRelevantAttributes(racket, 1),
               last = services.attributes.GetItemRelevantAttributes(racket, racket.GetMaxLevel());
    for (const auto* look : {TView().strength, TView().gain}) {
        for (size_t i = 0; i < now.size(); ++i) {
            auto& row = look->Create<UIUpgradeableAttributeView>(*TView().rows);
            row.SetupAttributeWithComparison(now[i], next[i], last[i]);
            row.SetupTooltip(*TView().rows);
        }
    }
}

// Adds the tabs that select a type of card, and a row for each racket string.
void UICardGalleryViewController::AddLists(const ScreenServices& services) {
    using Metagame::ItemType;
    for (const auto& [type, items] : services.configs.ItemsConfig.GetItemsByType()) {
        if (type == ItemType::Character || type == ItemType::String) continue;
        auto& tab = TView().tab->Create<UIEquipCardViewButton>(*TView().tabs);
        tab.SetUp(type, [this](ItemType chosen) {
            for (const auto& other : TView().tabs->Children()) {
                auto& each = *other->Get<UIEquipCardViewButton>();
                each.SetSelect(each.ItemType() == chosen);
            }
        });
        tab.SetupNumber(std::to_string(items.size()));
        if (type == ItemType::Shoes) tab.ActivateBadge("2", UILineupViewCardBadge::BadgeType::Upgrade);
    }
    int32_t copies = 1200;
    for (const auto* string : services.configs.ItemsConfig.GetAllItemsOfType(ItemType::String)) {
        auto& row = TView().stringRow->Create<UIEquipConsumableCellView>(*TView().rows);
        row.Setup(ConsumableCardData::Of(services, {.ItemId = string->Id(), .CopiesOwned = copies}), copies == 0,
                  copies > 0);
        row.SetupAttributes(services.attributes.GetConsumableRelevantAttributes(*string));
        copies = 0;
    }
}

}  // namespace Marrowvale
