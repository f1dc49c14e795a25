#include "stage/ui/widgets/TextField.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <cmath>

#include "core/util/Utf16.h"
#include "platform/loop/Engine.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/window/Clipboard.h"

namespace Platform {

namespace {

// The places before and behind the character at a position.
size_t Before(const std::u16string& units, size_t at) {
    if (at > 0) U16_BACK_1(units.data(), 0, at);
    return at;
}
size_t Behind(const std::u16string& units, size_t at) {
    if (at < units.size()) U16_FWD_1(units.data(), at, units.size());
    return at;
}

}  // namespace

// What others make of a text while somebody types it, such as a shorter one, leaves the caret where it was.
void TextField::SetText(const std::string& value) {
    if (value == text) return;
    std::u16string units = Utils::ToUtf16(value);
    const std::u16string before = Utils::ToUtf16(text);
    const auto same = static_cast<size_t>(std::ranges::mismatch(before, units).in1 - before.begin());
    const size_t place = position < before.size() ? std::min(position, same) : units.size();
    Replace(std::move(units), place);
}

void TextField::Replace(std::u16string changed, size_t newPosition) {
    if (characterLimit > 0 && changed.size() > static_cast<size_t>(characterLimit)) {
        changed.resize(static_cast<size_t>(characterLimit));
        if (U16_IS_LEAD(changed.back())) changed.pop_back();
    }
    position = std::min(newPosition, changed.size());
    lastTyped = GetEngine().time.unscaledTime;
    followsCaret = true;
    std::string utf8 = Utils::ToUtf8(changed);
    const bool same = utf8 == text;
    text = std::move(utf8);
    Show();
    if (!same) onChanged(text);
}

void TextField::Insert(const std::string& typed) {
    const std::u16string all = Utils::ToUtf16(typed);
    std::u16string taken;
    for (size_t at = 0; at < all.size();) {
        const size_t begin = at;
        UChar32 character = 0;
        U16_NEXT(all.data(), at, all.size(), character);
        if (u_iscntrl(character) || (accepts && !accepts(static_cast<char32_t>(character)))) continue;
        taken.append(all, begin, at - begin);
    }
    std::u16string changed = Utils::ToUtf16(text);
    if (characterLimit > 0) {
        const size_t limit = static_cast<size_t>(characterLimit), room = limit - std::min(limit, changed.size());
        if (taken.size() > room) taken.resize(room > 0 && U16_IS_LEAD(taken[room - 1]) ? room - 1 : room);
    }
    changed.insert(position, taken);
    Replace(std::move(changed), position + taken.size());
}

void TextField::Activate() { Ui::Of(GetEngine()).events.SetFocus(&Object()); }

void TextField::Deactivate() {
    if (focused) Ui::Of(GetEngine()).events.SetFocus(nullptr);
}

void TextField::OnFocus(bool value) {
    focused = followsCaret = value;
    if (!focused) MoveText({});
    lastTyped = GetEngine().time.unscaledTime;
    Show();
    if (!focused) onEndEdit(text);
}

void TextField::OnPointerClick(PointerEvent& event) {
    if (!IsInteractable()) return;
    if (label) position = label->UnitAt(event.canvas->ToLocal(event.position, label->GetRect()));
    followsCaret = true;
    Activate();
}

bool TextField::OnBeginDrag(PointerEvent&) { return focused && label && LargestShift() != Vector2{}; }

void TextField::OnDrag(PointerEvent& event) {
    followsCaret = false;
    const Canvas* canvas = GetRect().GetCanvas();
    if (!canvas || !label) return;
    const Vector2 way = event.delta / canvas->ScaleFactor(), most = LargestShift();
    MoveText({std::clamp(shift.x - way.x, 0.0f, most.x), std::clamp(shift.y + way.y, 0.0f, most.y)});
}

bool TextField::OnKey(const InputEvent& event) {
    if (event.kind == InputEvent::Kind::Text) {
        Insert(event.text);
        return true;
    }
    if (event.kind != InputEvent::Kind::KeyDown) return true;
    std::u16string units = Utils::ToUtf16(text);
    const size_t before = Before(units, position), behind = Behind(units, position);
    const auto moveTo = [&](size_t place) { Replace(std::move(units), place); };
    switch (event.key) {
        case Key::Escape: Deactivate(); break;
        case Key::Enter: {
            const Ref<TextField> self = this;
            onSubmitted(text);
            if (self) Deactivate();
            break;
        }
        case Key::Backspace:
            units.erase(before, position - before);
            moveTo(before);
            break;
        case Key::Delete:
            units.erase(position, behind - position);
            moveTo(position);
            break;
        case Key::Left: moveTo(before); break;
        case Key::Right: moveTo(behind); break;
        case Key::Up:
        case Key::Down:
            if (label) {
                const float way = event.key == Key::Up ? label->LineHeight() : -label->LineHeight();
                moveTo(label->UnitAt(label->PositionOf(position) + Vector2{0.0f, way}));
            }
            break;
        case Key::Home: moveTo(0); break;
        case Key::End: moveTo(units.size()); break;
        case Key::V:
            if (event.control) Insert(Clipboard::Get());
            break;
        case Key::C:
            if (event.control) Clipboard::Set(text);
            break;
        default: break;
    }
    return true;
}

void TextField::Show() {
    if (placeholder) placeholder->SetActive(text.empty());
    if (label) {
        TextSettings plain = label->Settings();
        plain.rich = false;
        label->SetSettings(plain);
        label->SetText(text);
    }
    if (caret) caret->Object().SetActive(focused);
}

Vector2 TextField::LargestShift() const {
    const Rect room = label->GetRect().LocalRect();
    const Vector2 size = label->ShownSize();
    // Blanks at the end of a line have no size, but the caret stands behind them.
    const float end = std::max(size.x, label->PositionOf(text.size()).x - room.x);
    if (!label->Settings().wraps) return {std::max(0.0f, end - room.width), 0.0f};
    return {0.0f, std::max(0.0f, size.y - room.height)};
}

void TextField::ShowCaret() {
    const Rect room = label->GetRect().LocalRect();
    const Vector2 place = label->PositionOf(position), most = LargestShift();
    // With something of what stands around it.
    const auto follow = [](float from, float at, float around, float length, float largest) {
        around = std::min(around, length / 2.0f);
        return std::clamp(std::clamp(from, at + around - length, at - around), 0.0f, largest);
    };
    const float letter = label->Settings().fontSize, line = label->LineHeight();
    MoveText({follow(shift.x, place.x - room.x, letter, room.width, most.x),
              follow(shift.y, room.YMax() - place.y, line / 2.0f, room.height, most.y)});
}

void TextField::MoveText(Vector2 newShift) {
    if (!label) return;
    const Vector2 way = newShift - shift;
    label->GetRect().SetAnchoredPosition(label->GetRect().AnchoredPosition() + Vector2{-way.x, way.y});
    shift = newShift;
}

void TextField::OnLateFrame() {
    if (!focused || !label) return;
    if (followsCaret) ShowCaret();
    if (!caret) return;
    // Blinks, but not while somebody types.
    const double since = GetEngine().time.unscaledTime - lastTyped;
    caret->tint.a = std::fmod(since, 1.0) < 0.6 ? 1.0f : 0.0f;
    Vector2 place = label->PositionOf(position);
    // Blanks at the end of a broken line have no room.
    if (label->Settings().wraps) place.x = std::min(place.x, label->GetRect().LocalRect().XMax());
    const Vector3 origin = label->Object().transform.localPosition;
    Vector3& shown = caret->Object().transform.localPosition;
    shown.x = origin.x + place.x;
    shown.y = origin.y + place.y;
}

void TextField::OnDisabled() {
    Deactivate();
    Selectable::OnDisabled();
}

}  // namespace Platform
