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

// Provides the rows of a list.
class IRowListSource {
public:
    virtual ~IRowListSource() = default;
    virtual int RowCount(const RowList& list) = 0;
    // Returns the height of a row, or its width in a horizontal list.
    virtual float RowSize(const RowList& list, int index) = 0;
    // Takes a view with RowList::Take, fills it and returns it.
    virtual SceneObject& RowView(RowList& list, int index) = 0;
};

// A long list that creates views only for the visible rows and reuses them. It manages the content of the ScrollArea on
// the same object, which it adds if necessary. Rows run from top to bottom, or from left to right if the area scrolls
// only horizontally.
class RowList final : public UiBehaviour {
public:
    // Where to scroll, and how. A point of the row is aligned with a point of the visible area.
    struct Jump {
        int index = 0;
        float listShare = 0.0f;  // point of the visible area, from 0 (start) to 1 (end)
        float rowShare = 0.0f;   // point of the row that is moved there, from 0 to 1
        bool useSpacing = true;  // counts half of the gaps around the row as part of it
        float seconds = 0.0f;    // 0 jumps at once, inside the call
        Easing easing = Ease::InOutQuart;
        std::function<void()> done = nullptr;
    };

    Event<SceneObject&, int> onRowRecycled;          // a view is about to be put away
    Event<SceneObject&, int, bool> onRowVisibility;  // a view is now in use (true) or was put away (false)
    Event<bool> onScrolling;                         // scrolling has started or stopped
    Event<int> onSnapped;

    void SetSource(IRowListSource& source);

    // Gets all rows from the source again. Shows the list from its start, or scrolled by a fraction of its length from
    // 0 to 1.
    void Reload(float scrolled = 0.0f);
    // Gets all rows again, but keeps the scroll position if there are enough rows.
    void ReloadInPlace();
    // Fills the visible rows again, without asking for their sizes.
    void RefreshVisible();
    // Removes all rows until the next reload.
    void Clear();

    // Returns an unused view of this template, or creates one. Called by the source. A reused view still has the
    // children that were added to it.
    SceneObject& Take(const ViewTemplate& row);

    int Count() const { return static_cast<int>(ends.size()); }
    // How far the list is scrolled from its start.
    float ScrollPosition() const;
    void SetScrollPosition(float position);
    float ScrollSize() const;  // the largest position
    float ViewSize() const;
    int IndexAt(float position) const;
    // FirstVisible and LastVisible return -1 if the list is empty.
    int FirstVisible() const;
    int LastVisible() const;
    // Returns null if the row is out of sight.
    SceneObject* ViewOf(int index) const;

    void JumpTo(Jump jump);
    bool IsJumping() const { return jumping.IsPlaying(); }

    float Spacing() const { return spacing; }
    void SetSpacing(float value);
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);

    // If set, the list centres the closest row as soon as its scrolling has become slow.
    bool snaps = false;
    float snapSpeed = 300.0f;  // in units per second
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
    std::vector<float> ends;  // where each row ends
    std::vector<Row> rows;    // the visible rows, in order
    std::map<const ViewTemplate*, std::vector<Ref<SceneObject>>> unused;
    std::map<const SceneObject*, const ViewTemplate*> templates;  // the template of each view
    // Returns the position that the list was last sent to. If the list was filled before its screen is laid out, its
    // size isn't known yet, so it goes to this position again after it's resized.
    std::function<float()> place;
    int64_t placedFrame = 0;
    Tween jumping;
    bool showing = false, stale = false;  // ShowRows is running, and must start again
    int loads = 0;                        // counts how often all rows were removed
    bool snapping = false;
    Subscription scrolled, moving;
};

}  // namespace Platform
