#pragma once

#include "model/leagues/LeaguesConfig.h"
#include "platform/data/Fields.h"
#include "screens/ScreenServices.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// A cell in the list of all leagues.
class UILeagueDivisionCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> leagueName;
    Platform::Ref<Platform::Picture> leagueImage;
    std::vector<Platform::Ref<Platform::SceneObject>> star;
    // The player's picture. Only the cells of their current and their previous league show it.
    Platform::Ref<Platform::Picture> playerImage;
    Platform::Ref<Platform::SceneObject> profilePanel;
    // These two labels only exist in the cell of the player's current league. In all other cells, they are null.
    Platform::Ref<Platform::Text> positionLabel, clockLabel;

    void Setup(const Metagame::LeagueInfoHolder& league, const std::string& name);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("leagueName", self.leagueName);
        visit("leagueImage", self.leagueImage);
        visit("star", self.star);
        visit("playerImage", self.playerImage);
        visit("profilePanel", self.profilePanel);
        visit("positionLabel", self.positionLabel, Platform::MayBeMissing);
        visit("clockLabel", self.clockLabel, Platform::MayBeMissing);
    }
};

// The list of all leagues, the hardest first. When it's shown, it scrolls down to the player's league.
class UILeagueDivisionsScrollView final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *cell = nullptr, *currentCell = nullptr;

    // Shows all leagues. The player's picture marks both `currentLeague` and `playerImageLeague`. If the player has
    // just changed leagues, `playerImageLeague` is their previous league. Otherwise, the two are the same. `services`
    // must outlive this object.
    void Setup(const ScreenServices& services, const std::string& currentLeague, const std::string& playerImageLeague);
    void ScrollAnimationToCurrentLeague(const std::string& leagueType);

    int RowCount(const Platform::RowList&) override { return static_cast<int>(leagues.size()); }
    float RowSize(const Platform::RowList&, int row) override;
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

    void OnCreated() override;
    void OnFrame() override { UpdateRemainingTime(); }

    FIELDS(cell, currentCell)

private:
    Platform::RowList& List() const { return *Object().Get<Platform::RowList>(); }
    int RowOf(const std::string& leagueType) const;
    void UpdateRemainingTime();

    const ScreenServices* services = nullptr;
    std::vector<Metagame::LeagueInfoHolder> leagues;  // the hardest first
    std::string currentLeague, playerImageLeague;
};

}  // namespace Marrowvale
