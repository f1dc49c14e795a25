#pragma once

#include "model/events/TournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A league of a tournament: its shield, which grows when it is chosen.
class UITournamentLeagueViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> shield;
    Platform::Ref<Platform::SceneObject> lock;
    Platform::Ref<Platform::Text> leagueName;

    // One that the player cannot enter has a lock for its sign.
    void Setup(const Metagame::TournamentLeagueInfo& league, const std::string& name, bool isOpen);
    void SetSelected(bool selected, bool animated);

    FIELDS(shield, lock, leagueName)
};

// The leagues of a tournament, of which one is chosen.
class UITournamentLeagueSelectorView final : public Platform::Behaviour {
public:
    const Platform::ViewTemplate* cell = nullptr;

    using League = Metagame::TournamentLeagueInfo;
    void SetLeagues(const std::vector<League>& newLeagues, const Localization& texts,
                    const std::function<bool(const League&)>& isOpen);
    void Select(const std::string& leagueType);
    // How far right of the middle the chosen one stands; nothing when there is none.
    std::optional<float> SelectedPlace() const;

    Platform::Event<const League&> Selected;  // by the player

    FIELDS(cell)

private:
    std::vector<League> leagues;
    std::vector<Platform::Ref<UITournamentLeagueViewCell>> cells;
    std::vector<Platform::Subscription> clicks;
    std::string selected;
};

}  // namespace Marrowvale
