#include "screens/cards/compare/UIComparePlayerViewController.h"

#include "core/device/Preferences.h"
#include "core/util/NumberText.h"
#include "match/data/LocalSlowdownFactorAttribute.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OpponentLook.h"
#include "screens/cards/CardScreens.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

using Metagame::BattleLogPlayer;
using Metagame::ItemAssetsManager;
using Metagame::ItemType;

UIComparePlayerViewController::UIComparePlayerViewController(UIComparePlayerView& view,
                                                             UIViewControllerFactory& screens,
                                                             MatchLogCompareRequest newRequest)
    : PopupViewController(view), screens(screens), request(std::move(newRequest)) {
    const Metagame::BattleLogEntry& match = request.match;
    view.resultLabel->SetText(screens.Say(match.victory ? "matchlog_victory_label" : "matchlog_defeat_label"));
    view.scoreLabel->SetText(std::to_string(match.playerTeamScore) + " - " + std::to_string(match.opponentTeamScore));
    view.tournamentCap->SetActive(match.IsTournament());
    const Metagame::Deck player = BuildDeck(match.player), opponent = BuildDeck(match.opponent);
    const auto& art = ItemAssetsManager::Of(GetEngine());
    const auto own = art.GetVisualItemAssets(player);
    ShowSide(*view.player, match.player, player, own, match.victory, match.isForfeit);
    ShowSide(*view.opponent, match.opponent, opponent, OpponentLook(own, art.GetVisualItemAssets(opponent), art.skins),
             !match.victory, match.isForfeit);
    ShowDeck(*view.playerDeck, player);
    ShowDeck(*view.opponentDeck, opponent);
    ShowAttributes(player, opponent);
    view.replayButton->Object().SetActive(request.onReplay != nullptr);
    view.shareButton->Object().SetActive(request.onShare != nullptr);
    Subscribe(view.replayButton->onClick, [this] { request.onReplay(); });
    Subscribe(view.shareButton->onClick, [this] { request.onShare(); });
    Subscribe(view.close->onClick, [this] { Leave(); });
}

// Returns the deck that the player used in the match. Skips cards that this version of the game doesn't know.
Metagame::Deck UIComparePlayerViewController::BuildDeck(const BattleLogPlayer& player) const {
    const auto& items = screens.services.configs.ItemsConfig;
    Metagame::Deck::Slots slots;
    for (const Metagame::BattleLogItem& item : player.deck) {
        if (!items.HasItem(item.id)) continue;
        slots[items.GetItemConfig(item.id).Type()] = std::make_shared<Metagame::PlayerItemInfo>(
            Metagame::PlayerItemInfo{.ItemId = item.id, .CopiesOwned = -1, .Level = item.level});
    }
    Metagame::Deck deck(std::move(slots), items);
    deck.Skin = player.equipSkin;
    return deck;
}

void UIComparePlayerViewController::ShowSide(UIComparePlayerSide& side, const BattleLogPlayer& player,
                                             const Metagame::Deck& deck, const Metagame::CharacterEquippedAssets& look,
                                             bool hasWon, bool isForfeit) {
    side.winner->SetActive(hasWon);
    side.loser->SetActive(!hasWon && !isForfeit);
    side.forfeit->SetActive(!hasWon && isForfeit);
    const auto& art = ItemAssetsManager::Of(GetEngine());
    side.figure->SetSprite(art.GetCharacterSprite(look, ItemAssetsManager::CharacterPose::Bust));
    side.nameLabel->SetText(Platform::RichText::Escape(player.name));
    side.trophiesLabel->SetText(Utils::FormatNumber(static_cast<double>(player.trophies), {.isGrouped = true}));
    side.region->SetupRegion(player.regionFlag);
    const Metagame::PlayerItem string = deck.TryGetItemInfo(ItemType::String);
    side.stringBlock->Object().SetActive(string != nullptr);
    if (!string) return;
    Platform::ColorFlow colors;
    art.GetStringColors(string->ItemId, colors.upper, colors.lower);
    side.stringBlock->SetFlow(colors);
    side.string->SetSprite(art.GetItemSprite(string->ItemId));
}

void UIComparePlayerViewController::ShowDeck(UIDeckView& view, const Metagame::Deck& deck) {
    view.SetupProfile(screens.services, deck,
                      [this, deck](ItemType type) { ShowCard(deck.TryGetItemInfo(type), type); });
}

void UIComparePlayerViewController::ShowCard(const Metagame::PlayerItem& item, ItemType type) {
    if (!IsReady() || IsPresenting()) return;
    if (type != ItemType::String) {
        return PresentViewController(screens.Create(CardInfoRequest{item->ItemId, item->Level}));
    }
    PresentViewController(screens.Create(
        ConsumableInfoRequest{.stringId = item->ItemId, .wallet = request.wallet, .location = "PlayerProfile"}));
}

void UIComparePlayerViewController::ShowAttributes(const Metagame::Deck& player, const Metagame::Deck& opponent) {
    const auto& factory = screens.services.attributes;
    const auto mine = player.GetDeckAttributes(factory), theirs = opponent.GetDeckAttributes(factory);
    const float slowdown = Metagame::LocalSlowdownFactorAttribute(Preferences::Of(GetEngine())).Value();
    for (size_t i = 0; i < std::min(mine.size(), theirs.size()); ++i) {
        auto& row = TView().row->Create<UIAttributeCompareView>(*TView().rows);
        row.SetSlowdownFactor(slowdown);
        row.Setup({mine[i], mine[i]}, {theirs[i], theirs[i]}, *TView().tooltipLayer);
    }
    TView().playerPower->SetText(std::to_string(player.GetDeckPower(factory)));
    TView().opponentPower->SetText(std::to_string(opponent.GetDeckPower(factory)));
}

}  // namespace Marrowvale
