#pragma once

#include "screens/events/tournaments/UITournamentRanking.h"
#include "screens/events/tournaments/UITournamentRankingViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// The line between those who go on and the others.
class UITournamentQualificationZoneCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> description;
    std::string key = "tournaments_qualification_description";

    void Setup(float percentage, int32_t minMatches);

    FIELDS(description, key)
};

// The players of a bracket, the best first.
class UITournamentRankingScrollView final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *row = nullptr, *ownRow = nullptr, *line = nullptr;
    float foot = 40.0f;  // below the last row

    std::function<void(const Metagame::TournamentPlayerEntry&)> cellClicked;

    // The list stays where it is.
    void SetRanking(UITournamentRanking newRanking);
    // He may have changed since the back-end has told of him.
    void ShowPlayerAs(const std::string& name, const std::string& regionFlag, const std::string& picture);
    void JumpToPlayer(bool animated);
    // From now on the list is as high as the whole rows around the player that it has room for.
    void FitAroundPlayer();
    // Lets the player pass those whom he has left behind since he had this rank, as soon as he is in sight.
    void Climb(int32_t previousRank);

    int RowCount(const Platform::RowList&) override { return ranking.RowCount(); }
    float RowSize(const Platform::RowList& list, int index) override;
    Platform::SceneObject& RowView(Platform::RowList& list, int index) override;

    void OnCreated() override;
    void OnLateFrame() override;

    FIELDS(row, ownRow, line, foot)

private:
    void StartClimb(int32_t previousRank);
    void Fit();
    Platform::RowList& List() const { return *Object().Get<Platform::RowList>(); }
    std::string MatchesOf(const Metagame::TournamentPlayerEntry& entry) const;

    UITournamentRanking ranking;
    int32_t playerRow = -1;
    std::optional<int32_t> climbsFrom;
    std::optional<float> roomEnd;  // of a list that fits
    float fittedTo = 0.0f;         // the height of what it is in
};

}  // namespace Marrowvale
