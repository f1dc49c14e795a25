#pragma once

#include "stage/rendering/Material.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// Pages of which one after the other fades in, each with an icon and a dot. The player may drag them; from then on they
// stay where he leaves them, until the window is set up again.
class UIScrollerWindow final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> windowContent;          // its children are the pages
    Platform::Ref<Platform::SceneObject> iconContent, barContent;  // the icons in the order of the pages; the dots
    const Platform::ViewTemplate* markPoint = nullptr;             // a dot
    Platform::Ref<Platform::SceneObject> emptyButton, emptyImage;  // in place of pages
    Platform::Ref<Platform::CanvasGroup> background;
    std::vector<std::shared_ptr<Platform::Material>> effects;        // fade with the icons
    float minimumSwipe = 50.0f, halfPage = 175.0f, pageGap = 10.0f;  // in units of the content

    void SetUp();
    void InstantAllIcons();
    void UpdateEmptyBtn();
    void ClearScrollerWindow();

    void MoveTo(int32_t index);
    void DragStart();
    void Dragging();
    void DragEnd();

    // Of the page that is seen: the next one's, while it fades in.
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
    float timer = 0.0f;  // since the page has come
    float dragTime = 0.0f, dragStart = 0.0f;
};

}  // namespace Marrowvale
