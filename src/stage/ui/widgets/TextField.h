#pragma once

#include <functional>

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// A text that a player types: one line, or several if its label wraps. Where it is longer than its label's rectangle it
// moves, so that the caret stays in sight; a finger can move it too.
class TextField final : public Selectable, public IKeyHandler, public IDragHandler {
public:
    TextField() { clicks = Clicks::Quick; }

    Ref<Text> label;               // hides what sticks out, by a mask around it
    Ref<SceneObject> placeholder;  // is seen while there is no text
    Ref<RectTransform> caret;
    int characterLimit = 0;  // in 16-bit units; 0: none
    // Whether a character may be typed or pasted. None: all but control characters.
    std::function<bool(char32_t)> accepts;

    Event<const std::string&> onChanged;    // also when it is set by code, if that changes it
    Event<const std::string&> onSubmitted;  // by the enter key
    Event<const std::string&> onEndEdit;    // it has lost the focus

    const std::string& GetText() const { return text; }
    void SetText(const std::string& value);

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
    void Insert(const std::string& typed);
    void Replace(std::u16string changed, size_t newPosition);
    void Show();
    // Up to where it can be seen to its end.
    Vector2 LargestShift() const;
    void ShowCaret();
    void MoveText(Vector2 newShift);

    std::string text;
    size_t position = 0;  // of the caret, in 16-bit units
    bool focused = false;
    Vector2 shift;             // of the text, to the left and up
    bool followsCaret = true;  // until a finger moves it
    double lastTyped = 0.0;
};

}  // namespace Platform
