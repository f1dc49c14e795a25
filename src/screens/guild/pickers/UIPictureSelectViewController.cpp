#include "screens/guild/pickers/UIPictureSelectViewController.h"

namespace Marrowvale {

UIPictureSelectViewController::UIPictureSelectViewController(UIPictureSelectView& view, Choice choice)
    : PopupViewController(view), choice(std::move(choice)) {
    view.scroller->SetDelegate(*this);
    Subscribe(view.close->onClick, [this] { Leave(); });
}

void UIPictureSelectViewController::Present() {
    TView().GetRect().UpdateLayout();  // the layout determines how many cells fit into a row
    TView().scroller->ReloadData();
    PopupViewController::Present();
}

UICollectionViewCell& UIPictureSelectViewController::CellForItemAtIndex(UICollectionView& view, int index) {
    auto& cell = dynamic_cast<UIPictureCellView&>(view.GetCellView(*TView().cellViewTemplate));
    const std::string& name = choice.names.at(static_cast<size_t>(index));
    choice.show(cell, name);
    if (cell.selected) cell.selected->SetActive(name == choice.current);
    cell.clicks = cell.button->onClick.Add([this, name] { Choose(name); });
    return cell;
}

void UIPictureSelectViewController::Choose(const std::string& name) {
    if (!IsReady()) return;
    if (choice.onChosen) choice.onChosen(name);
    Leave();
}

}  // namespace Marrowvale
