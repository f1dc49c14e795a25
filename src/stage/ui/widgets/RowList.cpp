#include "stage/ui/widgets/RowList.h"

#include <algorithm>
#include <utility>

#include "platform/loop/Engine.h"
#include "platform/loop/Marked.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Platform {

void RowList::OnPlaced() {
    UiBehaviour::OnPlaced();
    if (!area) area = Object().Get<ScrollArea>();
    if (!area) area = &Object().Add<ScrollArea>();
}

void RowList::OnCreated() {
    scrolled = area->onScrolled.Add([this] { ShowRows(); });
    moving = area->onScrolling.Add([this](bool begins) {
        if (area->IsDragged()) jumping.Kill();
        if (begins) {
            snapping = snaps;
        } else if (snapping) {
            Snap();
        }
        onScrolling(begins);
    });
}

void RowList::SetSource(IRowListSource& value) {
    // If Reload was called before there was a source, the list is still empty. Reload it now.
    const bool isAwaited = !source && loads > 0;
    source = &value;
    if (isAwaited) Reload();
}

void RowList::SetSpacing(float value) {
    spacing = value;
    if (!ends.empty()) ReloadInPlace();
}

void RowList::SetPadding(const Padding& value) {
    padding = value;
    if (!ends.empty()) ReloadInPlace();
}

float RowList::StartOf(int index) const {
    return index == 0 ? padding.Before(Direction()) : ends[static_cast<size_t>(index) - 1] + spacing;
}

void RowList::Measure() {
    ends.clear();
    const int count = source ? source->RowCount(*this) : 0;
    for (int i = 0; i < count; ++i) ends.push_back(StartOf(i) + std::max(0.0f, source->RowSize(*this, i)));
    const Axis axis = Direction();
    const float length = ends.empty() ? 0.0f : ends.back() + padding.Both(axis) - padding.Before(axis);
    RectTransform& content = *area->content;
    // Make the content as long as its rows, and as wide as the visible area.
    content.SetPivot({0.0f, 1.0f});
    content.SetAnchors(axis == Axis::Vertical ? Vector2{0, 1} : Vector2{0, 0},
                       axis == Axis::Vertical ? Vector2{1, 1} : Vector2{0, 1});
    content.SetSizeDelta(axis == Axis::Vertical ? Vector2{0, length} : Vector2{length, 0});
}

void RowList::Clear() {
    jumping.Kill();
    ++loads;
    stale = true;
    while (!rows.empty()) RemoveRow(rows.size() - 1);
    ends.clear();
}

void RowList::Reload(float share) {
    Clear();
    Measure();
    area->Stop();
    GoTo([this, share] { return ScrollSize() * share; });
    ShowRows();
}

void RowList::ReloadInPlace() {
    const float position = std::clamp(ScrollPosition(), 0.0f, ScrollSize());
    const float beyond = ScrollPosition() - position;  // how far a finger has pulled the list beyond its ends
    Clear();
    Measure();
    MoveTo(std::min(position, ScrollSize()) + beyond);
    ShowRows();
}

void RowList::RefreshVisible() {
    {
        const Marked choosing(showing);
        const int load = loads;
        for (size_t i = 0; i < rows.size() && load == loads; ++i) {
            const int index = rows[i].index;
            RemoveRow(i);
            if (load == loads) AddRow(index);
        }
    }
    ShowRows();
}

SceneObject& RowList::Take(const ViewTemplate& row) {
    auto& views = unused[&row];
    while (!views.empty()) {
        const Ref<SceneObject> view = views.back();
        views.pop_back();
        if (!view) continue;
        view->SetActive(true);
        return *view;
    }
    SceneObject& made = row.Create(area->content->Object());
    templates[&made] = &row;
    made.SetActive(true);
    return made;
}

void RowList::PutAway(SceneObject& view) {
    unused[templates[&view]].push_back(&view);
    view.SetActive(false);
}

void RowList::RemoveRow(size_t at) {
    const Row row = rows[at];
    rows.erase(rows.begin() + static_cast<std::ptrdiff_t>(at));
    if (row.view) onRowRecycled(*row.view, row.index);
    if (!row.view) return;
    PutAway(*row.view);
    onRowVisibility(*row.view, row.index, false);
}

void RowList::AddRow(int index) {
    const int load = loads;
    const Row row{index, &source->RowView(*this, index)};
    if (load != loads) return PutAway(*row.view);  // the source has reloaded the list in the meantime
    PlaceRow(row);
    rows.insert(std::ranges::lower_bound(rows, index, {}, &Row::index), row);
    onRowVisibility(*row.view, index, true);
}

void RowList::PlaceRow(const Row& row) {
    auto* rect = row.view ? row.view->Get<RectTransform>() : nullptr;
    if (!rect) return;
    const Axis axis = Direction(), across = Other(axis);
    const float start = StartOf(row.index);
    rect->SetInset(axis, start, ends[static_cast<size_t>(row.index)] - start);
    rect->SetInset(across, padding.Before(across), Along(area->content->Size(), across) - padding.Both(across));
}

void RowList::ShowRows() {
    // Adding and removing rows calls the source and listeners, which might scroll or reload the list. In this case,
    // `stale` is set again, and the visible rows are determined once more.
    stale = true;
    if (showing || !source || !area->content) return;
    const Marked choosing(showing);
    while (std::exchange(stale, false)) {
        const int first = FirstVisible(), last = LastVisible();
        for (size_t i = rows.size(); i-- > 0 && !stale;) {
            if (rows[i].index < first || rows[i].index > last) RemoveRow(i);
        }
        for (int index = std::max(first, 0); index <= last && !stale; ++index) {
            if (!std::ranges::binary_search(rows, index, {}, &Row::index)) AddRow(index);
        }
    }
}

void RowList::OnResized() {
    if (ends.empty()) return;
    for (const Row& row : rows) PlaceRow(row);
    if (place) MoveTo(place());
    ShowRows();
}

float RowList::ScrollPosition() const { return Along(area->Offset(), Direction()); }

void RowList::SetScrollPosition(float position) {
    place = nullptr;
    MoveTo(position);
}

void RowList::GoTo(std::function<float()> position) {
    place = std::move(position);
    placedFrame = GetEngine().time.frameCount;
    MoveTo(place());
}

void RowList::MoveTo(float position) {
    Vector2 offset = area->Offset();
    Along(offset, Direction()) = position;
    area->SetOffset(offset);
}

float RowList::ScrollSize() const { return Along(area->Range(), Direction()); }

float RowList::ViewSize() const { return Along(GetRect().Size(), Direction()); }

int RowList::IndexAt(float position) const {
    if (ends.empty()) return -1;
    const auto found = std::ranges::upper_bound(ends, position);
    return static_cast<int>(std::min<std::ptrdiff_t>(found - ends.begin(), Count() - 1));
}

int RowList::FirstVisible() const { return IndexAt(std::max(0.0f, ScrollPosition())); }

int RowList::LastVisible() const {
    if (ends.empty()) return -1;
    const float end = std::max(0.0f, ScrollPosition()) + ViewSize();
    int last = IndexAt(end);
    // A row isn't visible if only the gap before it is in view.
    while (last > 0 && StartOf(last) >= end) --last;
    return std::max(last, FirstVisible());
}

SceneObject* RowList::ViewOf(int index) const {
    const auto found = std::ranges::find(rows, index, &Row::index);
    return found == rows.end() ? nullptr : found->view.Get();
}

void RowList::JumpTo(Jump jump) {
    jumping.Kill();
    area->Stop();
    if (ends.empty()) return;
    const int index = std::clamp(jump.index, 0, Count() - 1);
    const float gap = jump.useSpacing ? spacing / 2.0f : 0.0f;
    const float start = StartOf(index) - gap, end = ends[static_cast<size_t>(index)] + gap;
    const float point = start + (end - start) * jump.rowShare;
    const auto target = [this, point, share = jump.listShare] {
        return std::clamp(point - ViewSize() * share, 0.0f, ScrollSize());
    };
    if (jump.seconds <= 0.0f) {
        GoTo(target);
        if (jump.done) jump.done();
        return;
    }
    jumping = GetEngine().tweens.FromTo(0.0f, 1.0f, jump.seconds, [this, target, from = ScrollPosition()](float way) {
        area->Stop();
        SetScrollPosition(way == 1.0f ? target() : from + (target() - from) * way);
    });
    jumping.SetEase(jump.easing).SetObject(*this);
    if (jump.done) jumping.OnComplete(std::move(jump.done));
}

void RowList::Snap() {
    snapping = false;
    const float middle = ScrollPosition() + ViewSize() / 2.0f;
    const int index = IndexAt(middle);
    if (index < 0) return;
    JumpTo({.index = index,
            .listShare = 0.5f,
            .rowShare = 0.5f,
            .seconds = 0.25f,
            .easing = Ease::OutQuart,
            .done = [this, index] { onSnapped(index); }});
}

void RowList::OnEnabled() {
    UiBehaviour::OnEnabled();
    placedFrame = GetEngine().time.frameCount;
}

void RowList::OnLateFrame() {
    // Two frames after the request, the screen has been laid out. The list's size is then final, so the scroll position
    // needs no more correction.
    if (place && GetEngine().time.frameCount > placedFrame + 1) place = nullptr;
    if (!snapping || area->IsDragged() || IsJumping()) return;
    if (std::abs(Along(area->Velocity(), Direction())) <= snapSpeed) Snap();
}

}  // namespace Platform
