#pragma once

#include <functional>

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// An input field for text. It has several lines if its label wraps, and otherwise one. If a text is too long for the
// label, it is scrolled so that the caret is visible. Dragging with a finger also scrolls the text, but dragging with
// the mouse selects text. The keys work as in desktop programs.
class TextField final : public Selectable, public IKeyHandler, public IDragHandler {
public:
    TextField() { clicks = Clicks::Quick; }

    Ref<Text> label;               // must be in a Mask, which hides text that is too long
    Ref<SceneObject> placeholder;  // visible while the field is empty
    Ref<RectTransform> caret;
    int characterLimit = 0;  // in UTF-16 units; 0 means no limit
    Color selectionColor{0.25f, 0.55f, 1.0f, 0.35f};
    // Returns true if this character can be typed or pasted. If this function isn't set, all characters are accepted,
    // except for control characters, which are never accepted.
    std::function<bool(char32_t)> accepts;

    Event<const std::string&> onChanged;    // raised after every change, by the player or by code
    Event<const std::string&> onSubmitted;  // raised after Enter was pressed and the field has lost the focus
    Event<const std::string&> onEndEdit;    // raised when the field has lost the focus

    const std::string& GetText() const { return now.text; }
    void SetText(const std::string& value);

    // Gives the focus to this field, and selects its whole text, so that the player can replace it by typing.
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
        size_t position = 0;  // the position of the caret, in UTF-16 units
        size_t anchor = 0;    // the selection is between this position and the caret
    };

    void Insert(const std::string& typed, Edit kind);
    // Replaces a part of the text. Consecutive edits of the same kind are undone together, except for those of the kind
    // Other, such as pasting.
    void Change(size_t from, size_t to, std::u16string_view put, Edit kind);
    void Replace(std::u16string changed, size_t newPosition);
    void Restore(std::vector<State>& from, std::vector<State>& to);
    void Select(size_t from, size_t to);
    size_t UnitAt(Vector2 pointer) const;
    // Gives the focus to the next text field on the same canvas, or to the previous one if `back` is set.
    void FocusNextField(bool back);
    void Show();
    // Returns how far the text must be scrolled, so that its end is visible.
    Vector2 LargestShift() const;
    void ShowCaret();
    void MoveText(Vector2 newShift);

    State now;
    std::vector<State> past, undone;  // earlier and undone versions of the text since the field got the focus
    Edit latest = Edit::None;
    int clickCount = 0;  // the number of consecutive clicks at the same place
    size_t clickedPlace = 0;
    double lastClick = 0.0;
    bool focused = false;
    Vector2 shift;             // how far the text is scrolled to the left and up
    bool followsCaret = true;  // false after the player has scrolled the text with a finger
    double lastTyped = 0.0;
};

}  // namespace Platform
