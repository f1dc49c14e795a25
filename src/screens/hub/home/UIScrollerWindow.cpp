#include "screens/hub/home/UIScrollerWindow.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale {

using Platform::CanvasGroup;
using Platform::SceneObject;

namespace {

constexpr float PageTime = 5.0f, FadeInBegin = 1.3f, LongestSwipe = 0.2f;  // in seconds

}  // namespace

void UIScrollerWindow::Page::SetAlpha(float alpha) const {
    content->alpha = alpha;
    content->Object().SetActive(alpha > 0.0f);
    icon->alpha = alpha;
}

void UIScrollerWindow::SetUp() {
    isMoving = false;
    InstantAllIcons();
}

void UIScrollerWindow::InstantAllIcons() {
    const auto& dots = barContent->Children();  // the last child is the marker for the current page
    while (dots.size() > 1) dots.front()->DestroyNow();
    windowContent->SetAnchoredPosition({});
    index = 0;
    CollectPages();
    for (int32_t i = 0; i < PageCount(); ++i) markPoint->Create(*barContent).SetSiblingIndex(static_cast<size_t>(i));
    ShowWhetherEmpty();
}

void UIScrollerWindow::UpdateEmptyBtn() {
    CollectPages();
    ShowWhetherEmpty();
}

void UIScrollerWindow::ShowWhetherEmpty() {
    emptyButton->SetActive(pages.empty());
    emptyImage->SetActive(pages.empty());
}

void UIScrollerWindow::CollectPages() {
    for (const Page& page : pages) {
        if (page.content) page.content->Object().SetActive(true);  // pages are hidden while another one is visible
    }
    pages.clear();
    const auto& contents = windowContent->Object().Children();
    for (size_t i = 0; i < contents.size(); ++i) {
        if (!contents[i]->IsActive()) continue;
        pages.push_back({contents[i]->Get<CanvasGroup>(), iconContent->Children().at(i)->Get<CanvasGroup>()});
        pages.back().SetAlpha(0.0f);
    }
}

void UIScrollerWindow::ClearScrollerWindow() {
    pages.clear();
    for (SceneObject* content : {&windowContent->Object(), iconContent.Get()}) {
        for (const auto& child : content->Children()) {
            child->SetActive(false);
            child->Destroy();
        }
    }
}

void UIScrollerWindow::MoveTo(int32_t newIndex) {
    index = newIndex;
    isMoving = true;
}

void UIScrollerWindow::DragStart() {
    isDragging = true;
    dragTime = 0.0f;
    dragStart = windowContent->Object().transform.localPosition.x;
}

void UIScrollerWindow::Dragging() {
    const float moved = halfPage - windowContent->AnchoredPosition().x + pageGap;
    index = std::clamp(static_cast<int32_t>(moved / (2.0f * halfPage + pageGap)), 0, std::max(PageCount() - 1, 0));
}

void UIScrollerWindow::DragEnd() {
    isDragging = false;
    isMoving = true;
    if (dragTime > LongestSwipe) return;
    const float way = windowContent->Object().transform.localPosition.x - dragStart;
    if (way < -minimumSwipe) index = std::min(index + 1, std::max(PageCount() - 1, 0));
    if (way > minimumSwipe) index = std::max(index - 1, 0);
}

int32_t UIScrollerWindow::CurrentIndex() const {
    const bool isSeen =
        index >= 0 && index < PageCount() && pages[static_cast<size_t>(index)].content->Object().IsActive();
    return isSeen ? index : GetNextIndex();
}

void UIScrollerWindow::OnFrame() {
    const float passed = GetEngine().time.deltaTime;
    if (isDragging) dragTime += passed;
    timer = isDragging || isMoving ? 0.0f : timer + passed;
    if (timer > PageTime) {
        timer = 0.0f;
        index = GetNextIndex();
    }
    if (index >= 0 && index < PageCount()) Fade();
}

void UIScrollerWindow::Fade() {
    const Page& current = pages[static_cast<size_t>(index)];
    if (PageCount() == 1) {
        current.SetAlpha(1.0f);
        return TintEffects(1.0f);
    }
    const Page& next = pages[static_cast<size_t>(GetNextIndex())];
    current.SetAlpha(1.0f - std::min(timer, 1.0f));
    next.SetAlpha(std::clamp(timer - FadeInBegin, 0.0f, 1.0f));
    background->alpha = (timer > FadeInBegin ? next : current).icon->alpha;
    TintEffects(background->alpha);
}

void UIScrollerWindow::TintEffects(float alpha) {
    constexpr float Grey = 168.0f / 255.0f;
    for (const auto& effect : effects) effect->values.Set("_TintColor", Platform::Color{Grey, Grey, Grey, alpha});
}

}  // namespace Marrowvale
