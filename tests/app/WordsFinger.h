#pragma once

#include <map>

#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Mask.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "tests/app/GameWindow.h"
#include "tests/ui/WordsReader.h"

namespace App {

// Touches the text on every visible button and checks that the button reacts. Players aim at the text, which isn't
// always in the middle of the button.
class WordsFinger {
public:
    static constexpr const auto& Sizes = WordsReader::Sizes;

    explicit WordsFinger(GameWindow& window) : window(window) {}

    void Resize(const std::pair<int, int>& size) {
        Platform::Stage::Of(window.engine)->screen.Set(size.first, size.second, Platform::Screen::UsualDpi);
    }
    // Tests all buttons of this screen in the sizes of a phone, a tablet and a desktop window.
    void TryOnAllSizes(const std::string& screen) {
        const Platform::Screen& own = Platform::Stage::Of(window.engine)->screen;
        const std::pair before{own.Width(), own.Height()};
        const size_t known = buttons;
        for (const auto& size : Sizes) {
            Resize(size);
            Try(screen);
        }
        EXPECT_GT(buttons, known) << screen << " has no buttons";
        Resize(before);
        window.PassFrame(true);
    }
    void Try(const std::string& screen) {
        isFelt.clear();
        window.PassFrame(true);
        for (int i = 0; i < 24; ++i) window.PassFrame(false);
        PressAll();
        for (Platform::ScrollArea* area : window.All<Platform::ScrollArea>()) {
            const float height = area->GetRect().Size().y;
            for (float offset = 0.0f; height > 0.0f && offset < area->Range().y;) {
                offset = std::min(offset + height * 0.7f, area->Range().y);
                area->SetOffset({area->Offset().x, offset});
                window.PassFrame(false);
                PressAll();
            }
        }
        for (const auto& [button, felt] : isFelt)
            EXPECT_TRUE(felt) << screen << " at " << Platform::Stage::Of(window.engine)->screen.Width() << ": "
                              << button << " ignores a touch on its text";
        buttons += isFelt.size();
    }

    size_t buttons = 0;  // how many buttons have been tested so far

private:
    using Kind = Platform::InputEvent::Kind;

    // Returns whether the element is visible at this point, which means that no mask cuts it off and no group around it
    // is transparent.
    static bool IsSeen(const Platform::RectTransform& element, Platform::Vector2 point) {
        for (const Platform::RectTransform* at = &element; at; at = at->Parent()) {
            const auto* group = at->Object().Get<Platform::CanvasGroup>();
            if (group && group->alpha < 0.1f) return false;
            if (at->Object().Get<Platform::Mask>() &&
                !at->LocalRect().Contains(element.GetCanvas()->ToLocal(point, *at)))
                return false;
        }
        return true;
    }
    void PressAll() {
        std::map<std::string, bool> felt;
        // Try up to three times, because a list cancels all touches on its rows while it is being refilled.
        for (int attempt = 0; attempt < 3; ++attempt) {
            felt = Press();
            if (std::ranges::all_of(felt, [](const auto& button) { return button.second; })) break;
        }
        for (const auto& [button, isPressed] : felt) isFelt[button] |= isPressed;
    }
    // Puts a separate finger on the text of each visible button, and then cancels all touches so that no button is
    // clicked. Returns for each button whether it reacted.
    std::map<std::string, bool> Press() {
        Platform::Stage& stage = *Platform::Stage::Of(window.engine);
        const Platform::Rect whole{0.0f, 0.0f, static_cast<float>(stage.screen.Width()),
                                   static_cast<float>(stage.screen.Height())};
        auto& root = *window.game->Initializer()->Wireframe().CurrentViewController();
        struct Touch {
            Platform::Ref<Platform::Selectable> button;
            std::string words;
            Platform::Vector2 point;
        };
        std::vector<Touch> touches;
        for (const Platform::Text* text : window.All<Platform::Text>()) {
            auto* button = text->Object().GetInParents<Platform::Selectable>();
            if (!button || text->GetText().empty() || !button->IsInteractable()) continue;
            const Platform::Vector2 point = Marrowvale::UI::MiddleOf(text->GetRect());
            if (!whole.Contains(point) || !IsSeen(text->GetRect(), point)) continue;
            const Platform::Canvas* canvas = text->GetRect().GetCanvas();
            std::vector<Platform::UiHit> hits;
            Platform::Ui::Of(window.engine).RayCast(point, hits);
            const bool isBelow = root.PresentedViewController() &&
                                 canvas->camera->depth < root.TopPresentedViewController().GetView().GetDepth();
            const bool isCovered = isBelow || (!hits.empty() && hits.front().graphic->GetRect().GetCanvas() != canvas);
            if (!isCovered) touches.push_back({button, text->GetText(), point});
        }
        constexpr int FirstFinger = 100;
        const auto send = [&](Kind kind) {
            for (size_t i = 0; i < touches.size(); ++i) {
                stage.input.Push(
                    {.kind = kind, .pointer = FirstFinger + static_cast<int>(i), .position = touches[i].point});
            }
            window.PassFrame(false);
        };
        const bool hadManyFingers = std::exchange(stage.input.multiTouch, true);
        send(Kind::PointerDown);
        std::map<std::string, bool> felt;
        for (const Touch& touch : touches) {
            const bool isPressed = touch.button && touch.button->GetRect().tint == touch.button->pressedTint;
            felt[touch.button ? touch.button->Object().name + " \"" + touch.words + "\"" : ""] |= isPressed;
        }
        send(Kind::PointerCancel);
        stage.input.multiTouch = hadManyFingers;
        return felt;
    }

    GameWindow& window;
    std::map<std::string, bool> isFelt;
};

}  // namespace App
