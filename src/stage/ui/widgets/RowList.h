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

// Tells a list what to show.
class IRowListSource {
public:
    virtual ~IRowListSource() = default;
    virtual int RowCount(const RowList& list) = 0;
    // Height of a row; width in a list across.
    virtual float RowSize(const RowList& list, int index) = 0;
    // Takes a view with RowList::Take and fills it.
    virtual SceneObject& RowView(RowList& list, int index) = 0;
};

// A long list that has views only for the rows in sight and uses them again. It stands on the object of a ScrollArea,
// whose content it fills; rows run down, or to the right where the area scrolls across.
class RowList final : public UiBehaviour {
public:
    // Where to go, and how.
    struct Jump {
        int index = 0;
        float listShare = 0.0f;  // the point of the view, from its beginning,
        float rowShare = 0.0f;   // where this point of the row comes to stand
        bool useSpacing = true;  // counts half of the gap around the row to it
        float seconds = 0.0f;    // 0: at once, inside the call
        Easing easing = Ease::InOutQuart;
        std::function<void()> done = nullptr;
    };

    Event<SceneObject&, int> onRowRecycled;          // is about to go out of use
    Event<SceneObject&, int, bool> onRowVisibility;  // came into use, or went
    Event<bool> onScrolling;                         // begins or stops to move
    Event<int> onSnapped;

    void SetSource(IRowListSource& source);

    // Asks for everything again and shows the list from its beginning, or with a share of its way behind it.
    void Reload(float scrolled = 0.0f);
    // The same, but stays where it is as far as there are rows.
    void ReloadInPlace();
    // Fills the rows in sight anew, with the sizes that they have.
    void RefreshVisible();
    // Without rows until the next reload.
    void Clear();

    // For the source: an unused view of this template, or a new one. What was put below a view stays there.
    SceneObject& Take(const ViewTemplate& row);

    int Count() const { return static_cast<int>(ends.size()); }
    // From the beginning of the content.
    float ScrollPosition() const;
    void SetScrollPosition(float position);
    float ScrollSize() const;  // the largest position
    float ViewSize() const;
    int IndexAt(float position) const;
    // -1 in an empty list.
    int FirstVisible() const;
    int LastVisible() const;
    // None for a row out of sight.
    SceneObject* ViewOf(int index) const;

    void JumpTo(Jump jump);
    bool IsJumping() const { return jumping.IsPlaying(); }

    float Spacing() const { return spacing; }
    void SetSpacing(float value);
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);

    // When it has become slow it goes on to the closest row: that row's middle to the view's middle.
    bool snaps = false;
    float snapSpeed = 300.0f;  // units a second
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
    std::vector<Row> rows;    // in sight, in order
    std::map<const ViewTemplate*, std::vector<Ref<SceneObject>>> unused;
    std::map<const SceneObject*, const ViewTemplate*> templates;  // what each view was made from
    // A list that is filled and sent somewhere before its screen is laid out does not know its size yet: it goes there
    // once more when it does.
    std::function<float()> place;
    int64_t placedFrame = 0;
    Tween jumping;
    bool showing = false, stale = false;  // is choosing its rows, and has to choose again
    int loads = 0;                        // grows whenever all rows go
    bool snapping = false;
    Subscription scrolled, moving;
};

}  // namespace Platform
