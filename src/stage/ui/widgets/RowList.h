#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/Padding.h"
#include "stage/ui/widgets/ScrollArea.h"

namespace Platform {

class RowList;
class ViewTemplate;

// Provides the rows that a list shows.
class IRowListSource {
public:
    virtual ~IRowListSource() = default;
    virtual int RowCount(const RowList& list) = 0;
    // Returns the height of a row, or its width in a horizontal list.
    virtual float RowSize(const RowList& list, int index) = 0;
    // Returns a view that shows this row. Call RowList::Take to get the view, and then fill it.
    virtual SceneObject& RowView(RowList& list, int index) = 0;
};

// A list for many rows. It has views only for the visible rows, and reuses them when the list is scrolled. The list
// manages the content of the ScrollArea on the same object, and adds a ScrollArea if there is none. Rows are arranged
// from top to bottom, or from left to right if the area can be scrolled only horizontally.
class RowList final : public UiBehaviour {
public:
    // Describes how the list scrolls to a row. It scrolls until a point of the row (rowShare) is at a point of the
    // visible area (listShare). For example, the row is in the middle if both are 0.5.
    struct Jump {
        int index = 0;
        float listShare = 0.0f;  // in the visible area: 0 is the start, and 1 is the end
        float rowShare = 0.0f;   // in the row: 0 is the start, and 1 is the end
        bool useSpacing = true;  // if true, half of the gap on each side belongs to the row
        float seconds = 0.0f;    // if 0, the list jumps immediately, before JumpTo returns
        Easing easing = Ease::InOutQuart;
        std::function<void()> done = nullptr;
    };

    Event<SceneObject&, int> onRowRecycled;          // a view is no longer needed, and will be hidden
    Event<SceneObject&, int, bool> onRowVisibility;  // a view has become visible (true) or was hidden (false)
    Event<bool> onScrolling;                         // scrolling has started or stopped
    Event<int> onSnapped;

    void SetSource(IRowListSource& source);

    // Requests all rows from the source again. Then shows the start of the list, or scrolls to a fraction of its
    // length, from 0 to 1.
    void Reload(float scrolled = 0.0f);
    // Requests all rows from the source again, but keeps the scroll position, if there are enough rows.
    void ReloadInPlace();
    // Requests new contents for the visible rows, but doesn't update the rows' sizes.
    void RefreshVisible();
    // Removes all rows. The list stays empty until it is reloaded.
    void Clear();

    // Returns an unused view of this template, or creates one. The source calls this in RowView. If a view was used
    // before, it still has the children that were added to it.
    SceneObject& Take(const ViewTemplate& row);

    int Count() const { return static_cast<int>(ends.size()); }
    // The next functions return or set how far the list is scrolled from its start.
    float ScrollPosition() const;
    void SetScrollPosition(float position);
    float ScrollSize() const;  // the largest scroll position
    float ViewSize() const;
    int IndexAt(float position) const;
    // The next two functions return the index of the first or last visible row, or -1 if the list is empty.
    int FirstVisible() const;
    int LastVisible() const;
    // Returns the view of a row, or null if the row isn't visible.
    SceneObject* ViewOf(int index) const;

    void JumpTo(Jump jump);
    bool IsJumping() const { return jumping.IsPlaying(); }

    float Spacing() const { return spacing; }
    void SetSpacing(float value);
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);

    // If true, the list snaps into place: once it moves slowly enough, it scrolls the closest row to the middle.
    bool snaps = false;
    float snapSpeed = 300.0f;  // in canvas units per second
    void Snap();

    ScrollArea& Area() const { return *area; }

    void OnPlaced() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnResized() override;
    void OnDestroyed() override { jumping.Kill(); }

    FIELDS(spacing, padding, snaps, snapSpeed)

private:
    struct Row {
        int index = 0;
        Ref<SceneObject> view;
    };

    Axis Direction() const { return area->horizontal && !area->vertical ? Axis::Horizontal : Axis::Vertical; }
    float StartOf(int index) const;
    void GoTo(std::function<float()> position);
    void MoveTo(float position);
    void Measure();
    void ShowRows();
    void AddRow(int index);
    void RemoveRow(size_t at);
    void PutAway(SceneObject& view);
    void PlaceRow(const Row& row);

    IRowListSource* source = nullptr;
    ScrollArea* area = nullptr;
    float spacing = 0.0f;
    Padding padding;
    std::vector<float> ends;  // the position at which each row ends
    std::vector<Row> rows;    // the visible rows, in their order
    std::map<const ViewTemplate*, std::vector<Ref<SceneObject>>> unused;
    std::map<const SceneObject*, const ViewTemplate*> templates;  // the template from which each view was created
    // Calculates the position to which the list must be scrolled, if ScrollTo or a similar function was called. This
    // stays set until the screen has been laid out, because the list might still be resized and must then be scrolled
    // again.
    std::function<float()> place;
    int64_t placedFrame = 0;
    Tween jumping;
    bool showing = false, stale = false;  // `showing` is true while ShowRows is running; `stale` makes it start again
    int loads = 0;                        // how often all rows have been removed
    bool snapping = false;
    Subscription scrolled, moving;
};

}  // namespace Platform
