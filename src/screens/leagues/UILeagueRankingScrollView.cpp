#include "screens/leagues/UILeagueRankingScrollView.h"

#include <algorithm>
#include <cmath>

#include "core/tasks/Singleton.h"
#include "core/util/NumberText.h"
#include "scene/art/PeopleArt.h"
#include "screens/leagues/UIRankingSkipViewCell.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void UILeagueRankingViewCell::Setup(const Metagame::LeaguePlayerEntry& entry,
                                    const Metagame::LeagueInfoHolder& league) {
    const auto grouped = [](int32_t number) { return Utils::FormatNumber(static_cast<double>(number), {0, 0, true}); };
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    art.ShowFace(*profilePicture, entry.ProviderUserPicUrl);
    regionFlag->SetSprite(art.Flag(entry.RegionFlag));
    if (placeLabel) placeLabel->SetText(std::to_string(entry.Rank));
    usernameLabel->SetText(Platform::RichText::Escape(entry.Name));
    softCurrencyLabel->SetText(grouped(entry.Earnings));
    // Players without any earnings get no reward, whatever their rank is.
    const auto* positions = entry.Earnings > 0 ? league.GetPositionsReward(entry.Rank) : nullptr;
    const int32_t gems = entry.Gems.value_or(positions ? positions->HardCurrency : 0);
    reward->SetActive(gems > 0);
    hardCurrencyLabel->SetText(grouped(gems));
}

void UILeagueRankingViewCell::SetupCellClickedCallback(std::function<void()> callback) {
    auto& button = *visual->Object().Get<Platform::Button>();
    button.disabledTint = Platform::Color::White;
    button.SetInteractable(static_cast<bool>(callback));
    clicks.End();
    if (callback) clicks = button.onClick.Add(std::move(callback));
}

void UILeagueRankingViewCell::SlideFrom(float distance) {
    offset = distance;
    Place();
}

void UILeagueRankingViewCell::OnFrame() {
    if (offset == 0.0f) return;
    constexpr float Speed = 4.0f;
    offset -= std::min(GetEngine().time.deltaTime * Speed, 1.0f) * offset;
    if (std::abs(offset) < 1.0f) offset = 0.0f;
    Place();
}

namespace {

constexpr float RowHeight = 138.0f, LineHeight = 70.0f, Spacing = 22.0f;

}  // namespace

void UILeagueRankingScrollView::OnCreated() {
    List().SetSpacing(Spacing);
    List().SetPadding({.left = 32, .right = 32, .top = 20, .bottom = 40});
    List().SetSource(*this);
    for (const auto& copy : {ownAbove, ownBelow}) {
        copy->Object().SetActive(false);
        clicks.push_back(copy->visual->Object().Get<Platform::Button>()->onClick.Add([this] { JumpToPlayer(); }));
    }
}

void UILeagueRankingScrollView::SetRankingInfo(const Metagame::LeagueRankingInfo& newRanking,
                                               const Metagame::LeagueInfoHolder& newLeague) {
    ranking = newRanking;
    league = newLeague;
    textOfGap.clear();
    Show();
}

void UILeagueRankingScrollView::SetWorldRanking(std::vector<Metagame::LeaguePlayerEntry> entries, int32_t rankingGap,
                                                int lastGlobalIndex, std::string gapText) {
    const bool hasGap = rankingGap > 1;
    ranking = {.Promotion = hasGap ? lastGlobalIndex + 1 : 0, .Demotion = 0, .Entries = std::move(entries)};
    textOfGap = hasGap ? std::move(gapText) : "";
    Show();
}

void UILeagueRankingScrollView::UpdateWorldRanking(std::vector<Metagame::LeaguePlayerEntry> entries) {
    ranking.Entries = std::move(entries);
    const float position = List().ScrollPosition(), formerHead = headHeight;
    Arrange();
    List().ReloadInPlace();
    if (position > formerHead) List().SetScrollPosition(position + headHeight - formerHead);
}

void UILeagueRankingScrollView::Show() {
    Arrange();
    List().Reload();
}

float UILeagueRankingScrollView::HeadHeight() const {
    float height = 0.0f;
    for (int row = 0; row < HeadCount(); ++row) height += head->HeadSize(row) + Spacing;
    return height;
}

void UILeagueRankingScrollView::Arrange() {
    headHeight = HeadHeight();
    const auto& entries = ranking.Entries;
    rows = LeagueRows(static_cast<int>(entries.size()), ranking.Promotion, ranking.Demotion);
    const auto player = std::ranges::find(entries, true, &Metagame::LeaguePlayerEntry::IsPlayer);
    playerRow = player == entries.end() ? -1 : HeadCount() + rows.RowOf(static_cast<int>(player - entries.begin()));
    if (player != entries.end()) {
        for (const auto& copy : {ownAbove, ownBelow}) copy->Setup(*player, league);
    }
}

float UILeagueRankingScrollView::FreeHeight() const {
    if (rows.Count() == 0) return 0.0f;
    float used = 0.0f;
    for (int row = 0; row < rows.Count(); ++row) used += (rows.IsLine(row) ? LineHeight : RowHeight) + Spacing;
    return List().ViewSize() - used;
}

void UILeagueRankingScrollView::JumpToPlayer() {
    if (playerRow < 0) return;
    List().JumpTo({.index = playerRow,
                   .listShare = 0.5f,
                   .rowShare = 0.5f,
                   .seconds = 0.75f,
                   .easing = Platform::Ease::OutQuart});
}

void UILeagueRankingScrollView::SlideToPlace(int32_t previousPosition, int32_t newPosition) {
    slide = Slide{previousPosition, newPosition};
    List().Reload();
    constexpr int RowsAbove = 3;
    if (playerRow > RowsAbove) List().JumpTo({.index = playerRow - RowsAbove});
}

float UILeagueRankingScrollView::SlideOf(const Metagame::LeaguePlayerEntry& entry) const {
    if (!slide) return 0.0f;
    constexpr float Step = RowHeight + Spacing;
    const auto [previous, now] = *slide;
    if (entry.IsPlayer) return -Step * static_cast<float>(std::max(previous - now, 1));
    return now < entry.Rank && entry.Rank <= previous ? Step : 0.0f;
}

const Platform::ViewTemplate& UILeagueRankingScrollView::TemplateOf(const Metagame::LeaguePlayerEntry& entry) const {
    if (entry.Rank == 1) return *first;
    if (entry.Rank == 2) return *second;
    if (entry.Rank == 3) return *third;
    return entry.IsPlayer ? *own : *other;
}

float UILeagueRankingScrollView::RowSize(const Platform::RowList&, int row) {
    if (row < HeadCount()) return head->HeadSize(row);
    row -= HeadCount();
    return rows.IsLine(row) ? LineHeight : RowHeight;
}

Platform::SceneObject& UILeagueRankingScrollView::RowView(Platform::RowList& list, int row) {
    if (row < HeadCount()) return head->HeadView(list, row);
    row -= HeadCount();
    if (rows.IsPromotionLine(row)) {
        if (textOfGap.empty()) return list.Take(*promotionLine);
        Platform::SceneObject& view = list.Take(*skipCell);
        view.Get<UIRankingSkipViewCell>()->positionsLabel->SetText(textOfGap);
        return view;
    }
    if (rows.IsDemotionLine(row)) return list.Take(*demotionLine);
    const Metagame::LeaguePlayerEntry& entry = ranking.Entries.at(static_cast<size_t>(rows.EntryOf(row)));
    Platform::SceneObject& view = list.Take(TemplateOf(entry));
    auto& cell = *view.Get<UILeagueRankingViewCell>();
    cell.Setup(entry, league);
    // Each of the first three places has its own row template. If the player is in one of these places, change the row
    // to the colours of the player's row. Otherwise, restore the colours of the place, because row views are reused.
    if (entry.Rank <= 3) {
        constexpr const char* Places[] = {"Standing.first", "Standing.second", "Standing.third"};
        Platform::Ui::Of(GetEngine())
            .views.Repaint(cell.visual->Object(),
                           entry.IsPlayer ? "Standing.own" : Places[std::max(entry.Rank, 1) - 1]);
    }
    cell.unitImage->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(unit));
    cell.SlideFrom(SlideOf(entry));
    cell.SetupCellClickedCallback(cellClicked ? [this, entry, &cell] { cellClicked(entry, *cell.visual); }
                                              : std::function<void()>());
    return view;
}

void UILeagueRankingScrollView::OnLateFrame() {
    if (auto* ownRow = slide && playerRow >= 0 ? List().ViewOf(playerRow) : nullptr) {
        ownRow->SetAsLastSibling();  // draw the player's row over the others
        slide.reset();
    }
    const bool isThere = playerRow >= 0 && List().Count() > 0;
    ownAbove->Object().SetActive(isThere && playerRow < List().FirstVisible());
    ownBelow->Object().SetActive(isThere && playerRow > List().LastVisible());
}

}  // namespace Marrowvale
