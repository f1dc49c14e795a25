#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/loop/Engine.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"

namespace App {

// Records what every visible UI element looks like: position, shape, colours and text.
class Appearance {
public:
    explicit Appearance(const Platform::Engine& engine) {
        for (const auto& scene : engine.scenes.Loaded()) {
            for (const auto& root : scene->Roots()) Describe(*root, "", Platform::Color::White);
        }
        for (auto& [path, looks] : elements) std::ranges::sort(looks);
    }

    // Returns one line for each element that looks different from the same element in `wanted`. `wantedLater` is the
    // same screen as `wanted`, recorded a little later. Elements that changed between the two are animated, so this
    // function ignores them.
    std::vector<std::string> DifferencesTo(const Appearance& wanted, const Appearance& wantedLater) const {
        std::map<std::string, Looks> paths = elements;
        paths.insert(wanted.elements.begin(), wanted.elements.end());
        std::set<std::string> moving;
        for (const auto& [path, looks] : paths) {
            if (AreAlike(wanted.Of(path), wantedLater.Of(path))) continue;
            moving.insert(path);
            // Ignore the parent of an animated text, too, because the parent's size depends on the text.
            if (!looks.front().text.empty()) moving.insert(path.substr(0, path.rfind('/')));
        }
        std::vector<std::string> differences;
        for (const auto& [path, looks] : paths) {
            const Looks here = Of(path), there = wanted.Of(path);
            if (moving.contains(path) || AreAlike(here, there)) continue;
            const auto [one, other] = std::ranges::mismatch(here, there, IsAlike);
            differences.push_back(path + ": " + (one == here.end() ? "nothing" : one->ToString()) + " in place of " +
                                  (other == there.end() ? "nothing" : other->ToString()));
        }
        return differences;
    }
    size_t Count() const { return elements.size(); }

private:
    struct Look {
        std::vector<long> numbers;  // position, colour and font size, rounded
        std::string text;

        auto operator<=>(const Look&) const = default;
        void Add(std::initializer_list<float> more, float unit = 1.0f) {
            for (const float number : more)
                numbers.push_back(std::lround(std::isfinite(number) ? number / unit : 0.0f));
        }
        std::string ToString() const {
            std::string words = "\"" + text + "\"";
            for (const long number : numbers) words += " " + std::to_string(number);
            return words;
        }
    };
    using Looks = std::vector<Look>;

    static bool IsAlike(const Look& a, const Look& b) {
        const auto isClose = [](long one, long other) { return std::abs(one - other) <= 2; };
        return a.text == b.text && std::ranges::equal(a.numbers, b.numbers, isClose);
    }
    static bool AreAlike(const Looks& a, const Looks& b) { return std::ranges::equal(a, b, IsAlike); }
    Looks Of(const std::string& path) const {
        const auto found = elements.find(path);
        return found == elements.end() ? Looks() : found->second;
    }

    // Adds this object and its children to `elements`. A path can have several looks, because all rows of a list have
    // the same path.
    void Describe(const Platform::SceneObject& object, const std::string& above, Platform::Color tint) {
        const auto* group = object.Get<Platform::CanvasGroup>();
        if (group) tint.a *= group->alpha;
        if (!object.IsActive() || tint.a < 0.01f) return;
        const std::string path = above + "/" + object.name;
        const auto* rect = object.Get<Platform::RectTransform>();
        const auto* canvas = rect ? rect->GetCanvas() : nullptr;
        if (canvas && canvas->camera) {
            tint = tint * rect->tint;
            elements[path].push_back(LookOf(*rect, *canvas->camera, tint));
        }
        for (const auto& child : object.Children()) Describe(*child, path, tint);
    }
    static Look LookOf(const Platform::RectTransform& rect, const Platform::Camera& camera, Platform::Color tint) {
        Look look;
        const auto corners = rect.WorldCorners();
        for (const auto& corner : {corners[0], corners[2]}) {
            const Platform::Vector3 point = camera.WorldToScreenPoint(corner);
            look.Add({point.x, point.y});
        }
        if (const Platform::Graphic* graphic = rect.GetGraphic()) {
            const Platform::Color color = graphic->GetColor() * tint;
            const Platform::Rect& drawn = graphic->MeshBounds();
            look.Add({color.r, color.g, color.b, color.a}, 0.01f);
            look.Add({drawn.XMin(), drawn.YMin(), drawn.XMax(), drawn.YMax()});
        }
        if (auto* text = rect.Object().Get<Platform::Text>()) {
            look.text = text->GetText();
            look.Add({text->UsedFontSize()});
        }
        return look;
    }

    std::map<std::string, Looks> elements;
};

}  // namespace App
