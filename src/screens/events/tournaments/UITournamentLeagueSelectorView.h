#pragma once

#include "model/events/TournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The shield of a tournament league. It grows when the league is selected.
class UITournamentLeagueViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> shield;
    Platform::Ref<Platform::SceneObject> lock;
    Platform::Ref<Platform::Text> leagueName;

    // Shows a league. If `isOpen` is false, also shows a lock, because the player can't enter the league.
    void Setup(const Metagame::TournamentLeagueInfo& league, const std::string& name, bool isOpen);
    void SetSelected(bool selected, bool animated);

    FIELDS(shield, lock, leagueName)
};

// Lets the player select one of a tournament's leagues.
class UITournamentLeagueSelectorView final : public Platform::Behaviour {
public:
    const Platform::ViewTemplate* cell = nullptr;

    using League = Metagame::TournamentLeagueInfo;
    void SetLeagues(const std::vector<League>& newLeagues, const Localization& texts,
                    const std::function<bool(const League&)>& isOpen);
    void Select(const std::string& leagueType);
    // Returns how far the selected league is to the right of the centre, or a negative number if the league is to the
    // left. Returns nothing if no league is selected.
    std::optional<float> SelectedOffset() const;

    Platform::Event<const League&> Selected;  // raised when the player selects a league

    FIELDS(cell)

private:
    std::vector<League> leagues;
    std::vector<Platform::Ref<UITournamentLeagueViewCell>> cells;
    std::vector<Platform::Subscription> clicks;
    std::string selected;
};

}  // namespace Marrowvale
