#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/LeagueRows.h"
#include "screens/leagues/UILeagueRankingViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// Provides additional rows above the entries of a ranking.
class IRankingHead {
public:
    virtual ~IRankingHead() = default;
    virtual int HeadCount() const = 0;
    virtual float HeadSize(int row) const = 0;
    virtual Platform::SceneObject& HeadView(Platform::RowList& list, int row) = 0;
};

// The list of players in a ranking. While the player's own row is out of view, a copy of it stays at the top or bottom
// edge of the list. A tap on the copy scrolls to the row.
class UILeagueRankingScrollView final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    // Templates of the rows for the first three places, for the player, and for all others.
    const Platform::ViewTemplate *first = nullptr, *second = nullptr, *third = nullptr, *own = nullptr,
                                 *other = nullptr;
    const Platform::ViewTemplate *promotionLine = nullptr, *demotionLine = nullptr, *skipCell = nullptr;
    Platform::Ref<UILeagueRankingViewCell> ownAbove, ownBelow;
    std::string unit;  // the icon next to the scores: coins or trophies

    // Shows a league's ranking. `league` contains the reward for each place.
    void SetRankingInfo(const Metagame::LeagueRankingInfo& ranking, const Metagame::LeagueInfoHolder& league);
    // Shows the worldwide ranking: the best players up to the index `lastGlobalIndex`, followed by the players around
    // the local player. If `rankingGap` is greater than 1, players are missing between these two groups, and a row with
    // `gapText` says so.
    void SetWorldRanking(std::vector<Metagame::LeaguePlayerEntry> entries, int32_t rankingGap, int lastGlobalIndex,
                         std::string gapText);
    // Updates the entries and the rows above them. The visible rows stay in place.
    void UpdateWorldRanking(std::vector<Metagame::LeaguePlayerEntry> entries);
    void JumpToPlayer();
    // Returns the free height below the last row in canvas units, or 0 if the list is empty.
    float FreeHeight() const;
    // Adds rows above the entries. `newHead` must outlive this list.
    void SetHead(IRankingHead& newHead) { head = &newHead; }
    // Called when the player taps a row. Set this before the rows are shown, otherwise they don't react to taps.
    std::function<void(const Metagame::LeaguePlayerEntry&, Platform::RectTransform& row)> cellClicked;
    // Animates the player's row from the previous place up to the new one.
    void SlideToPlace(int32_t previousPosition, int32_t newPosition);

    int RowCount(const Platform::RowList&) override { return HeadCount() + rows.Count(); }
    float RowSize(const Platform::RowList& list, int row) override;
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

    void OnCreated() override;
    void OnLateFrame() override;

    FIELDS(first, second, third, own, other, promotionLine, demotionLine, skipCell, ownAbove, ownBelow, unit)

private:
    int HeadCount() const { return head ? head->HeadCount() : 0; }
    void Show();
    void Arrange();
    float HeadHeight() const;
    float SlideOf(const Metagame::LeaguePlayerEntry& entry) const;
    const Platform::ViewTemplate& TemplateOf(const Metagame::LeaguePlayerEntry& entry) const;
    Platform::RowList& List() const { return *Object().Get<Platform::RowList>(); }

    IRankingHead* head = nullptr;
    Metagame::LeagueRankingInfo ranking;
    Metagame::LeagueInfoHolder league;
    LeagueRows rows;
    std::string textOfGap;  // if not empty, shown instead of the promotion line
    int playerRow = -1;
    float headHeight = 0.0f;  // height of the rows above the entries
    struct Slide {
        int32_t previousPosition, newPosition;
    };
    std::optional<Slide> slide;  // the animation that starts as soon as the rows are visible
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
