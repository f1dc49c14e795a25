#include "screens/events/tournaments/UITournamentRankingScrollView.h"

#include <algorithm>
#include <numeric>
#include <tuple>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "screens/cards/widgets/CardTexts.h"

namespace Marrowvale {

namespace {

constexpr float RivalHeight = 138.0f, PlayerHeight = 172.0f, CutHeight = 64.0f, RivalSpacing = 22.0f;

}  // namespace

void UITournamentQualificationZoneCellView::Setup(float percentage, int32_t minMatches) {
    description->SetText(SayOnCard(
        GetEngine(), key,
        {Metagame::UIPercentageDisplayFormatter().GetDisplayFormatted(percentage), std::to_string(minMatches)}));
}

void UITournamentRankingScrollView::OnCreated() {
    List().SetSpacing(RivalSpacing);
    List().SetPadding({.left = 0, .right = 0, .top = 30, .bottom = foot});
    List().SetSource(*this);
}

void UITournamentRankingScrollView::SetRanking(UITournamentRanking newRanking) {
    ranking = std::move(newRanking);
    playerRow = ranking.PlayerRow();
    List().ReloadInPlace();
}

void UITournamentRankingScrollView::ShowPlayerAs(const std::string& name, const std::string& regionFlag,
                                                 const std::string& picture) {
    const auto player = std::ranges::find(ranking.Entries, ranking.PlayerId, &Metagame::TournamentPlayerEntry::Id);
    if (player == ranking.Entries.end()) return;
    const auto now = std::tie(name, regionFlag, picture);
    auto shown = std::tie(player->Name, player->RegionFlag, player->PictureUrl);
    if (shown == now) return;
    shown = now;
    List().ReloadInPlace();
}

void UITournamentRankingScrollView::JumpToPlayer(bool animated) {
    if (playerRow < 0) return;
    List().JumpTo({.index = playerRow,
                   .listShare = 0.5f,
                   .rowShare = 0.5f,
                   .seconds = animated ? 0.75f : 0.0f,
                   .easing = Platform::Ease::OutQuart});
}

void UITournamentRankingScrollView::FitAroundPlayer() {
    originalBottom = Object().Get<Platform::RectTransform>()->OffsetMin().y;
}

// Shrinks the list's height so that no row is cut off, and scrolls to the local player's row and its neighbours. Runs
// every frame, but does nothing while the parent's height stays the same.
void UITournamentRankingScrollView::Fit() {
    constexpr float Edge = 14.0f;  // room for the last row's border, which is drawn below the row
    auto& rect = *Object().Get<Platform::RectTransform>();
    const float outer = Object().Parent()->Get<Platform::RectTransform>()->Size().y;
    if (std::exchange(fittedTo, outer) == outer) return;
    rect.SetOffsets({rect.OffsetMin().x, *originalBottom}, rect.OffsetMax());
    const float room = rect.Size().y - Edge;
    int first = std::max(playerRow, 0), last = first - 1;
    float height = -RivalSpacing;
    const auto add = [&](int row) {
        if (row < 0 || row >= ranking.RowCount()) return false;
        const float higher = height + RivalSpacing + RowSize(List(), row);
        if (higher > room) return false;
        height = higher;
        return true;
    };
    for (bool isGrowing = true; isGrowing;) {
        isGrowing = add(last + 1);
        if (isGrowing) ++last;
        if (add(first - 1)) {
            --first;
            isGrowing = true;
        }
    }
    rect.SetOffsets({rect.OffsetMin().x, rect.OffsetMin().y + room - height}, rect.OffsetMax());
    List().JumpTo({.index = first, .useSpacing = false});
}

float UITournamentRankingScrollView::RowSize(const Platform::RowList&, int index) {
    if (ranking.IsLine(index)) return CutHeight;
    return index == playerRow ? PlayerHeight : RivalHeight;
}

std::string UITournamentRankingScrollView::MatchesOf(const Metagame::TournamentPlayerEntry& entry) const {
    const std::string balance = (entry.Balance > 0 ? "+" : "") + std::to_string(entry.Balance);
    if (entry.TotalMatches == 0) return SayOnCard(GetEngine(), "tournaments_no_match");
    return SayOnCard(GetEngine(), entry.TotalMatches == 1 ? "tournaments_one_match" : "tournaments_matches",
                     {std::to_string(entry.TotalMatches), balance});
}

Platform::SceneObject& UITournamentRankingScrollView::RowView(Platform::RowList& list, int index) {
    if (ranking.IsLine(index)) {
        Platform::SceneObject& view = list.Take(*line);
        view.Get<UITournamentQualificationZoneCellView>()->Setup(ranking.QualifiedPercentage, ranking.MinMatches);
        return view;
    }
    using Look = UITournamentRankingViewCell::Look;
    const Metagame::TournamentPlayerEntry& entry = ranking.EntryOf(index);
    const bool isPlayer = index == playerRow;
    Platform::SceneObject& view = list.Take(isPlayer ? *ownRow : *row);
    auto& cell = *view.Get<UITournamentRankingViewCell>();
    cell.Setup(entry, isPlayer ? Look::Player : ranking.IsOut(index) ? Look::Out : Look::Normal, MatchesOf(entry));
    cell.OnClicked([this, entry] {
        if (cellClicked) cellClicked(entry);
    });
    return view;
}

void UITournamentRankingScrollView::Climb(int32_t previousRank) {
    climbsFrom = previousRank;
    JumpToPlayer(false);
}

void UITournamentRankingScrollView::OnLateFrame() {
    if (originalBottom) Fit();
    if (climbsFrom && playerRow >= 0 && List().ViewOf(playerRow)) StartClimb(*std::exchange(climbsFrom, std::nullopt));
}

void UITournamentRankingScrollView::StartClimb(int32_t previousRank) {
    constexpr float SecondsAPlace = 0.12f, Pause = 0.5f;
    constexpr int32_t MostSeen = 7;  // how many places to animate at most; more rows wouldn't be visible
    const int32_t places = previousRank - ranking.EntryOf(playerRow).Rank;
    if (places <= 0) return;
    const int32_t passed = std::min(places, MostSeen);
    previousRank -= places - passed;
    const std::vector<int32_t> before = ranking.RowsBefore(previousRank);
    // Calculate where the rows were before the climb. The rows that the player has passed have moved down by the height
    // of the player's row, which is taller than the others.
    std::vector<float> heights(before.size()), ends(before.size());
    for (size_t i = 0; i < before.size(); ++i)
        heights.at(static_cast<size_t>(before[i])) = RowSize(List(), static_cast<int>(i)) + RivalSpacing;
    std::partial_sum(heights.begin(), heights.end(), ends.begin());
    const float way = SecondsAPlace * static_cast<float>(passed);
    float now = 0.0f;
    for (int32_t i = 0; i < ranking.RowCount(); ++i) {
        const float size = RowSize(List(), i) + RivalSpacing;
        const size_t old = static_cast<size_t>(before[static_cast<size_t>(i)]);
        const float distance = now - (ends[old] - heights[old]);  // how far above its new position the row was
        now += size;
        Platform::SceneObject* view = distance == 0.0f ? nullptr : List().ViewOf(i);
        auto* cell = view ? view->Get<UITournamentRankingViewCell>() : nullptr;
        if (!cell) continue;
        if (i != playerRow) {
            // An opponent's row moves when the player's row reaches it.
            const int32_t passedBefore = previousRank - ranking.EntryOf(i).Rank;
            cell->SlideFrom(distance, Pause + SecondsAPlace * static_cast<float>(std::max(passedBefore, 0)),
                            SecondsAPlace);
            continue;
        }
        view->SetAsLastSibling();
        cell->SlideFrom(distance, Pause, way);
        cell->ShowClimb(places, Pause + way);
    }
}

}  // namespace Marrowvale
