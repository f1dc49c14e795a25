#include "screens/leagues/UILeagueRankingPopupView.h"

#include "core/util/Localization.h"
#include "model/leagues/LeagueUtil.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void ShowCrest(Platform::Picture& crest, const std::string& leagueType) {
    auto& sprites = Platform::Ui::Of(crest.GetEngine()).sprites;
    crest.SetSprite(sprites.Load("leagues/" + Metagame::LeagueUtil::GetLeagueSpriteName(leagueType)));
}

void UILeagueRankingPopupView::Setup(const Metagame::LeagueInfoHolder& league, const Metagame::LeagueRankingInfo& info,
                                     const Localization& texts) {
    leagueName->SetText(texts.GetName(league.NameKey));
    ShowCrest(*leagueImage, league.Type);
    ranking->SetRankingInfo(info, league);
}

}  // namespace Marrowvale
