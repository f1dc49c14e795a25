#include "screens/events/tournaments/TournamentWidgets.h"

#include "screens/events/tournaments/UITournamentDeckSelectionViewController.h"
#include "screens/events/tournaments/UITournamentGroundView.h"
#include "screens/events/tournaments/UITournamentLeagueSelectorView.h"
#include "screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "screens/events/tournaments/UITournamentRankingScrollView.h"
#include "screens/events/tournaments/UITournamentRewardViewController.h"
#include "screens/events/tournaments/UITournamentRulesViewController.h"
#include "screens/events/tournaments/UITournamentScorecardView.h"
#include "screens/events/tournaments/UITournamentTimelineView.h"
#include "stage/ui/templates/BehaviourTypes.h"

namespace Marrowvale {

void AddTournamentWidgets(Platform::BehaviourTypes& types) {
    types.Add<UITournamentGroundView, UITournamentTimelineView, UITournamentRankingScrollView,
              UITournamentRankingViewCell, UITournamentQualificationZoneCellView, UITournamentPrizeScrollView,
              UITournamentPrizeViewCell, UITournamentPrizeCellItem, UITournamentLeagueSelectorView,
              UITournamentLeagueViewCell, UITournamentTableCellView, UITournamentScorecardView, UIScorecardCellView,
              UITournamentRewardPrize, UITournamentCharacterDeckCard>();
}

}  // namespace Marrowvale
