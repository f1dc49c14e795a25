#pragma once

#include "core/util/Localization.h"
#include "model/cards/SkinConfigInfoCollection.h"
#include "model/shop/PackRewardInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"

// A cell that shows one reward of a pass, which is a track of rewards. The cell contains the reward's name, amount and
// picture.
class UILoginPassCellView final : public Platform::UiBehaviour {
public:
    using Icon = std::shared_ptr<const Platform::Sprite>;

    Platform::Ref<Platform::Text> name, number;
    Platform::Ref<Platform::Picture> itemIcon;

    void SetUp(const std::string& title, const std::string& count, const Icon& icon) {
        name->SetText(title);
        number->SetText(count);
        UpdateIcon(icon);
    }
    // Changes the picture. If `icon` is null, keeps the current one.
    void UpdateIcon(const Icon& icon) {
        if (icon) itemIcon->SetSprite(icon);
    }
    void ShowItemIcon(bool show) { itemIcon->Object().SetActive(show); }

    FIELDS(name, number, itemIcon)
};

namespace UIPassRewardsUtils {

struct Art {
    const Marrowvale::Localization& texts;
    const Metagame::SkinConfigInfoCollection& skins;
    std::shared_ptr<const Platform::Sprite> gems, coins;
};

// Fills the holder with one cell for each reward, but stops when the holder has `childLimit` children.
void SetUpRewards(const Art& art, const std::vector<Metagame::PackRewardInfo>& rewards,
                  const Platform::ViewTemplate& cell, Platform::SceneObject& holder, size_t childLimit);

}  // namespace UIPassRewardsUtils
