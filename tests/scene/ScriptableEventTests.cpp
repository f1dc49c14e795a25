#include "scene/events/ScriptableEvent.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/loop/Engine.h"
#include "scene/events/ItemRarityScriptableEvent.h"
#include "scene/events/ScriptableEventBehaviour.h"
#include "scene/screens/ItemRarityColors.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class ScriptableEventTest : public testing::Test {
protected:
    StringScriptableEventListener& Listen(const std::string& name, std::function<void()> respond = {}) {
        return engine.scenes.Create(name).Add<StringScriptableEventListener>(
            channel, [this, name, respond](const std::string& text) {
                heard.push_back(name + text);
                if (respond) respond();
            });
    }

    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    std::shared_ptr<StringScriptableEvent> channel = std::make_shared<StringScriptableEvent>();
    std::vector<std::string> heard;
};

TEST_F(ScriptableEventTest, LatestListenerIsCalledFirst) {
    Listen("a");
    Listen("b");
    channel->Raise("!");
    channel->Raise("");
    EXPECT_THAT(heard, ElementsAre("b!", "a!", "b", "a"));
}

TEST_F(ScriptableEventTest, ListenersMayBeRemovedDuringACall) {
    auto& a = Listen("a");
    auto& b = Listen("b");
    Listen("c", [&] { b.Object().DestroyNow(); });
    StringScriptableEventListener* d = nullptr;
    d = &Listen("d", [&] { d->SetEnabled(false); });
    channel->Raise("");
    EXPECT_THAT(heard, ElementsAre("d", "c", "a"));
    heard.clear();
    d->SetEnabled(true);
    a.Object().SetActive(false);
    engine.scenes.Active().Roots()[1]->DestroyNow();  // removes listener c, which would destroy b again
    channel->Raise("");
    EXPECT_THAT(heard, ElementsAre("d"));
}

TEST_F(ScriptableEventTest, TimelineClipRaisesItsEventOncePerPlay) {
    int raised = 0;
    const auto plain = std::make_shared<ScriptableEvent>();
    engine.scenes.Create("listener").Add<ScriptableEventListener>(plain, [&] { ++raised; });
    const auto timeline = std::make_shared<Timeline>();
    timeline->entries.push_back({0.1, 1.0, std::make_shared<ScriptableEventBehaviour>(plain)});
    auto& director = engine.scenes.Create("director").Add<TimelineDirector>();
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            clock->Advance(0.05);
            engine.RunFrame();
        }
    };
    director.Play(timeline);
    run(1);
    EXPECT_EQ(raised, 0);
    run(10);
    EXPECT_EQ(raised, 1);
    director.Play(timeline);
    run(10);
    EXPECT_EQ(raised, 2);
}

TEST_F(ScriptableEventTest, RarityEventDeterminesTheCardsColour) {
    using enum Metagame::ItemRarity;
    using namespace Metagame::ItemRarityExtensions;
    const auto revealed = std::make_shared<ItemRarityScriptableEvent>();
    engine.scenes.Create("frame").Add<ItemRarityScriptableEventListener>(revealed, [this](Metagame::ItemRarity rarity) {
        heard.push_back(ColorToHex(GetUiGradient(rarity).Evaluate(1.0f)));
    });
    for (const auto rarity : {Common, Epic, Unique, Unknown}) revealed->Raise(rarity);
    EXPECT_THAT(heard, ElementsAre("#2c9cffff", "#c650ffff", "#c650ffff", "#ffffffff"));
}

}  // namespace
