#include <gtest/gtest.h>

#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OpponentLook.h"
#include "stage/Stage.h"

namespace {

TEST(OpponentLookTest, OpponentInTheSameOutfitGetsAnotherOne) {
    Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
    Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
    const auto& art = Metagame::ItemAssetsManager::Of(engine);
    struct Case {
        const char *own, *ownSkin, *other, *otherSkin, *seen;
    };
    for (const Case& one : {Case{"character-emi", "", "character-emi", "", "skin-emi-berry"},
                            Case{"character-emi", "skin-emi-berry", "character-emi", "skin-emi-berry", ""},
                            Case{"character-emi", "skin-emi-berry", "character-emi", "", ""},
                            Case{"character-emi", "", "character-alma", "", ""},
                            Case{"character-emi", "", "character-alma", "skin-alma-night", "skin-alma-night"}}) {
        const auto look = OpponentLook(art.GetVisualItemAssets({one.own}, one.ownSkin),
                                       art.GetVisualItemAssets({one.other}, one.otherSkin), art.skins);
        EXPECT_EQ(look.Character->ItemId, one.other);
        EXPECT_EQ(look.SkinAsset ? look.SkinAsset->ItemId : "", one.seen) << one.other << " against " << one.ownSkin;
    }
}

}  // namespace
