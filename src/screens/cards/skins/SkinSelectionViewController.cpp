#include "screens/cards/skins/SkinSelectionViewController.h"

#include "core/config/Defines.h"
#include "core/time/AppDateTime.h"
#include "core/util/NumberText.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OutfitDownloads.h"
#include "screens/cards/skins/UILoaderView.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/wallet/Payments.h"
#include "stage/Stage.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::ItemType;
using Metagame::SkinConfigInfo;
using Platform::GestureHost;
using enum SkinsCellState;

namespace {

// Returns true for the character's default outfit, whose id is empty or all zeros.
bool IsOwnLook(const std::string& skinId) { return skinId.empty() || skinId == Defines::EMPTY_UUID; }

}  // namespace

SkinSelectionViewController::SkinSelectionViewController(UISkinSelectionView& view, UIViewControllerFactory& screens,
                                                         ShownSkins newShown)
    : PopupViewController(view), screens(screens), shown(std::move(newShown)) {
    Subscribe(view.backButton->onClick, [this] { Back(); });
    Subscribe(view.buyButton->onClick, [this] { Buy(); });
    Subscribe(view.wayButton->onClick, [this] { FollowWay(); });
    Subscribe(pan.onChanged, [this](const auto& gesture) { Turn(gesture); });
    AddCells();
}

void SkinSelectionViewController::AddCells() {
    for (size_t i = 0; i < shown.skins.size(); ++i) {
        const SkinConfigInfo& skin = shown.skins[i];
        if (IsWorn(skin)) currentSkin = i;
        auto& cell = TView().cell->Create<UISkinSelectionViewCell>(*TView().cells);
        cell.Setup(shown.characterId, skin.Id);
        Subscribe(cell.button->onClick, [this, i] { OnCellClicked(i); });
        cells.push_back(&cell);
    }
}

void SkinSelectionViewController::Present() {
    PopupViewController::Present();
    shown.hub.Wallet().AddPursesOnView(TView());
    turntable = &UI::Framework::Of(GetEngine()).CreateView<UISkinTurntableView>("SkinTurntableView");
    wasHubDisplayed = shown.hub.IsDisplayed();
    shown.hub.DisplayMainHub(false);
    shown.hub.Camera().ShowSkinsCamera();
    TakeGestures();
    SetupCurrentSkin();
    TView().onFrame = [this] { Update(); };
}

void SkinSelectionViewController::Dismiss() {
    TView().onFrame = {};
    GestureHost::Of(GetEngine()).Remove(pan);
    shown.hub.ResetSwipeRecognizer();
    shown.hub.Camera().HideSkinsCamera();
    if (wasHubDisplayed) shown.hub.DisplayMainHub(true);
    shown.hub.Wallet().RemoveFromView(TView());
    Destroy();
    if (shown.onExit) shown.onExit();
}

void SkinSelectionViewController::Destroy() {
    if (turntable) turntable->Destroy();
    PopupViewController::Destroy();
}

// Lets the player turn the character by dragging anywhere on the screen, except on other elements such as buttons.
void SkinSelectionViewController::TakeGestures() {
    GestureHost& host = GestureHost::Of(GetEngine());
    host.isCaptured = [target = TView().gestureTarget](const auto* touched) { return touched != target.Get(); };
    host.Add(pan);
}

void SkinSelectionViewController::Turn(const Platform::Gesture& gesture) {
    constexpr float DegreesAcrossScreen = 540.0f;
    const float share = gesture.Delta().x / static_cast<float>(Platform::Stage::Of(GetEngine())->screen.Width());
    shown.hub.Camera().TurnCharacter(share * DegreesAcrossScreen);
    // Hide the arrows. They only tell the player that the character can be turned, and the player has just done that.
    turntable->arrows->SetActive(false);
}

const std::string& SkinSelectionViewController::EquippedCharacter() const {
    return screens.services.caches.PlayerInventoryCache.GetEquippedCharacter()->ItemId;
}

bool SkinSelectionViewController::IsWorn(const SkinConfigInfo& skin) const {
    const std::string& worn = screens.services.caches.PlayerInventoryCache.GetEquippedSkinId();
    return EquippedCharacter() == shown.characterId && (worn == skin.Id || (IsOwnLook(worn) && IsOwnLook(skin.Id)));
}

SkinState SkinSelectionViewController::StateOf(const SkinConfigInfo& skin) const {
    const auto& inventory = screens.services.caches.PlayerInventoryCache;
    const bool isOwned = IsOwnLook(skin.Id) || inventory.HasSkin(skin.Id);
    if (!shown.isPreview && isOwned && inventory.HasItem(shown.characterId)) return {IsWorn(skin) ? Equipped : Owned};
    if (!shown.canBuySkin) return {Simple};
    return OfferedSkin(screens.services, skin, AppDateTime::UtcNow(GetEngine()));
}

std::string SkinSelectionViewController::WordFor(const SkinState& state) const {
    switch (state.state) {
        case Simple: return "";
        case Equipped: return screens.Say("skin_worn");
        case Owned: return screens.Say("skin_owned");
        case Buyable: return Utils::FormatNumber(static_cast<double>(state.hardCurrency), {.isGrouped = true});
        case ComingSoon: return screens.Say("skin_soon");
        case Expired: return screens.Say("skin_gone");
        default: return state.endsAt ? TimeLeft(*state.endsAt) : screens.Say("unlock_skin");
    }
}

std::string SkinSelectionViewController::TimeLeft(DateTime end) const {
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(end - AppDateTime::UtcNow(GetEngine()));
    return Metagame::MetagameUtil::PrettyStringFromSeconds(std::max(left, std::chrono::seconds(0)),
                                                           screens.services.texts);
}

std::string SkinSelectionViewController::WayTo(const SkinConfigInfo& skin, SkinsCellState state) const {
    const std::string wearer = Metagame::ItemAssetsManager::Of(GetEngine()).GetItemName(shown.characterId);
    const auto say = [&](const std::string& key, const char* usual) {
        const std::string own = screens.Say(key, {wearer});
        return own.empty() || Localization::IsKey(own) ? screens.Say(usual) : own;
    };
    switch (state) {
        case Expired: return screens.Say("suit_off_sale");
        case ComingSoon: return say(skin.ComingsoonDescription, "alert_outfit_coming_soon");
        case BuyableByPassCard:
        case BuyableByRecharge: return say(skin.LockDescription, "alert_outfit_coming_soon");
        default: break;
    }
    return say(skin.LockCharacterDescription, "unlock_character_button");
}

void SkinSelectionViewController::SetupCurrentSkin() {
    if (loader) loader->Object().Destroy();
    const SkinConfigInfo& skin = CurrentSkin();
    ShowCharacter();
    if (!skin.Id.empty()) screens.services.caches.PlayerShopCache.MarkSeenSkin(skin.Id);
    states.clear();
    for (const SkinConfigInfo& each : shown.skins) states.push_back(StateOf(each));
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    ShowSkin(screens.SayName(skin.SkinLocalizationKey, {art.GetItemName(shown.characterId)}));
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetSelected(i == currentSkin);
    UpdateEverySecond();
}

void SkinSelectionViewController::ShowSkin(const std::string& name) {
    const SkinConfigInfo& skin = CurrentSkin();
    const SkinState& state = states[currentSkin];
    const std::string title = UI::Framework::Of(GetEngine()).ToUpperLocalized(name);
    const bool isHisOwn = state.state == Locked && skin.Id.empty();
    if (state.state == Buyable) {
        TView().SetupBuyableSkin(title, state.hardCurrency);
    } else if (state.state == Equipped) {
        TView().SetupWay(title, screens.Say("skin_worn_text"), false);
    } else if (state.state == Simple || state.state == Owned || isHisOwn) {
        TView().SetupCommon(title);
    } else {
        TView().SetupWay(title, WayTo(skin, state.state), state.endsAt.has_value());
    }
    Metagame::AttributeList gains;
    if (!skin.Id.empty()) gains = screens.services.attributes.GetSkinRelevantAttributes(skin.Id);
    std::erase_if(gains, [](const auto& gain) { return gain.AttributeBuff == 0.0f || gain.StartValue() <= 0.0f; });
    TView().SetupAttributes(gains);
}

// Shows the character in the selected outfit, with the racket and the other equipment from the player's active deck.
void SkinSelectionViewController::ShowCharacter() {
    constexpr int32_t AnyLevel = 0;
    const auto& inventory = screens.services.caches.PlayerInventoryCache;
    Metagame::Deck look = inventory.ActiveDeck().Cap(AnyLevel);
    auto character = std::make_shared<Metagame::PlayerItemInfo>(*inventory.GetPlayerItemInfo(shown.characterId));
    character->ItemId = shown.characterId;
    look.SetItem(ItemType::Character, std::move(character));
    look.Skin = CurrentSkin().Id;
    shown.hub.Camera().TryOn(look);
    const std::string bundle = ServiceOf<OutfitDownloads>(GetEngine()).ModelBundle(look.Skin);
    loader = UILoaderView::ShowFor(bundle, "CharacterLoader", *TView().downloadingPanel);
}

void SkinSelectionViewController::Update() {
    const auto& screen = Platform::Stage::Of(GetEngine())->screen;
    const Platform::Canvas& canvas = TView().Canvas();
    const auto corners = TView().figurePlace->WorldCorners();
    const auto low = canvas.camera->WorldToScreenPoint(corners[0]),
               high = canvas.camera->WorldToScreenPoint(corners[2]);
    if (high.y <= low.y) return;  // the layout isn't ready yet
    const float width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    UIMainHubCamera& camera = shown.hub.Camera();
    camera.FrameCharacter({low.x / width, low.y / height, (high.x - low.x) / width, (high.y - low.y) / height});
    const auto stand = camera.CharacterOnScreen();
    turntable->Place(stand.feet, stand.height);
    const int64_t second = ToEpoch(AppDateTime::UtcNow(GetEngine()));
    if (std::exchange(shownSecond, second) != second) UpdateEverySecond();
}

// Updates the countdowns. If the state of an outfit has changed, for example because a promotion has ended, updates the
// whole screen instead.
void SkinSelectionViewController::UpdateEverySecond() {
    for (size_t i = 0; i < states.size(); ++i) {
        if (StateOf(shown.skins[i]) != states[i]) return SetupCurrentSkin();
    }
    for (size_t i = 0; i < states.size(); ++i) cells[i]->SetupState(states[i].state, WordFor(states[i]));
    if (const auto& end = states[currentSkin].endsAt) TView().timeLabel->SetText(TimeLeft(*end));
}

void SkinSelectionViewController::OnCellClicked(size_t index) {
    currentSkin = index;
    if (states[index].state == Owned) OnEquipClicked();
    SetupCurrentSkin();
    // Pass a different value each time, because the inventory only notifies its observers if the value has changed.
    screens.services.caches.PlayerInventoryCache.NeedCheckSkinTagReflash(trigger);
    trigger = trigger == 4 ? 2 : trigger + 1;
}

void SkinSelectionViewController::OnEquipClicked() {
    if (EquippedCharacter() != shown.characterId) {
        return screens.services.wireframe.ShowMessage(screens.Say("chose_character_to_change_suit"));
    }
    const int32_t deck = screens.services.caches.PlayerInventoryCache.ActiveDeckId();
    screens.services.clients.CreateMetagamePlayerClient()->EquipSkin(CurrentSkin().Id, deck);
}

void SkinSelectionViewController::Buy() {
    if (!IsReady() || IsPresenting() || hasBought) return;
    if (loader) return screens.services.wireframe.ShowMessage(screens.Say("wait_for_download"));
    const ScreenServices& services = screens.services;
    const auto* pack = services.caches.PlayerShopCache.GetSkinPack(CurrentSkin().Id);
    if (!pack) return;
    const int32_t cost = pack->BuyInfo.HardCurrency;
    const auto pay = [this, &services, cost, packId = pack->Id, skinId = CurrentSkin().Id] {
        hasBought = true;
        services.clients.CreateMetagameShopClient()->BuySkinWithId(
            packId, [&services, cost, skinId] { services.analytics.GemsVariation(-cost, "Skin-" + skinId); });
        if (shown.onBought) shown.onBought();
        Back();
    };
    PayWithGems(screens, *this, shown.hub.Wallet(), {.cost = cost, .location = "Skin", .pay = pay});
}

void SkinSelectionViewController::FollowWay() {
    if (!IsReady()) return;
    switch (states[currentSkin].state) {
        case BuyableByPassCard: return ReturnToHub();
        case BuyableByRecharge: {
            UIMainHubViewController& hub = shown.hub;
            ReturnToHub();
            return hub.Presenter().PresentCumulativeRechargeScroll(true);
        }
        case Equipped:
        case ComingSoon:
        case Expired: return;
        default: return LeadToUnlock();
    }
}

// Tells the player how to get the character. If the shop already sells the character, also returns to the hub, from
// where the player can open the shop.
void SkinSelectionViewController::LeadToUnlock() {
    const ScreenServices& services = screens.services;
    const Metagame::ItemConfig& character = services.configs.ItemsConfig.GetItemConfig(shown.characterId);
    services.wireframe.ShowMessage(SayHowToGet(services, character));
    if (ArenaToWaitFor(services, character) == 0) ReturnToHub();
}

// Closes all screens that cover the hub's page, including this one.
void SkinSelectionViewController::ReturnToHub() { shown.hub.Show(shown.hub.ShownIndex()); }

}  // namespace Marrowvale
