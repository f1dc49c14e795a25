#pragma once

#include <functional>

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// A text that a player types: one line, or several if its label wraps. Where it is longer than its label's rectangle it
// moves, so that the caret stays in sight; a finger can move it too, while a mouse selects. Keys do what they do in the
// fields of a desktop.
class TextField final : public Selectable, public IKeyHandler, public IDragHandler {
public:
    TextField() { clicks = Clicks::Quick; }

    Ref<Text> label;               // hides what sticks out, by a mask around it
    Ref<SceneObject> placeholder;  // is seen while there is no text
    Ref<RectTransform> caret;
    int characterLimit = 0;  // in 16-bit units; 0: none
    Color selectionColor{0.25f, 0.55f, 1.0f, 0.35f};
    // Whether a character may be typed or pasted. None: all but control characters.
    std::function<bool(char32_t)> accepts;

    Event<const std::string&> onChanged;    // also when it is set by code, if that changes it
    Event<const std::string&> onSubmitted;  // by the enter key, which has taken the focus away
    Event<const std::string&> onEndEdit;    // it has lost the focus

    const std::string& GetText() const { return now.text; }
    void SetText(const std::string& value);

    // With all of its text selected, so that what is typed takes its place.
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
        size_t position = 0;  // of the caret, in 16-bit units
        size_t anchor = 0;    // what lies between it and the caret is selected
    };

    void Insert(const std::string& typed, Edit kind);
    // Puts something in the place of a part of the text. Edits of one kind in a row are undone together.
    void Change(size_t from, size_t to, std::u16string_view put, Edit kind);
    void Replace(std::u16string changed, size_t newPosition);
    void Restore(std::vector<State>& from, std::vector<State>& to);
    void Select(size_t from, size_t to);
    size_t UnitAt(Vector2 pointer) const;
    // To the next field of the same canvas, or the one before.
    void GoOn(bool back);
    void Show();
    // Up to where it can be seen to its end.
    Vector2 LargestShift() const;
    void ShowCaret();
    void MoveText(Vector2 newShift);

    State now;
    std::vector<State> past, undone;  // since it got the focus
    Edit latest = Edit::None;
    int clickCount = 0;  // at one place, one after the other
    size_t clickedPlace = 0;
    double lastClick = 0.0;
    bool focused = false;
    Vector2 shift;             // of the text, to the left and up
    bool followsCaret = true;  // until a finger moves it
    double lastTyped = 0.0;
};

}  // namespace Platform
