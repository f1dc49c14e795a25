#include "screens/people/profile/UIProfileViewController.h"

#include <cmath>

#include "core/util/NumberText.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/PeopleArt.h"
#include "screens/account/AccountScreens.h"
#include "screens/cards/CardScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/leagues/UILeagueRankingPopupView.h"
#include "screens/people/PeopleScreens.h"
#include "screens/people/PlayerNumber.h"
#include "screens/people/profile/UIProfileHubViewController.h"
#include "stage/Stage.h"
#include "stage/window/Clipboard.h"
#include "ui/widgets/UIClickHide.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Game::UI::Profile::Source::PlayerStatType;
using Metagame::ItemAssetsManager;
using Platform::WhileAlive;
using Platform::RichText::Escape;

namespace {

std::string Grouped(auto number) { return Utils::FormatNumber(static_cast<double>(number), {0, 0, true}); }
std::string GroupedOrDash(auto number) { return number == 0 ? "-" : Grouped(number); }

// Formats a ratio as a percentage with at least two digits before the point, such as "52.4" or "05.0". A ratio of 1
// gives "100".
std::string PercentOf(float ratio) {
    const std::string percent = Utils::FormatNumber(ratio * 100.0f, {1, 1, true});
    return ratio == 1.0f ? "100" : percent.size() < 4 ? "0" + percent : percent;
}

}  // namespace

void UIProfileView::OnCreated() {
    ShowLoading(true);
    copyDeckTooltip->Object().SetActive(false);
}

// Closes the menu for copying a team when the user touches anything else. The menu's own button is excluded, because it
// closes the menu itself.
void UIProfileView::OnFrame() {
    if (!copyDeckTooltip->Object().IsActive() || copyDeckTooltip->IsPlaying()) return;
    if (Platform::Stage::Of(GetEngine())->input.Touches().empty()) return;
    if (!IsPointerOver(copyDeckTooltip->Object()) && !IsPointerOver(copyDeckButton->Object())) ShowCopyToolTip(false);
}

void UIProfileView::ShowLoading(bool isLoading) {
    loadingView->SetActive(isLoading);
    profileContainer->SetActive(!isLoading);
}

void UIProfileView::SetupStat(PlayerStatType type, const std::string& value) {
    const auto item = std::ranges::find_if(stats, [type](const auto& stat) { return stat->StatType() == type; });
    if (item != stats.end()) (*item)->SetValue(value);
}

void UIProfileView::ShowCopyToolTip(bool shown) {
    Platform::SceneObject& tooltip = copyDeckTooltip->Object();
    if (shown == tooltip.IsActive()) return;
    if (!shown) return copyDeckTooltip->PlayReverse(0.0, [&tooltip] { tooltip.SetActive(false); });
    tooltip.SetActive(true);
    copyDeckTooltip->Play();
}

UIProfileViewController::UIProfileViewController(UIProfileView& view, UIViewControllerFactory& screens,
                                                 UIProfileHubViewController& hub, const std::string& publicId,
                                                 int32_t capLevel)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(hub),
      publicId(publicId),
      capLevel(capLevel),
      isLocalPlayer(publicId == screens.services.caches.PlayerCache.PublicId()),
      client(screens.services.clients.CreateMetagameProfileClient()) {
    SetupButtons();
}

void UIProfileViewController::SetupButtons() {
    UIProfileView& view = TView();
    for (const auto& own : {view.editButton, view.panelPlayerID}) own->Object().SetActive(isLocalPlayer);
    for (const auto& own : {view.avatarButton, view.regionButton}) own->SetEnabled(isLocalPlayer);
    for (const auto& others : {view.copyDeckButton, view.reportButton}) others->Object().SetActive(!isLocalPlayer);
    const auto open = [this](const auto& request) { hub.PresentViewController(screens.Create(request)); };
    const auto update = WhileAlive(this, [this] { UpdateFlagAndAvatar(); });
    Subscribe(view.editButton->onClick, [this, open] {
        if (auto* mainHub = hub.MainHubVc()) open(ChangePlayerNameRequest{mainHub->Wallet()});
    });
    Subscribe(view.avatarButton->onClick, [open, update] { open(AvatarSelectRequest{update}); });
    Subscribe(view.regionButton->onClick, [open, update] { open(RegionSelectRequest{update}); });
    Subscribe(view.reportButton->onClick, [this, open] { open(ReportPlayerRequest{publicId}); });
    Subscribe(view.panelPlayerID->onClick, [this] {
        Platform::Clipboard::Set(publicId);
        screens.services.wireframe.ShowMessage(screens.Say("profile_player_id_copy"));
    });
    Subscribe(view.copyDeckButton->onClick,
              [&view] { view.ShowCopyToolTip(!view.copyDeckTooltip->Object().IsActive()); });
    for (size_t i = 0; i < view.copyTeam.size(); ++i) {
        Subscribe(view.copyTeam[i]->onClick, [this, i] {
            TView().ShowCopyToolTip(false);
            CopyDeck(static_cast<int32_t>(i));
        });
    }
}

void UIProfileViewController::Present() {
    if (profile && isLocalPlayer) FollowOwnChanges();
    if (std::exchange(isAsked, true)) return;
    client->GetPlayerProfile(
        publicId, WhileAlive(this, [this](const Metagame::PlayerProfile& loaded) { Show(loaded); }),
        WhileAlive(this, [this](const auto&...) {
            TView().loadingView->SetActive(false);
            screens.services.wireframe.ShowMessage(screens.Say("match_history_profile_fetch_error"));
        }));
}

void UIProfileViewController::Show(const Metagame::PlayerProfile& loaded) {
    profile = loaded;
    profile->ActiveDeck = loaded.ActiveDeck.Cap(capLevel);
    TView().ShowLoading(false);
    ShowHeader();
    SetupStats();
    SetupDeck();
    UpdateFlagAndAvatar();
    if (isLocalPlayer) FollowOwnChanges();
}

void UIProfileViewController::FollowOwnChanges() {
    ownChanges = screens.services.caches.PlayerCache.AddCacheObserverCallback([this](const auto& player) {
        profile->Name = player.Name();
        profile->Trophies = player.Trophies();
        profile->SoftCurrency = player.SoftCurrency();
        profile->TotalEarned = player.TotalEarned();
        ShowHeader();
    });
}

void UIProfileViewController::ShowHeader() {
    UIProfileView& view = TView();
    view.playerID->SetText(screens.Say("profile_player_id", {PlayerNumber(publicId)}));
    view.name->SetText(Escape(profile->Name));
    view.trophies->SetText(GroupedOrDash(profile->Trophies));
    view.currentCoins->SetText(GroupedOrDash(profile->SoftCurrency));
    view.totalCoinsEarned->SetText(GroupedOrDash(profile->TotalEarned));
    ShowCrest(*view.leagueIcon, profile->League.Type);
    view.league->SetText(screens.SayName(profile->League.NameKey));
    const bool hasGuild = !profile->GuildName.empty();
    view.guildIcon->Object().SetActive(hasGuild);
    view.guildName->SetText(hasGuild ? Escape(profile->GuildName) : screens.Say("guild_not_joined"));
    if (!hasGuild) return;
    const auto logo = ServiceOf<PeopleArt>(GetEngine()).Guild(profile->GuildAvatar);
    view.guildIcon->SetSprite(logo.sign);
    view.guildBg->SetColor(logo.color);
}

void UIProfileViewController::SetupStats() {
    const auto show = [this](PlayerStatType type, const std::string& value) { TView().SetupStat(type, value); };
    show(PlayerStatType::TotalGames, Grouped(profile->TotalMatches));
    show(PlayerStatType::GamesWon, Grouped(profile->Wins));
    show(PlayerStatType::WinRatio, PercentOf(profile->WinRatio));
    show(PlayerStatType::MaxTrophies, Grouped(profile->MaxTrophies));
    show(PlayerStatType::WinStreak, Grouped(profile->WinStreak));
    show(PlayerStatType::MaxWinStreak, Grouped(profile->MaxWinStreak));
}

void UIProfileViewController::SetupDeck() {
    const Metagame::Deck& deck = profile->ActiveDeck;
    const auto& attributes = screens.services.attributes;
    const auto& items = ItemAssetsManager::Of(GetEngine());
    TView().figure->SetSprite(
        items.GetCharacterSprite(items.GetVisualItemAssets(deck), ItemAssetsManager::CharacterPose::Bust));
    TView().deckView->SetupProfile(screens.services, deck, [this](Metagame::ItemType type) { DeckItemSelected(type); });
    TView().deckStats->SetAttributesPower(deck.GetDeckPower(attributes));
    TView().deckStats->SetupAttributes(deck.GetDeckAttributes(attributes), TView().Object());
}

void UIProfileViewController::UpdateFlagAndAvatar() {
    const auto& player = screens.services.caches.PlayerCache;
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    TView().flag->SetSprite(art.Flag(isLocalPlayer ? player.RegionId() : profile->RegionFlag));
    art.ShowFace(*TView().profilePicture, isLocalPlayer ? player.AvatarName() : profile->ProviderUserPicURL);
}

// Copies this player's team to one of the user's teams, but only if the user owns all of its cards.
void UIProfileViewController::CopyDeck(int32_t deckIndex) {
    auto& inventory = screens.services.caches.PlayerInventoryCache;
    std::vector<std::string> itemIds = profile->ActiveDeck.ItemIds();
    std::erase(itemIds, "");  // remove slots without a card
    const auto missing =
        std::ranges::find_if(itemIds, [&](const std::string& itemId) { return !inventory.HasItem(itemId); });
    if (missing != itemIds.end()) {
        screens.services.wireframe.ShowMessage(
            screens.Say("copy_team_error", {ItemAssetsManager::Of(GetEngine()).GetItemName(*missing)}));
        return screens.services.analytics.SendDeckCopy(deckIndex, publicId, false);
    }
    screens.services.clients.CreateMetagamePlayerClient()->CopyDeck(itemIds, deckIndex, "Profile Copy Deck");
    screens.services.wireframe.ShowMessage(screens.Say("team_copied_to", {std::to_string(deckIndex + 1)}));
}

void UIProfileViewController::DeckItemSelected(Metagame::ItemType type) {
    const Metagame::PlayerItem item = profile->ActiveDeck.TryGetItemInfo(type);
    auto* mainHub = hub.MainHubVc();
    if (!item || !mainHub) return;
    hub.PresentViewController(
        type == Metagame::ItemType::String
            ? screens.Create(ConsumableInfoRequest{item->ItemId, mainHub->Wallet(),
                                                   capLevel > 0 ? "TournamentPlayerProfile" : "PlayerProfile"})
            : screens.Create(CardInfoRequest{item->ItemId, item->Level}));
}

}  // namespace Marrowvale
