#pragma once

#include <vector>

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/FieldReader.h"

namespace Metagame {

// A row of dots that shows the number of pages and the current page. If there are many pages, only some dots are
// visible: a group of large dots, which contains the current page, with smaller dots on both sides.
class PaginatorController final : public Platform::UiBehaviour {
public:
    const Platform::ViewTemplate* marker = nullptr;  // the view template for a dot
    Platform::Color selectedColor = Platform::Color::White, unactiveColor = Platform::Color::White.WithAlpha(0.4f);
    int maxShownBig = 3;

    // Creates the dots. Further calls have no effect.
    void SetTotalAmount(int total, int chosen);
    // Highlights the dot of this page. Does nothing if the page doesn't exist.
    void UpdateCurrentActive(int index);
    void HideAll() { Fade(0.0f); }
    void ShowAll() { Fade(1.0f); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("marker", self.marker);
        visit("chosen", self.selectedColor);
        visit("others", self.unactiveColor);
        visit("window", self.maxShownBig);
    }

private:
    void Fade(float alpha);

    std::vector<Platform::Ref<Platform::Graphic>> markers;
    int bigLeftIndex = 0;
};

}  // namespace Metagame
