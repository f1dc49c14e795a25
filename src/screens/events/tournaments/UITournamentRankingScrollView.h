#pragma once

#include "screens/events/tournaments/UITournamentRanking.h"
#include "screens/events/tournaments/UITournamentRankingViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// The line in a ranking between the players who qualify and the others.
class UITournamentQualificationZoneCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> description;
    std::string key = "tournaments_qualification_description";

    void Setup(float percentage, int32_t minMatches);

    FIELDS(description, key)
};

// Lists the players of a bracket, the best first.
class UITournamentRankingScrollView final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *row = nullptr, *ownRow = nullptr, *line = nullptr;
    float foot = 40.0f;  // space below the last row

    std::function<void(const Metagame::TournamentPlayerEntry&)> cellClicked;

    // Replaces the ranking, but keeps the scroll position.
    void SetRanking(UITournamentRanking newRanking);
    // Updates the local player's row, because their profile may have changed since the back-end sent the ranking.
    void ShowPlayerAs(const std::string& name, const std::string& regionFlag, const std::string& picture);
    void JumpToPlayer(bool animated);
    // From now on, keeps the list just high enough for the local player's row and as many neighbouring rows as fit, so
    // that no row is cut off.
    void FitAroundPlayer();
    // Shows an animation of the player's climb from `previousRank` to their current rank. It starts as soon as their
    // row is visible.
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
    std::optional<float> originalBottom;  // the list's original lower edge; set by FitAroundPlayer()
    float fittedTo = 0.0f;                // the parent's height at the last Fit()
};

}  // namespace Marrowvale
