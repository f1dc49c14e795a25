#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/UILeagueRankingScrollView.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class Localization;

// A ranking on its own screen, without links to other rankings or to profiles.
class UILeagueRankingPopupView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> leagueName;
    Platform::Ref<Platform::Picture> leagueImage;
    Platform::Ref<UILeagueRankingScrollView> ranking;
    Platform::Ref<Platform::Button> exit;

    void Setup(const Metagame::LeagueInfoHolder& league, const Metagame::LeagueRankingInfo& info,
               const Localization& texts);

    FIELDS_AFTER(CanvasView, leagueName, leagueImage, ranking, exit)
};

// Shows the crest of a league.
void ShowCrest(Platform::Picture& crest, const std::string& leagueType);

}  // namespace Marrowvale
