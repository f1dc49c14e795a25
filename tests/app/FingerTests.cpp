#include "backend/storage/Script.h"
#include "model/cards/ItemConfigCollection.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"
#include "tests/app/WordsFinger.h"

namespace App {
namespace {

class FingerTest : public ServedGameTest {
protected:
    FingerTest() : ServedGameTest({}) {}
};

// Of somebody who has no strings left, as then there is more to be bought.
TEST_F(FingerTest, IsFeltOnTheWordsOfEveryButton) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE players SET inventory = json_set(inventory, '$.items.\"" +
                           std::string(Metagame::ItemConfigCollection::RookieStringId) + "\".quantity', 0)");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    WordsFinger finger(*this);
    for (const auto& size : WordsFinger::Sizes) {
        finger.Resize(size);
        VisitEveryScreen(*this, [&](const std::string& screen) { finger.Try(screen); });
    }
    EXPECT_GT(finger.buttons, 600u);
}

}  // namespace
}  // namespace App
