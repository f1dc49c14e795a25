#include "screens/events/tournaments/UITournamentScorecardHolderViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/PeopleArt.h"

namespace Marrowvale {

using Platform::WhileAlive;

UITournamentScorecardHolderViewController::UITournamentScorecardHolderViewController(
    UITournamentScorecardHolderView& view, UIViewControllerFactory& screens,
    std::shared_ptr<const Metagame::PlayerTournamentInfo> about, const std::string& playerId,
    std::function<void()> failed)
    : ViewControllerImplementation(view),
      tournament(std::move(about)),
      playerId(playerId),
      events(screens.services.clients.CreateEventsClient()) {
    ShowPlayer(screens);
    events->GetTournamentScoreCard(playerId, tournament->Id(),
                                   WhileAlive(this, [this](const auto& card) { UpdateRounds(card); }),
                                   std::move(failed));
}

void UITournamentScorecardHolderViewController::ShowPlayer(UIViewControllerFactory& screens) {
    const auto isHis = [this](const Metagame::TournamentBracketInfo& bracket) {
        return bracket.GetPlayer(playerId).Id == playerId;
    };
    const auto bracket = std::find_if(tournament->Brackets.rbegin(), tournament->Brackets.rend(), isHis);
    if (bracket == tournament->Brackets.rend()) return;
    const Metagame::TournamentPlayerEntry& player = bracket->GetPlayer(playerId);
    const auto& art = ServiceOf<PeopleArt>(GetEngine());
    TView().playerImage->SetSprite(art.Avatar(player.PictureUrl));
    TView().regionFlag->SetSprite(art.Flag(player.RegionFlag));
    TView().playerName->SetText(Platform::RichText::Escape(player.Name));
    TView().standing->SetText(screens.Say(
        "tournaments_result_final",
        {Metagame::MetagameUtil::FormatOrdinal(player.Rank, screens.services.texts), std::to_string(bracket->Size())}));
}

// Adds a score card for each round. Leaves out rounds that started without the shown player, and all rounds after the
// player dropped out. Whether they dropped out is only known if the local player was in the same bracket, because the
// ranks in other brackets are unknown.
void UITournamentScorecardHolderViewController::UpdateRounds(const Metagame::TournamentScoreCardInfo& info) {
    TView().loadingHolder->SetActive(false);
    const std::vector<Metagame::TournamentRoundInfo>& rounds = tournament->Tournament.Rounds;
    auto bracket = tournament->Brackets.begin();
    for (size_t i = 0; i < rounds.size(); ++i) {
        const auto played = i < info.Rounds.size() ? info.Rounds[i] : Metagame::TournamentRoundScoreCardInfo();
        const auto* own = bracket == tournament->Brackets.end() ? nullptr : &*bracket++;
        const int32_t rank = own ? own->GetPlayer(playerId).Rank : 0;  // 0 if the player isn't in this bracket
        if (rank == 0 && own != tournament->LastBracket() && rounds[i].Started() && played.Scores.empty()) continue;
        auto& card = TView().card->Create<UITournamentScorecardView>(*TView().cellsHolder);
        card.ShowState(rounds[i], own, playerId, own && own == tournament->LastBracket() && i < info.Rounds.size());
        card.ShowMatches(played, rounds[i]);
        if (rank > 0 && own->Promoted && own->IsDisqualified(rank)) break;  // the player dropped out in this round
    }
}

}  // namespace Marrowvale
