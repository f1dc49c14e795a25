#pragma once

#include "screens/events/EventScreens.h"
#include "screens/events/tournaments/UITournamentRankingScrollView.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// A table row with the name of a round and its number of matches.
class UITournamentTableCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> roundName, matches;

    FIELDS(roundName, matches)
};

class UITournamentRulesView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> roundDescription;
    Platform::Ref<Platform::SceneObject> table;
    const Platform::ViewTemplate* tableRow = nullptr;
    Platform::Ref<UITournamentQualificationZoneCellView> qualificationZone;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, roundDescription, table, tableRow, qualificationZone, close, transitionEnter)
};

// Shows the rules of a tournament.
class UITournamentRulesViewController final : public UI::PopupViewController<UITournamentRulesView> {
public:
    UITournamentRulesViewController(UITournamentRulesView& view, UIViewControllerFactory& screens,
                                    const TournamentRulesRequest& request);
};

}  // namespace Marrowvale
