#pragma once

#include "stage/rendering/Material.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// A pager that fades automatically from one page to the next. Each page has an icon and a dot. Once the player has
// dragged the pages, they no longer change automatically until SetUp() is called.
class UIScrollerWindow final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> windowContent;          // its children are the pages
    Platform::Ref<Platform::SceneObject> iconContent, barContent;  // contain the icons and dots of the pages
    const Platform::ViewTemplate* markPoint = nullptr;             // the view template for a dot
    Platform::Ref<Platform::SceneObject> emptyButton, emptyImage;  // shown if there are no pages
    Platform::Ref<Platform::CanvasGroup> background;
    std::vector<std::shared_ptr<Platform::Material>> effects;        // materials that fade with the icons
    float minimumSwipe = 50.0f, halfPage = 175.0f, pageGap = 10.0f;  // in canvas units

    void SetUp();
    void InstantAllIcons();
    void UpdateEmptyBtn();
    void ClearScrollerWindow();

    void MoveTo(int32_t index);
    void DragStart();
    void Dragging();
    void DragEnd();

    // Returns the index of the visible page. During a fade, this is the index of the next page as soon as the current
    // page has disappeared.
    int32_t CurrentIndex() const;
    int32_t GetNextIndex() const { return index + 1 < PageCount() ? index + 1 : 0; }

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("windowContent", self.windowContent);
        visit("iconContent", self.iconContent);
        visit("barContent", self.barContent);
        visit("markPoint", self.markPoint);
        visit("emptyButton", self.emptyButton);
        visit("emptyImage", self.emptyImage);
        visit("background", self.background);
        visit("effects", self.effects, Platform::MayBeMissing);
        visit("minimumSwipe", self.minimumSwipe);
        visit("halfPage", self.halfPage);
        visit("pageGap", self.pageGap);
    }

private:
    struct Page {
        Platform::Ref<Platform::CanvasGroup> content, icon;
        void SetAlpha(float alpha) const;
    };

    int32_t PageCount() const { return static_cast<int32_t>(pages.size()); }
    void CollectPages();
    void ShowWhetherEmpty();
    void Fade();
    void TintEffects(float alpha);

    std::vector<Page> pages;
    int32_t index = 0;
    bool isDragging = false, isMoving = false;
    float timer = 0.0f;  // seconds since the page appeared
    float dragTime = 0.0f, dragStart = 0.0f;
};

}  // namespace Marrowvale
