#include "ui/screens/events/tournaments/TournamentWidgets.h"

#include "platform/stage/ui/templates/BehaviourTypes.h"
#include "ui/screens/events/tournaments/UITournamentDeckSelectionViewController.h"
#include "ui/screens/events/tournaments/UITournamentGroundView.h"
#include "ui/screens/events/tournaments/UITournamentLeagueSelectorView.h"
#include "ui/screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "ui/screens/events/tournaments/UITournamentRankingScrollView.h"
#include "ui/screens/events/tournaments/UITournamentRewardViewController.h"
#include "ui/screens/events/tournaments/UITournamentRulesViewController.h"
#include "ui/screens/events/tournaments/UITournamentScorecardView.h"
#include "ui/screens/events/tournaments/UITournamentTimelineView.h"

namespace Marrowvale {

void AddTournamentWidgets(Platform::BehaviourTypes& types) {
    types.Add<UITournamentGroundView, UITournamentTimelineView, UITournamentRankingScrollView,
              UITournamentRankingViewCell, UITournamentQualificationZoneCellView, UITournamentPrizeScrollView,
              UITournamentPrizeViewCell, UITournamentPrizeCellItem, UITournamentLeagueSelectorView,
              UITournamentLeagueViewCell, UITournamentTableCellView, UITournamentScorecardView, UIScorecardCellView,
              UITournamentRewardPrize, UITournamentCharacterDeckCard>();
}

}  // namespace Marrowvale
