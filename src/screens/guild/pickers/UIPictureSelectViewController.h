#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"
#include "ui/widgets/UICollectionView.h"

namespace Marrowvale {

// A picture that the player can choose.
class UIPictureCellView final : public UICollectionViewCell {
public:
    Platform::Ref<Platform::Button> button;
    Platform::Ref<Platform::Picture> picture, background;  // background: the coloured shield of a guild's logo
    Platform::Ref<Platform::SceneObject> selected;

    Platform::Subscription clicks;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("button", self.button);
        visit("picture", self.picture);
        visit("background", self.background, Platform::MayBeMissing);
        visit("selected", self.selected, Platform::MayBeMissing);
    }
};

class UIPictureSelectView final : public UI::CanvasView {
public:
    const Platform::ViewTemplate* cellViewTemplate = nullptr;
    Platform::Ref<UICollectionView> scroller;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    float cellWidth = 220.0f, cellHeight = 132.0f;

    FIELDS_AFTER(CanvasView, cellViewTemplate, scroller, close, transitionEnter, cellWidth, cellHeight)
};

// The popup in which the player chooses a picture, such as an emoji or a guild's logo. It closes after the first
// choice.
class UIPictureSelectViewController final : public UI::PopupViewController<UIPictureSelectView>,
                                            public IUICollectionViewDelegate {
public:
    struct Choice {
        std::vector<std::string> names;
        std::string current;
        std::function<void(UIPictureCellView& cell, const std::string& name)> show;
        std::function<void(const std::string& name)> onChosen;
    };
    UIPictureSelectViewController(UIPictureSelectView& view, Choice choice);

    void Present() override;
    void Back() override {}

    int GetNumberOfItems(const UICollectionView&) override { return static_cast<int>(choice.names.size()); }
    Platform::Vector2 GetCellViewSize(const UICollectionView&) override {
        return {TView().cellWidth, TView().cellHeight};
    }
    UICollectionViewCell& CellForItemAtIndex(UICollectionView& view, int index) override;

private:
    void Choose(const std::string& name);

    const Choice choice;
};

}  // namespace Marrowvale
