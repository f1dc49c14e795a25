#include "screens/cards/UIStringInfoView.h"

#include <algorithm>

#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/widgets/UIClickHide.h"

namespace Marrowvale {

void UIStringInfoView::Show(const ScreenServices& services, const std::string& stringId,
                            const Platform::Behaviour& tapped) {
    const auto& items = services.configs.ItemsConfig;
    if (!items.HasItem(stringId) || !items.GetItemConfig(stringId).IsString()) return;
    auto& opener = Object().Get<UIClickHide>()->opener;
    if (Object().IsActive() && opener.Get() == &tapped.Object()) return Object().SetActive(false);
    opener = &tapped.Object();
    if (auto* list = tapped.Object().GetInParents<Platform::ScrollArea>())
        scrolling = list->onScrolled.Add([this] { Object().SetActive(false); });
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    stringName->SetText(art.GetItemName(stringId));
    for (const auto& row : std::exchange(rows, {})) row->Destroy();
    for (auto* row : AddAttributes(*attribute, Object(),
                                   services.attributes.GetConsumableRelevantAttributes(items.GetItemConfig(stringId))))
        rows.push_back(row);
    Object().SetActive(true);

    // Center the panel above the tapped card, but keep it inside the screen.
    auto& panel = *Object().Get<Platform::RectTransform>();
    panel.UpdateLayout();
    const auto corners = tapped.Object().Get<Platform::RectTransform>()->WorldCorners();
    const Platform::RectTransform& screen = *panel.Parent();
    const auto place = screen.Object().transform.ToLocal((corners[1] + corners[2]) * 0.5f);
    const Platform::Rect room = screen.LocalRect();
    const float halfWidth = panel.Size().x / 2.0f;
    panel.SetPivot({0.5f, 0.0f});
    panel.SetAnchors({0.5f, 0.5f});
    panel.SetAnchoredPosition(
        {std::clamp(place.x - room.Center().x, halfWidth - room.width / 2.0f, room.width / 2.0f - halfWidth),
         std::min(place.y - room.Center().y, room.height / 2.0f - panel.Size().y)});
}

}  // namespace Marrowvale
