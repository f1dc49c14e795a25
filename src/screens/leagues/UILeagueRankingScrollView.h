#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/LeagueRows.h"
#include "screens/leagues/UILeagueRankingViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// Rows that a ranking has above its places.
class IRankingHead {
public:
    virtual ~IRankingHead() = default;
    virtual int HeadCount() const = 0;
    virtual float HeadSize(int row) const = 0;
    virtual Platform::SceneObject& HeadView(Platform::RowList& list, int row) = 0;
};

// The list of a ranking's players. While the player's own row is out of sight, a copy of it stays at that edge of the
// list; a tap on it leads there.
class UILeagueRankingScrollView final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    // The first three, the player, and all others.
    const Platform::ViewTemplate *first = nullptr, *second = nullptr, *third = nullptr, *own = nullptr,
                                 *other = nullptr;
    const Platform::ViewTemplate *promotionLine = nullptr, *demotionLine = nullptr, *skipCell = nullptr;
    Platform::Ref<UILeagueRankingViewCell> ownAbove, ownBelow;
    std::string unit;  // the picture of what is counted

    // What the places bring depends on the league.
    void SetRankingInfo(const Metagame::LeagueRankingInfo& ranking, const Metagame::LeagueInfoHolder& league);
    // The best, and those around the player: so many places lie between them, after this entry.
    void SetWorldRanking(std::vector<Metagame::LeaguePlayerEntry> entries, int32_t rankingGap, int lastGlobalIndex,
                         std::string gapText);
    // Something of it, or of the head, has changed. What the player looks at stays where it is.
    void UpdateWorldRanking(std::vector<Metagame::LeaguePlayerEntry> entries);
    void JumpToPlayer();
    // Below the last row, in units. Nothing before there are any.
    float FreeHeight() const;
    // It must outlive the list.
    void SetHead(IRankingHead& newHead) { head = &newHead; }
    // A tap on a row. While nobody listens, rows are no buttons; it is set before they are shown.
    std::function<void(const Metagame::LeaguePlayerEntry&, Platform::RectTransform& row)> cellClicked;
    // Shows the player on his way from one place to a better one.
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
    std::string textOfGap;  // at the first line, if there is one
    int playerRow = -1;
    float headHeight = 0.0f;  // as it is shown
    struct Slide {
        int32_t previousPosition, newPosition;
    };
    std::optional<Slide> slide;  // until the rows have come into sight
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
