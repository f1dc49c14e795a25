#include "screens/events/tournaments/UITournamentRoundEndViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/events/EventScreens.h"

namespace Marrowvale {

namespace {

// Returns how many more points the player would have needed to qualify.
int32_t MissingPoints(const Metagame::TournamentBracketInfo& bracket) {
    const int32_t last = std::min(bracket.QualificationZoneSize, bracket.Size());
    return last > 0 ? bracket.Players.at(static_cast<size_t>(last - 1)).Score - bracket.PlayerEntry().Score : 0;
}

// Returns true if the result should look like a defeat. This includes a final in which the player hasn't played any
// match.
bool IsOut(const Metagame::TournamentBracketInfo& bracket, UITournamentRoundEndViewController::State state) {
    using enum UITournamentRoundEndViewController::State;
    return state == Disqualified || (state == Final && bracket.PlayerEntry().TotalMatches == 0);
}

}  // namespace

std::optional<Metagame::TournamentRewardInfo> TournamentRewardOf(const Metagame::PlayerTournamentInfo& tournament) {
    const auto& league = tournament.League;
    const auto* bracket = tournament.LastBracket();
    if (!league || !bracket || bracket->PlayerEntry().TotalMatches == 0) return std::nullopt;
    const int32_t place = bracket->PlayerEntry().Rank;
    return place <= league->MaxRank() ? std::optional(league->GetReward(place)) : std::nullopt;
}

UITournamentRoundEndViewController::UITournamentRoundEndViewController(
    UITournamentRoundEndView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub,
    const Metagame::PlayerTournamentInfo& tournament, const Metagame::TournamentBracketInfo& bracket, State state)
    : ViewControllerImplementation(view) {
    using Items = Metagame::ItemAssetsManager;
    constexpr Platform::Color32 Ball(0xE8, 0xFA, 0x3C), Mist(0x9F, 0xB4, 0xE6);
    const ScreenServices& services = screens.services;
    const bool isOut = IsOut(bracket, state);
    view.happy->SetActive(!isOut);
    view.sad->SetActive(isOut);
    view.wreath->SetActive(!isOut);
    view.confetti->SetActive(!isOut);
    view.seal->SetColor(isOut ? Mist : Ball);
    const auto& items = Items::Of(GetEngine());
    view.figure->SetSprite(
        items.GetCharacterSprite(items.GetVisualItemAssets(services.caches.PlayerInventoryCache.ActiveDeck()),
                                 isOut ? Items::CharacterPose::Defeat : Items::CharacterPose::Victory));
    view.tournamentName->SetText(tournament.Tournament.Name(services.texts));
    view.ranking->SetRanking(UITournamentRanking(bracket));
    view.ranking->cellClicked = [this, &screens, &hub](const auto& entry) {
        PresentViewController(screens.Create(TournamentProfileRequest{hub, entry.Id}));
    };
    ShowWords(screens, bracket, state);

    const auto reward = state == State::Final
                            ? TournamentRewardOf(tournament).value_or(Metagame::TournamentRewardInfo())
                            : Metagame::TournamentRewardInfo();
    view.reward->SetActive(reward.SoftCurrency > 0 || reward.HardCurrency > 0);
    if (!view.reward->IsActive()) {
        // If there is no reward, let the list fill the space where the reward would be.
        auto& list = *view.ranking->Object().Get<Platform::RectTransform>();
        list.SetOffsets({list.OffsetMin().x, list.OffsetMin().y - 150.0f}, list.OffsetMax());
    }
    view.coins->SetAmount(reward.SoftCurrency);
    view.coins->Object().SetActive(reward.SoftCurrency > 0);
    view.gems->SetAmount(reward.HardCurrency);
    view.gems->Object().SetActive(reward.HardCurrency > 0);
    Subscribe(view.next->onClick, [this] { Continued(); });
}

void UITournamentRoundEndViewController::ShowWords(UIViewControllerFactory& screens,
                                                   const Metagame::TournamentBracketInfo& bracket, State state) {
    const Metagame::TournamentPlayerEntry& player = bracket.PlayerEntry();
    const std::string place = Metagame::MetagameUtil::FormatOrdinal(player.Rank, screens.services.texts);
    const int32_t missing = MissingPoints(bracket);
    const char *word = "tournaments_result_final_word", *sentence = "tournaments_result_final";
    if (state == State::NextRound || state == State::Qualified) {
        word = "tournaments_result_qualified_word";
        sentence = state == State::Qualified ? "tournaments_result_qualified" : "tournaments_result_next_round";
    } else if (state == State::Disqualified) {
        constexpr int32_t Close = 7;  // with at most this many missing points, one more match could have been enough
        word = missing <= Close ? "tournaments_result_close_word" : "tournaments_result_out_word";
        sentence = player.TotalMatches == 0 ? "tournaments_result_absent"
                   : missing > 0            ? "tournaments_result_missing"
                                            : "tournaments_result_final";
    } else if (IsOut(bracket, state)) {
        word = "tournaments_result_out_word";
        sentence = "tournaments_result_absent_final";
    } else if (player.Rank == 1) {
        word = "tournaments_result_champion_word";
    }
    TView().rank->SetText(std::to_string(player.Rank));
    const bool hasLost = IsOut(bracket, state);
    TView().wonWord->Object().SetActive(!hasLost);
    TView().lostWord->Object().SetActive(hasLost);
    (hasLost ? TView().lostWord : TView().wonWord)->SetText(screens.Say(word));
    TView().sentence->SetText(screens.Say(sentence, {place, std::to_string(bracket.Size()), std::to_string(missing)}));
    TView().continueLabel->SetText(
        screens.Say(state == State::Qualified ? "tournaments_to_the_final" : "end_match_continue"));
}

}  // namespace Marrowvale
