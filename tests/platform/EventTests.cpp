#include "platform/loop/Event.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <optional>
#include <string>

using namespace Platform;
using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

TEST(EventTest, ListenerMayRaiseTheEventAgain) {
    Log log;
    Event<int> event;
    Subscription ended = event.Add([](int) {});
    const auto a = event.Add([&](int number) {
        log.push_back("a" + std::to_string(number));
        if (number == 1) event(2);
    });
    const auto b = event.Add([&](int number) { log.push_back("b" + std::to_string(number)); });
    ended.End();
    event(1);
    EXPECT_THAT(log, ElementsAre("a1", "a2", "b2", "b1"));
}

TEST(EventTest, SubscriptionEndedDuringACallIsNotCalledAgain) {
    Log log;
    Event<> event;
    Subscription once, other;
    once = event.Add([&] {
        log.push_back("once");
        once.End();
        other.End();
        event();
    });
    other = event.Add([&] { log.push_back("other"); });
    event();
    EXPECT_THAT(log, ElementsAre("once"));
    EXPECT_TRUE(event.Empty());
}

TEST(EventTest, ACallbackMayDestroyTheEvent) {
    Log log;
    std::optional<Event<>> event(std::in_place);
    const auto a = event->Add([&] { event.reset(); });
    const auto b = event->Add([&] { log.push_back("b"); });
    (*event)();
    EXPECT_THAT(log, ElementsAre());
}

// Ending a subscription frees its callback and everything that the callback captures, even if the event is never
// raised.
TEST(EventTest, EndedSubscriptionFreesItsCallback) {
    Event<> event;
    const auto held = std::make_shared<int>();
    for (int i = 0; i < 100; ++i) {
        const auto subscription = event.Add([held] {});
        EXPECT_EQ(held.use_count(), 2);
    }
    EXPECT_EQ(held.use_count(), 1);
}

}  // namespace
