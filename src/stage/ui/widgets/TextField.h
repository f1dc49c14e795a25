#pragma once

#include <functional>

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// An input field with one line, or with several if its label wraps. A text that is too long for its label scrolls to
// keep the caret visible. Dragging a finger scrolls the text, too, but dragging the mouse selects. The keys work as in
// desktop programs.
class TextField final : public Selectable, public IKeyHandler, public IDragHandler {
public:
    TextField() { clicks = Clicks::Quick; }

    Ref<Text> label;               // needs a mask around it that hides overflowing text
    Ref<SceneObject> placeholder;  // visible while the field is empty
    Ref<RectTransform> caret;
    int characterLimit = 0;  // in UTF-16 units; 0 means no limit
    Color selectionColor{0.25f, 0.55f, 1.0f, 0.35f};
    // Returns whether a character may be typed or pasted. If not set, all characters are accepted. Control characters
    // never are.
    std::function<bool(char32_t)> accepts;

    Event<const std::string&> onChanged;    // called after every change, by the player or by code
    Event<const std::string&> onSubmitted;  // Enter was pressed; the field has already lost the focus
    Event<const std::string&> onEndEdit;    // the field has lost the focus

    const std::string& GetText() const { return now.text; }
    void SetText(const std::string& value);

    // Focuses the field and selects all of its text, so that typing replaces it.
    void Activate();
    void Deactivate();
    bool IsFocused() const { return focused; }

    void OnPointerClick(PointerEvent& event) override;
    bool OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    bool OnKey(const InputEvent& event) override;
    void OnFocus(bool value) override;
    void OnCreated() override { Show(); }
    void OnLateFrame() override;
    void OnDisabled() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("label", self.label);
        visit("placeholder", self.placeholder, MayBeMissing);
        visit("caret", self.caret, MayBeMissing);
        visit("limit", self.characterLimit);
    }

private:
    enum class Edit { None, Typing, Erasing, Other };
    struct State {
        std::string text;
        size_t position = 0;  // of the caret, in UTF-16 units
        size_t anchor = 0;    // the other end of the selection
    };

    void Insert(const std::string& typed, Edit kind);
    // Replaces a part of the text. Consecutive edits of the same kind are undone together.
    void Change(size_t from, size_t to, std::u16string_view put, Edit kind);
    void Replace(std::u16string changed, size_t newPosition);
    void Restore(std::vector<State>& from, std::vector<State>& to);
    void Select(size_t from, size_t to);
    size_t UnitAt(Vector2 pointer) const;
    // Focuses the next text field on the same canvas, or the previous one.
    void GoOn(bool back);
    void Show();
    // Returns how far the text must scroll to show its end.
    Vector2 LargestShift() const;
    void ShowCaret();
    void MoveText(Vector2 newShift);

    State now;
    std::vector<State> past, undone;  // for undo and redo, since the field got the focus
    Edit latest = Edit::None;
    int clickCount = 0;  // consecutive clicks at the same place
    size_t clickedPlace = 0;
    double lastClick = 0.0;
    bool focused = false;
    Vector2 shift;             // how far the text is scrolled, to the left and up
    bool followsCaret = true;  // until a finger scrolls the text
    double lastTyped = 0.0;
};

}  // namespace Platform
