#include "stage/ui/events/EventSystem.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

namespace {

// A press becomes a drag when the pointer has moved 2.5 mm. Smaller movements are ignored, because fingers always
// tremble a little. The value is in inches.
constexpr float DragDistance = 2.5f * 0.0393701f;

// If a click is closer than this to the previous one, in inches, it is accepted only after a pause. PauseBetween
// returns the length of this pause, in seconds.
constexpr float PlaceOfClick = 0.3f;
double PauseBetween(Clicks first, Clicks second) {
    if (first == Clicks::None || (first == second && first == Clicks::Quick)) return 0.0;
    return first == second && first == Clicks::Closing ? 0.35 : 0.65;
}
// In the pause between two clicks, a frame counts as at most this many seconds. During a longer frame, the player still
// sees the previous picture, so the rest of its time doesn't count.
constexpr double LongestFrame = 0.1;

template <class Handler>
Handler* HandlerOn(const SceneObject* object) {
    const auto* rect = object ? object->Get<RectTransform>() : nullptr;
    if (!rect) return nullptr;
    for (UiBehaviour* part : rect->Parts()) {
        if (auto* handler = dynamic_cast<Handler*>(part)) return handler;
    }
    return nullptr;
}

// Returns the closest object that has a handler of this type: this object or one of its ancestors.
template <class Handler>
SceneObject* FindUpwards(SceneObject* object) {
    while (object && !HandlerOn<Handler>(object)) object = object->Parent();
    return object;
}

}  // namespace

EventSystem::Pointer& EventSystem::Find(int pointer) {
    const auto known = std::ranges::find(pointers, pointer, [](const Pointer& p) { return p.event.pointer; });
    if (known != pointers.end()) return *known;
    pointers.push_back({});
    pointers.back().event.pointer = pointer;
    return pointers.back();
}

bool EventSystem::IsUsed(int pointer) const {
    return std::ranges::any_of(
        pointers, [pointer](const Pointer& p) { return p.event.pointer == pointer && p.down && p.event.used; });
}

bool EventSystem::GetKeyDown(Key key) const {
    return latest && latest->GetKeyDown(key) && std::ranges::find(usedKeys, key) == usedKeys.end();
}

bool EventSystem::GetKeyUp(Key key) const {
    return latest && latest->GetKeyUp(key) && std::ranges::find(usedKeys, key) == usedKeys.end();
}

SceneObject* EventSystem::Hit(Vector2 position) {
    hits.clear();
    ui.RayCast(position, hits);
    return hits.empty() ? nullptr : hits.front().object;
}

void EventSystem::Handle(const Input& input) {
    latest = &input;
    std::erase_if(usedKeys,
                  [&](Key key) { return input.GetKeyDown(key) || (!input.GetKey(key) && !input.GetKeyUp(key)); });
    latestClick.age += std::min<double>(ui.GetEngine().time.unscaledDeltaTime, LongestFrame);
    if (!enabled) return;
    const double time = ui.GetEngine().time.unscaledTime;
    using Kind = InputEvent::Kind;
    for (const InputEvent& event : input.Events()) {
        // Catch exceptions, so that the other handlers still get their events.
        if (event.kind == Kind::KeyDown || event.kind == Kind::KeyUp || event.kind == Kind::Text) {
            ui.GetEngine().Guard([&] { SendKey(event); });
            continue;
        }
        // Work on a copy, because a handler might cause pointers to be added or removed.
        Pointer pointer = Find(event.pointer);
        ui.GetEngine().Guard([&] {
            Move(pointer, event, time);
            switch (event.kind) {
                case Kind::PointerDown: Press(pointer); break;
                case Kind::PointerMove: Drag(pointer); break;
                case Kind::PointerUp: Release(pointer, false); break;
                case Kind::PointerCancel: Release(pointer, true); break;
                default: Scroll(pointer); break;
            }
        });
        const bool lifted = event.kind == Kind::PointerUp || event.kind == Kind::PointerCancel;
        if (lifted && event.pointer != InputEvent::MousePointer) {
            ui.GetEngine().Guard([&] { Forget(pointer); });
        } else {
            Find(event.pointer) = std::move(pointer);
        }
    }
}

void EventSystem::Move(Pointer& pointer, const InputEvent& event, double time) {
    pointer.event.delta = event.position - pointer.event.position;
    pointer.event.position = event.position;
    pointer.event.scroll = event.scroll;
    pointer.event.time = time;
    SceneObject* target = FindTarget(pointer);
    pointer.event.target = target;
    SceneObject* hovered = FindUpwards<IHoverHandler>(target);
    if (pointer.hovered == hovered) return;
    if (auto* handler = HandlerOn<IHoverHandler>(pointer.hovered.Get())) handler->OnPointerExit(pointer.event);
    pointer.hovered = hovered;
    if (auto* handler = HandlerOn<IHoverHandler>(pointer.hovered.Get())) handler->OnPointerEnter(pointer.event);
}

// Returns the object that a pointer points at. While the pointer is still close to where it went down, this is the
// pressed object, even if that object has shrunk, as pressed buttons do. But if something new has appeared in front of
// the pressed object, returns the new object.
SceneObject* EventSystem::FindTarget(const Pointer& pointer) {
    if (!pointer.down || HasLeftItsPlace(pointer.event)) return Hit(pointer.event.position);
    SceneObject* object = Hit(pointer.event.pressPosition);
    const SceneObject* around = object;
    while (around && around != pointer.pressed.Get()) around = around->Parent();
    return pointer.pressTarget && (around || object == pointer.behind.Get()) ? pointer.pressTarget.Get() : object;
}

// Returns the object that the pointer would hit if the pressed object didn't exist.
SceneObject* EventSystem::FindBehind(const Pointer& pointer) {
    Hit(pointer.event.position);
    const auto behind = std::ranges::find_if(
        hits, [&](const UiHit& hit) { return FindUpwards<IPressHandler>(hit.object) != pointer.pressed.Get(); });
    return behind == hits.end() ? nullptr : behind->object;
}

void EventSystem::Press(Pointer& pointer) {
    pointer.down = pointer.clickable = true;
    pointer.dragged = nullptr;
    pointer.event.pressPosition = pointer.event.position;
    pointer.event.used = static_cast<bool>(pointer.event.target);
    pointer.pressTarget = pointer.event.target;
    pointer.pressed = FindUpwards<IPressHandler>(pointer.event.target.Get());
    for (SceneObject* list = FindUpwards<IScrollHandler>(pointer.event.target.Get()); list;
         list = FindUpwards<IScrollHandler>(list->Parent())) {
        if (HandlerOn<IScrollHandler>(list)->StopOnPress()) pointer.pressed = list;
    }
    pointer.behind = FindBehind(pointer);
    if (focus && FindUpwards<IKeyHandler>(pointer.event.target.Get()) != focus.Get()) SetFocus(nullptr);
    if (auto* handler = HandlerOn<IPressHandler>(pointer.pressed.Get())) handler->OnPointerDown(pointer.event);
}

bool EventSystem::HasLeftItsPlace(const PointerEvent& event) const {
    const float threshold = std::max(1.0f, std::nearbyint(DragDistance * ui.stage.screen.Dpi()));
    return Distance(event.position, event.pressPosition) >= threshold;
}

void EventSystem::Drag(Pointer& pointer) {
    if (!pointer.down) return;
    if (auto* handler = HandlerOn<IDragHandler>(pointer.dragged.Get())) return handler->OnDrag(pointer.event);
    if (!pointer.clickable || !HasLeftItsPlace(pointer.event)) return;

    SceneObject* object = FindUpwards<IDragHandler>(pointer.pressTarget.Get());
    while (object && !HandlerOn<IDragHandler>(object)->OnBeginDrag(pointer.event)) {
        object = FindUpwards<IDragHandler>(object->Parent());
    }
    if (!object) return;
    pointer.dragged = object;
    if (pointer.pressed != object) {
        pointer.clickable = false;
        const Ref<SceneObject> pressed = std::exchange(pointer.pressed, nullptr);
        if (auto* handler = HandlerOn<IPressHandler>(pressed.Get())) handler->OnPointerUp(pointer.event);
    }
    if (auto* handler = HandlerOn<IDragHandler>(pointer.dragged.Get())) handler->OnDrag(pointer.event);
}

void EventSystem::Release(Pointer& pointer, bool canceled) {
    if (!pointer.down) return;
    pointer.down = false;
    if (auto* handler = HandlerOn<IDragHandler>(pointer.dragged.Get())) handler->OnEndDrag(pointer.event);
    const Ref<SceneObject> pressed = std::exchange(pointer.pressed, nullptr);
    auto* handler = HandlerOn<IPressHandler>(pressed.Get());
    const bool clicked = !canceled && handler && pointer.clickable && !pointer.dragged &&
                         FindUpwards<IPressHandler>(pointer.event.target.Get()) == pressed.Get() &&
                         Counts(pointer.event, handler->TakesClicks());
    pointer.dragged = nullptr;
    if (handler) handler->OnPointerUp(pointer.event);
    if (!clicked) return;
    if (auto* still = HandlerOn<IPressHandler>(pressed.Get())) still->OnPointerClick(pointer.event);
}

// Returns false if a click must be ignored, because it follows the last accepted click too soon. Ignored clicks don't
// prolong this pause. Otherwise, a player who taps again and again would never succeed.
bool EventSystem::Counts(const PointerEvent& click, Clicks kind) {
    if (kind == Clicks::None) return false;
    const bool isNear = Distance(click.position, latestClick.position) < PlaceOfClick * ui.stage.screen.Dpi();
    if (isNear && latestClick.age < PauseBetween(latestClick.kind, kind)) return false;
    latestClick = {kind, click.position};
    return true;
}

void EventSystem::Forget(Pointer& finger) {
    // Remove the finger, because it no longer hovers over anything. The next finger gets a new number.
    std::erase_if(pointers, [&](const Pointer& p) { return p.event.pointer == finger.event.pointer; });
    if (auto* handler = HandlerOn<IHoverHandler>(finger.hovered.Get())) handler->OnPointerExit(finger.event);
}

void EventSystem::Scroll(Pointer& pointer) {
    SceneObject* object = FindUpwards<IScrollHandler>(pointer.event.target.Get());
    while (object && !HandlerOn<IScrollHandler>(object)->OnScroll(pointer.event)) {
        object = FindUpwards<IScrollHandler>(object->Parent());
    }
}

void EventSystem::SendKey(const InputEvent& event) {
    auto* handler = HandlerOn<IKeyHandler>(focus.Get());
    if (handler && handler->OnKey(event)) usedKeys.push_back(event.key);
}

void EventSystem::SetFocus(SceneObject* object) {
    if (focus == object) return;
    const Ref<SceneObject> before = std::exchange(focus, object);
    if (auto* handler = HandlerOn<IKeyHandler>(before.Get())) handler->OnFocus(false);
    if (auto* handler = HandlerOn<IKeyHandler>(focus.Get())) handler->OnFocus(true);
}

}  // namespace Platform
