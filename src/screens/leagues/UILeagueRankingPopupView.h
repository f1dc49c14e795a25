#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/UILeagueRankingScrollView.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class Localization;

// A ranking that is shown by itself, without ways to others.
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

// The shield of the league.
void ShowCrest(Platform::Picture& crest, const std::string& leagueType);

}  // namespace Marrowvale
