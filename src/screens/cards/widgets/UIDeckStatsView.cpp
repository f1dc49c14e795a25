#include "screens/cards/widgets/UIDeckStatsView.h"

#include "core/device/Preferences.h"
#include "match/data/LocalSlowdownFactorAttribute.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"

namespace Marrowvale {

void UIDeckStatsView::SetupAttributes(const Metagame::AttributeList& attributes, Platform::SceneObject& tooltipLayer) {
    const float slowdown = Metagame::LocalSlowdownFactorAttribute(Preferences::Of(GetEngine())).Value();
    std::vector<UIUpgradeableAttributeView*> rows;
    attributesHolder->CollectInChildren(rows, true);
    size_t used = 0;
    for (const Metagame::UIItemAttributeData& shown : attributes) {
        if (!shown.IsRelevantToDisplay()) continue;
        auto& row = used < rows.size() ? *rows[used] : attribute->Create<UIUpgradeableAttributeView>(*attributesHolder);
        ++used;
        row.Object().SetActive(true);
        row.SetupAttribute(shown);
        row.SetFill(shown.GetStartValueNormalizedBySlowdownFactor(slowdown));
        row.SetupTooltip(tooltipLayer, used % 2 == 1 ? &UITooltipAttributeView::SetupLeft
                                                     : &UITooltipAttributeView::SetupRightSecond);
    }
    for (; used < rows.size(); ++used) rows[used]->Object().SetActive(false);
}

}  // namespace Marrowvale
