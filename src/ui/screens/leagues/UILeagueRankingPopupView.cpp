#include "ui/screens/leagues/UILeagueRankingPopupView.h"

#include "core/util/Localization.h"
#include "metagame/model/leagues/LeagueUtil.h"

namespace Marrowvale {

void ShowCrest(Platform::Picture& crest, const std::string& leagueType) {
    crest.SetColor(Metagame::LeagueUtil::GetLeagueColor(leagueType));
}

void UILeagueRankingPopupView::Setup(const Metagame::LeagueInfoHolder& league, const Metagame::LeagueRankingInfo& info,
                                     const Localization& texts) {
    leagueName->SetText(texts.GetLocalizedString(league.NameKey));
    ShowCrest(*leagueImage, league.Type);
    ranking->SetRankingInfo(info, league);
}

}  // namespace Marrowvale
