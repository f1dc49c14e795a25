#pragma once

#include <cmath>
#include <set>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Selectable.h"

// Records texts that hardly stand out from what is drawn behind them. For this, it takes a picture of the screen with
// the letters and one without them, but with their outlines and shadows. It needs a window that really draws.
class ContrastReader {
public:
    // The ratios between the lighter and the darker colour that the Web Content Accessibility Guidelines ask for.
    static constexpr double Least = 4.5, LeastOfLarge = 3.0;
    static constexpr float LargeFont = 60.0f;  // in units of a screen that is 1125 units wide

    explicit ContrastReader(Platform::Engine& engine) : engine(engine) {}

    // Reads the texts on all canvases whose cameras have at least this depth.
    void Read(const std::string& place, float depth) {
        std::vector<Platform::Text*> texts;
        std::vector<Platform::Canvas*> canvases;
        for (const auto& scene : engine.scenes.Loaded()) {
            for (const auto& root : scene->Roots()) {
                Collect(*root, depth, texts);
                root->CollectInChildren(canvases);
            }
        }
        const auto capture = [&](bool hasLetters) {
            areLettersHidden = !hasLetters;
            for (Platform::Text* text : texts) text->MarkMesh();
            for (Platform::Canvas* canvas : canvases) {
                if (canvas->IsRunning()) canvas->Update();
            }
            return Platform::Stage::Of(engine)->rendering.Capture();
        };
        behind = capture(false);
        shown = capture(true);
        for (Platform::Text* text : texts) {
            const double least = text->UsedFontSize() >= LargeFont ? LeastOfLarge : Least;
            const double contrast = ContrastOf(*text);
            if (contrast == 0.0) continue;
            ++count;
            if (contrast < least)
                faults.insert(place + ": \"" + text->GetText() + "\" has a contrast of " + std::to_string(contrast));
        }
    }

    std::set<std::string> faults;
    size_t count = 0;  // how many texts have been measured

private:
    // Makes the letters of a text transparent, but not their outline and shadow.
    class HiddenLetters final : public Platform::UiBehaviour, public Platform::IMeshModifier {
    public:
        void ModifyMesh(Platform::UiMesh& mesh) override {
            if (!areLettersHidden) return;
            for (Platform::Vertex& vertex : mesh.vertices) vertex.color.a = 0;
        }
    };

    // Finds all texts that aren't pale on purpose, because they belong to something that is switched off.
    static void Collect(Platform::SceneObject& object, float depth, std::vector<Platform::Text*>& texts) {
        const auto* group = object.Get<Platform::CanvasGroup>();
        const auto* button = object.Get<Platform::Selectable>();
        if (!object.IsActive() || (group && group->alpha < 1.0f) || (button && !button->IsInteractable())) return;
        auto* text = object.Get<Platform::Text>();
        const Platform::Canvas* canvas = text ? text->GetRect().GetCanvas() : nullptr;
        if (canvas && canvas->camera && canvas->camera->depth >= depth && !text->GetText().empty()) {
            if (!object.Get<HiddenLetters>()) object.Add<HiddenLetters>();
            texts.push_back(text);
        }
        for (const auto& child : object.Children()) Collect(*child, depth, texts);
    }

    static double LuminanceOf(Platform::Color32 color) {
        const auto linear = [](uint8_t channel) {
            const double value = channel / 255.0;
            return value <= 0.04045 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
        };
        return 0.2126 * linear(color.r) + 0.7152 * linear(color.g) + 0.0722 * linear(color.b);
    }

    // Returns the contrast between the letters and what is next to them, or 0 if the text isn't visible.
    double ContrastOf(Platform::Text& text) const {
        const Platform::RectTransform& rect = text.GetRect();
        const Platform::Camera& camera = *rect.GetCanvas()->camera;
        const Platform::Vector2 half = text.ShownSize() * 0.5f, align = text.Settings().alignment;
        const Platform::Rect room = rect.LocalRect();
        const Platform::Vector2 middle{room.x + half.x + (room.width - 2.0f * half.x) * align.x,
                                       room.YMax() - half.y - (room.height - 2.0f * half.y) * align.y};
        const auto toPixels = [&](Platform::Vector2 point) {
            return camera.WorldToScreenPoint(rect.Object().transform.ToWorld({point.x, point.y, 0.0f}));
        };
        const Platform::Vector3 from = toPixels(middle - half), to = toPixels(middle + half);
        const auto inside = [](float position, int size) { return std::clamp(static_cast<int>(position), 0, size); };
        const int left = inside(from.x, shown.width), right = inside(to.x, shown.width);
        const int bottom = inside(from.y, shown.height), top = inside(to.y, shown.height);

        // Compare the letters' insides, where the two pictures differ most, with their edges, where they differ less.
        const auto differenceAt = [&](int x, int y) {
            const Platform::Color32 a = shown.At(x, y), b = behind.At(x, y);
            return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b);
        };
        int largest = 0;
        for (int y = bottom; y < top; ++y) {
            for (int x = left; x < right; ++x) largest = std::max(largest, differenceAt(x, y));
        }
        constexpr int Visible = 12;
        if (largest < Visible) return 0.0;
        double letters = 0.0, edges = 0.0;
        int letterPixels = 0, edgePixels = 0;
        for (int y = bottom; y < top; ++y) {
            for (int x = left; x < right; ++x) {
                const int difference = differenceAt(x, y);
                if (difference * 10 > largest * 9) {
                    letters += LuminanceOf(shown.At(x, y));
                    ++letterPixels;
                } else if (difference > 0 && difference * 10 < largest * 6) {
                    edges += LuminanceOf(behind.At(x, y));
                    ++edgePixels;
                }
            }
        }
        if (edgePixels == 0) return 0.0;
        letters /= letterPixels;
        // If the letters are much darker than their colour, something in front of them shades what is switched off.
        if (letters < 0.5 * LuminanceOf(Platform::Color32(text.Flow().upper * text.GetColor()))) return 0.0;
        const double first = letters + 0.05, second = edges / edgePixels + 0.05;
        return std::max(first, second) / std::min(first, second);
    }

    static inline bool areLettersHidden = false;

    Platform::Engine& engine;
    Platform::Image shown, behind;
};
