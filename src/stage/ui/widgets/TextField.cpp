#include "stage/ui/widgets/TextField.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "core/util/InputUtil.h"
#include "core/util/Utf16.h"
#include "platform/loop/Engine.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/window/Clipboard.h"
#include "stage/window/InputMethod.h"

namespace Platform {

namespace {

enum class Step { Character, Word };

// Returns the position after the next character or word. If `back` is set, returns the position before the previous
// one. Skips white space around words.
size_t Beyond(const std::u16string& units, size_t at, Step step, bool back) {
    using icu::BreakIterator;
    const auto create = [](auto make) {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<BreakIterator>(make(icu::Locale::getRoot(), error));
    };
    static const auto characters = create(BreakIterator::createCharacterInstance);
    static const auto words = create(BreakIterator::createWordInstance);
    BreakIterator& borders = step == Step::Word ? *words : *characters;
    const icu::UnicodeString text(false, units.data(), static_cast<int32_t>(units.size()));
    borders.setText(text);
    for (bool isBlank = true; isBlank;) {
        const int32_t next =
            back ? borders.preceding(static_cast<int32_t>(at)) : borders.following(static_cast<int32_t>(at));
        if (next == BreakIterator::DONE) break;
        const size_t border = static_cast<size_t>(next);
        isBlank = step == Step::Word && u_isUWhiteSpace(units[std::min(at, border)]);
        at = border;
    }
    return at;
}

}  // namespace

// Replaces the text. Keeps the caret's position if possible, because listeners might change the text while the player
// is typing, for example to shorten it.
void TextField::SetText(const std::string& value) {
    if (value == now.text) return;
    std::u16string units = Utils::ToUtf16(value);
    const std::u16string before = Utils::ToUtf16(now.text);
    const auto same = static_cast<size_t>(std::ranges::mismatch(before, units).in1 - before.begin());
    const size_t place = now.position < before.size() ? std::min(now.position, same) : units.size();
    Replace(std::move(units), place);
}

void TextField::Replace(std::u16string changed, size_t newPosition) {
    if (characterLimit > 0 && changed.size() > static_cast<size_t>(characterLimit)) {
        changed.resize(static_cast<size_t>(characterLimit));
        if (U16_IS_LEAD(changed.back())) changed.pop_back();
    }
    std::string utf8 = Utils::ToUtf8(changed);
    const bool same = utf8 == now.text;
    now.text = std::move(utf8);
    const size_t place = std::min(newPosition, changed.size());
    Select(place, place);
    if (!same) onChanged(now.text);
}

void TextField::Insert(const std::string& typed, Edit kind) {
    const std::u16string all = Utils::ToUtf16(typed);
    std::u16string taken;
    const auto isTaken = [this](UChar32 character) { return !accepts || accepts(static_cast<char32_t>(character)); };
    bool isNextLine = false;  // if true, line breaks or tabs were skipped, so a space is inserted instead
    for (size_t at = 0; at < all.size();) {
        const size_t begin = at;
        UChar32 character = 0;
        U16_NEXT(all.data(), at, all.size(), character);
        const bool isControl = u_iscntrl(character) && !u_hasBinaryProperty(character, UCHAR_JOIN_CONTROL);
        isNextLine |= isControl && u_isUWhiteSpace(character);
        if (isControl || !isTaken(character)) continue;
        if (std::exchange(isNextLine, false) && !taken.empty() && isTaken(u' ')) taken += u' ';
        taken.append(all, begin, at - begin);
    }
    const auto [from, to] = std::minmax({now.position, now.anchor});
    if (characterLimit > 0) {
        const size_t limit = static_cast<size_t>(characterLimit);
        const size_t room = limit - std::min(limit, Utils::ToUtf16(now.text).size() - (to - from));
        if (taken.size() > room) taken.resize(room > 0 && U16_IS_LEAD(taken[room - 1]) ? room - 1 : room);
    }
    if (!taken.empty()) Change(from, to, taken, kind);
}

void TextField::Change(size_t from, size_t to, std::u16string_view put, Edit kind) {
    if (from == to && put.empty()) return;
    if (kind != latest || kind == Edit::Other || now.position != now.anchor) past.push_back(now);
    undone.clear();
    std::u16string units = Utils::ToUtf16(now.text);
    units.replace(from, to - from, put);
    const Ref<TextField> self = this;
    Replace(std::move(units), from + put.size());
    if (self) latest = kind;
}

void TextField::Restore(std::vector<State>& from, std::vector<State>& to) {
    if (from.empty()) return;
    to.push_back(now);
    const State state = std::move(from.back());
    from.pop_back();
    Replace(Utils::ToUtf16(state.text), state.position);
}

void TextField::Select(size_t from, size_t to) {
    now.anchor = from;
    now.position = to;
    latest = Edit::None;
    clickCount = 0;
    lastTyped = GetEngine().time.unscaledTime;
    followsCaret = true;
    Show();
}

void TextField::Activate() {
    Ui::Of(GetEngine()).events.SetFocus(&Object());
    Select(0, Utils::ToUtf16(now.text).size());
}

void TextField::Deactivate() {
    if (focused) Ui::Of(GetEngine()).events.SetFocus(nullptr);
}

void TextField::OnFocus(bool value) {
    focused = value;
    past.clear();
    undone.clear();
    Select(now.position, now.position);
    if (focused) return;
    MoveText({});
    onEndEdit(now.text);
}

void TextField::FocusNextField(bool back) {
    std::vector<TextField*> fields;
    GetRect().GetCanvas()->Object().CollectInChildren(fields);
    std::erase_if(fields, [this](const TextField* field) { return field != this && !field->IsInteractable(); });
    if (back) std::ranges::reverse(fields);
    const auto own = std::ranges::find(fields, this);
    TextField* next = own + 1 < fields.end() ? own[1] : fields.front();
    if (next != this) next->Activate();
}

size_t TextField::UnitAt(Vector2 pointer) const {
    const Canvas* canvas = GetRect().GetCanvas();
    return label && canvas ? label->UnitAt(canvas->ToLocal(pointer, label->GetRect())) : now.position;
}

// A second click at the same place selects a word, and a third click selects the whole text.
void TextField::OnPointerClick(PointerEvent& event) {
    if (!IsInteractable()) return;
    constexpr double LongestPause = 0.4;
    const size_t place = UnitAt(event.position);
    const bool isAgain = event.time - lastClick < LongestPause && place == clickedPlace;
    const int count = isAgain ? clickCount + 1 : 1;
    Activate();
    if (count == 1) Select(place, place);
    if (count == 2 && label) {
        // If the click is at the border between two words, select the word that is under the pointer.
        const Vector2 point = GetRect().GetCanvas()->ToLocal(event.position, label->GetRect());
        const bool isBefore = point.x < label->PositionOf(place).x;
        const std::u16string units = Utils::ToUtf16(now.text);
        const size_t end = Beyond(units, place, Step::Word, isBefore);
        Select(end, Beyond(units, end, Step::Word, !isBefore));
    }
    clickCount = count;
    clickedPlace = place;
    lastClick = event.time;
}

bool TextField::OnBeginDrag(PointerEvent& event) {
    if (event.pointer != InputEvent::MousePointer) return focused && label && LargestShift() != Vector2{};
    if (!IsInteractable()) return false;
    const size_t place = UnitAt(event.pressPosition);
    Activate();
    Select(place, place);
    return true;
}

void TextField::OnDrag(PointerEvent& event) {
    if (event.pointer == InputEvent::MousePointer) return Select(now.anchor, UnitAt(event.position));
    followsCaret = false;
    const Canvas* canvas = GetRect().GetCanvas();
    if (!canvas || !label) return;
    const Vector2 way = event.delta / canvas->ScaleFactor(), most = LargestShift();
    MoveText({std::clamp(shift.x - way.x, 0.0f, most.x), std::clamp(shift.y + way.y, 0.0f, most.y)});
}

bool TextField::OnKey(const InputEvent& event) {
    if (event.kind == InputEvent::Kind::Text) {
        Insert(event.text, Edit::Typing);
        return true;
    }
    if (event.kind != InputEvent::Kind::KeyDown) return true;
    const std::u16string units = Utils::ToUtf16(now.text);
    const auto [first, last] = std::minmax({now.position, now.anchor});
    const bool isSelected = first != last;
    const Step step = event.control ? Step::Word : Step::Character;
    const size_t before = Beyond(units, now.position, step, true), behind = Beyond(units, now.position, step, false);
    // In some scripts, marks are typed separately from their letters. After such a mark, Backspace deletes only the
    // mark and not the letter.
    const bool isMark = !event.control && last > 0 && Utils::InputUtil::IsMarkOfScript(units[last - 1]);
    const auto moveTo = [&](size_t place) { Select(event.shift ? now.anchor : place, place); };
    const auto from = [&](float across, float up) {
        return label ? label->UnitAt(label->PositionOf(now.position) + Vector2{across, up}) : now.position;
    };
    const float line = label ? label->LineHeight() : 0.0f;
    constexpr float Far = 1e6f;  // far enough to be beyond the ends of the line
    switch (event.key) {
        case Key::Escape: Deactivate(); break;
        case Key::Enter: {
            if (event.repeated) break;
            const Ref<TextField> self = this;
            Deactivate();  // do this first, because the listener might focus the field again
            if (self) onSubmitted(now.text);
            break;
        }
        case Key::Tab: FocusNextField(event.shift); break;
        case Key::Backspace: Change(isSelected ? first : isMark ? last - 1 : before, last, {}, Edit::Erasing); break;
        case Key::Delete: Change(first, isSelected ? last : behind, {}, Edit::Erasing); break;
        case Key::Left: moveTo(isSelected && !event.shift ? first : before); break;
        case Key::Right: moveTo(isSelected && !event.shift ? last : behind); break;
        case Key::Up: moveTo(from(0.0f, line)); break;
        case Key::Down: moveTo(from(0.0f, -line)); break;
        case Key::Home: moveTo(event.control ? 0 : std::min(from(-Far, 0.0f), from(Far, 0.0f))); break;
        case Key::End: moveTo(event.control ? units.size() : std::max(from(-Far, 0.0f), from(Far, 0.0f))); break;
        case Key::A:
            if (event.control) Select(0, units.size());
            break;
        case Key::C:
        case Key::X:
            if (!event.control || !isSelected) break;
            Clipboard::Set(Utils::ToUtf8(units.substr(first, last - first)));
            if (event.key == Key::X) Change(first, last, {}, Edit::Other);
            break;
        case Key::V:
            if (event.control) Insert(Clipboard::Get(), Edit::Other);
            break;
        case Key::Y:
            if (event.control) Restore(undone, past);
            break;
        case Key::Z:
            if (event.control) event.shift ? Restore(undone, past) : Restore(past, undone);
            break;
        default: break;
    }
    return true;
}

void TextField::Show() {
    if (placeholder) placeholder->SetActive(now.text.empty());
    if (label) {
        TextSettings plain = label->Settings();
        plain.rich = false;
        label->SetSettings(plain);
        label->SetText(now.text);
        const auto [first, last] = std::minmax({now.position, now.anchor});
        label->Mark(first, focused ? last : first, selectionColor);
    }
    if (caret) caret->Object().SetActive(focused);
}

Vector2 TextField::LargestShift() const {
    const Rect room = label->GetRect().LocalRect();
    const Vector2 size = label->ShownSize();
    // Include spaces at the end of the text, because the caret can be after them. The text's size ignores these spaces.
    const float end = std::max(size.x, label->PositionOf(now.text.size()).x - room.x);
    if (!label->Settings().wraps) return {std::max(0.0f, end - room.width), 0.0f};
    return {0.0f, std::max(0.0f, size.y - room.height)};
}

void TextField::ShowCaret() {
    const Rect room = label->GetRect().LocalRect();
    const Vector2 place = label->PositionOf(now.position), most = LargestShift();
    // Scroll far enough that some of the text around the caret is visible, too.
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
    // Let the caret blink, but keep it visible while the player is typing.
    const double since = GetEngine().time.unscaledTime - lastTyped;
    caret->tint.a = std::fmod(since, 1.0) < 0.6 ? 1.0f : 0.0f;
    Vector2 place = label->PositionOf(now.position);
    // Keep the caret within the label, because spaces at the end of a wrapped line can extend beyond it.
    if (label->Settings().wraps) place.x = std::min(place.x, label->GetRect().LocalRect().XMax());
    const Vector3 origin = label->Object().transform.localPosition;
    Vector3& shown = caret->Object().transform.localPosition;
    shown.x = origin.x + place.x;
    shown.y = origin.y + place.y;
    const Canvas* canvas = GetRect().GetCanvas();
    const Vector3 seen = canvas->camera->WorldToScreenPoint(caret->WorldCorners()[0]);
    InputMethod::ShowAt({seen.x, seen.y});
}

void TextField::OnDisabled() {
    Deactivate();
    Selectable::OnDisabled();
}

}  // namespace Platform
