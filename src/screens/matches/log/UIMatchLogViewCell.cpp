#include "screens/matches/log/UIMatchLogViewCell.h"

#include "core/config/BuildSettings.h"
#include "core/util/NumberText.h"
#include "core/util/Utf16.h"
#include "metagame/caches/CacheCollection.h"
#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OpponentLook.h"
#include "scene/art/PeopleArt.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/services/TimeAgo.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;
using Platform::RichText::Escape;

namespace {

std::string Gain(int32_t value) {
    return (value > 0 ? "+" : "") + Utils::FormatNumber(static_cast<double>(value), {0, 0, true});
}

// Shortens the first name to its initial if the whole name is too long, as in "T. Brenner". A longer name would cover
// the racket next to it.
std::string ShortName(const std::string& name) {
    constexpr size_t MostLetters = 11;
    const std::u16string letters = Utils::ToUtf16(name);
    const size_t space = letters.find(u' ');
    const bool hasInitial = space != std::u16string::npos && space > 0 && letters.front() < 0xD800;  // not an emoji
    if (letters.size() <= MostLetters || !hasInitial) return name;
    return Utils::ToUtf8(letters.substr(0, 1) + u"." + letters.substr(space));
}

void ShowGain(Platform::Text& text, int32_t value) {
    constexpr Platform::Color Won{0.043f, 0.478f, 0.286f}, Other{0.322f, 0.388f, 0.604f};
    text.SetText(Gain(value));
    text.SetColor(value > 0 ? Won : Other);
}

// Returns the name of the tournament or arena in which the match took place, followed by a dot that separates it from
// the match's time. Returns an empty string if the arena was removed from the game.
std::string PlaceOf(const UIViewControllerFactory& screens, const Metagame::BattleLogEntry& match) {
    constexpr const char* Then = "  •  ";
    const auto& cup = match.tournamentCustomization;
    if (match.IsTournament()) return screens.Say(cup.HasName() ? cup.Name : "matchlog_tournament_label") + Then;
    const int32_t tour = match.player.tourNumber;
    return tour > 0 ? screens.Say("matchlog_tour_label", {std::to_string(tour)}) + Then : "";
}

Metagame::CharacterEquippedAssets LookOf(const Metagame::BattleLogPlayer& player, const ItemAssetsManager& art) {
    std::vector<std::string> ids;
    for (const auto& item : player.deck) ids.push_back(item.id);
    return art.GetVisualItemAssets(ids, player.equipSkin);
}

}  // namespace

void UIMatchLogSideView::Setup(const Metagame::BattleLogPlayer& player, const Metagame::CharacterEquippedAssets& look,
                               int32_t score, bool hasWon, bool hasForfeited) {
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    // Players whose avatar isn't an animal are shown with the outfit that they wore in the match.
    const bool isAnimal = !player.avatarName.empty() && art.avatars.Get(player.avatarName);
    bust->Object().SetActive(!isAnimal);
    face->Object().SetActive(isAnimal);
    if (isAnimal) {
        face->SetSprite(art.Avatar(player.avatarName));
    } else {
        bust->SetSprite(
            ItemAssetsManager::Of(GetEngine()).GetCharacterSprite(look, ItemAssetsManager::CharacterPose::Bust));
    }
    flag->SetSprite(art.Flag(player.regionFlag));
    points->SetText(std::to_string(score));
    points->SetAlpha(hasWon ? 1.0f : 0.66f);
    name->SetText(Escape(ShortName(player.name)));
    trophies->SetText(Utils::FormatNumber(static_cast<double>(player.trophies), {0, 0, true}));
    forfeit->SetActive(hasForfeited);
}

void UIMatchLogViewCell::Setup(const UIViewControllerFactory& screens, const Metagame::BattleLogEntry& match,
                               Actions actions) {
    const auto& art = ItemAssetsManager::Of(GetEngine());
    const auto own = LookOf(match.player, art);
    player->Setup(match.player, own, match.playerTeamScore, match.victory, match.isForfeit && !match.victory);
    opponent->Setup(match.opponent, OpponentLook(own, LookOf(match.opponent, art), art.skins), match.opponentTeamScore,
                    !match.victory, match.isForfeit && match.victory);
    victory->SetActive(match.victory);
    defeat->SetActive(!match.victory);
    place->SetText(PlaceOf(screens, match) +
                   TimeAgo(screens, Metagame::MetagameUtil::ParseStringDateWithMillis(match.createdAt)));
    ShowGain(*coins, match.player.coinsReward);
    ShowGain(*trophies, match.player.trophiesReward);
    const bool canBeSeen = match.isValidReplay;
    replay->SetInteractable(canBeSeen);
    share->SetInteractable(canBeSeen);
    share->Object().SetActive(BuildSettings::Current().CanShareReplays());
    clicks.clear();
    clicks.push_back(opponentButton->onClick.Add(std::move(actions.showOpponent)));
    clicks.push_back(compare->onClick.Add(std::move(actions.compare)));
    clicks.push_back(share->onClick.Add(std::move(actions.share)));
    clicks.push_back(replay->onClick.Add(std::move(actions.replay)));
}

}  // namespace Marrowvale
