#include <gmock/gmock.h>

#include "screens/hub/home/UIOfferButtonScrollerWindow.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/views/Framework.h"

namespace Marrowvale {
namespace {

class OfferScrollerTest : public testing::Test {
protected:
    OfferScrollerTest() {
        auto& canvas = player.engine.scenes.Active().Create("Canvas");
        window.buttonTransform = &canvas.CreateChild("Button").Add<Platform::RectTransform>();
        window.buttonTransform->SetSizeDelta({200.0f, 100.0f});
        window.windowContent = &window.buttonTransform->Object().CreateChild("Items");
    }
    void AddItems(int count) {
        for (int i = 0; i < count; ++i) window.windowContent->CreateChild(std::to_string(i));
    }
    std::string Shown() const {
        std::string names;
        for (const auto& item : window.windowContent->Children()) names += item->IsActive() ? item->name : "";
        return names;
    }
    float Position() const { return window.buttonTransform->AnchoredPosition().x; }

    ScriptedPlayer player;
    UIOfferButtonScrollerWindow& window =
        player.engine.scenes.Active().Create("Window").Add<UIOfferButtonScrollerWindow>();
};

TEST_F(OfferScrollerTest, ShowsOneOfferAfterAnother) {
    AddItems(3);
    std::string order;
    for (int i = 0; i < 600 && order.size() < 4; ++i) {
        player.See();
        const bool isInPlace = Position() == 0.0f;
        if (isInPlace && !order.ends_with(Shown())) order += Shown();
    }
    EXPECT_EQ(order, "0120");
}

TEST_F(OfferScrollerTest, HidesWithoutOffers) {
    player.See(1.0);
    EXPECT_EQ(Position(), 200.0f);
    AddItems(1);
    window.SetEnabled(true);
    player.See(0.2);
    EXPECT_EQ(Position(), 0.0f);
    EXPECT_EQ(Shown(), "0");
}

}  // namespace
}  // namespace Marrowvale
