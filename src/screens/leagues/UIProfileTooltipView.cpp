#include "screens/leagues/UIProfileTooltipView.h"

namespace Marrowvale {

using namespace Platform;

void UIProfileTooltipView::OnCreated() {
    const auto run = [this](std::function<void()> UIProfileTooltipView::* callback) {
        return [this, callback] {
            const auto action = this->*callback;
            Hide();
            if (action) action();
        };
    };
    clicks[0] = profileButton->onClick.Add(run(&UIProfileTooltipView::profileCallback));
    clicks[1] = playButton->onClick.Add(run(&UIProfileTooltipView::playCallback));
    Hide();
}

void UIProfileTooltipView::Setup(bool canPlay, std::function<void()> play, std::function<void()> profile) {
    profileButton->SetInteractable(static_cast<bool>(profile));
    playButton->Object().SetActive(static_cast<bool>(play));
    playButton->SetInteractable(canPlay);
    profileCallback = std::move(profile);
    playCallback = std::move(play);
}

bool UIProfileTooltipView::CellClicked(RectTransform& row) {
    if (parent.Get() == &row) {
        Hide();
        return false;
    }
    parent = &row;
    initialCellPosition = row.Object().transform.Position();
    dialog->Object().SetActive(true);
    // Place the tooltip inside the right end of the row.
    const auto corners = row.WorldCorners();
    const float scale = (corners[2].x - corners[0].x) / row.Size().x;
    const float inset = (row.Size().y - dialog->Size().y) * 0.5f + dialog->Size().x * 0.5f;
    const Vector3 place = dialog->Object().transform.Position();
    dialog->Object().transform.SetPosition(
        {corners[2].x - inset * scale, (corners[0].y + corners[2].y) * 0.5f, place.z});
    return true;
}

void UIProfileTooltipView::Hide() {
    parent = nullptr;
    dialog->Object().SetActive(false);
}

void UIProfileTooltipView::OnFrame() {
    if (!dialog->Object().IsActive()) return;
    constexpr float Leeway = 5.0f;
    if (!parent || (parent->Object().transform.Position() - initialCellPosition).Magnitude() > Leeway) Hide();
}

}  // namespace Marrowvale
