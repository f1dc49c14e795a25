/*
 * Runs the rematch dispatcher for the players "ana" and "bo" without a screen. The fixture's
 * callback turns each answer into a short sentence and appends it to one list, so the tests check
 * the order of the answers as well as their content.
 */
#include <gmock/gmock.h>

#include "screens/matches/UIRematchUiRequestDispatcher.h"

using Dispatcher = Marrowvale::UIRematchUiRequestDispatcher;
using testing::ElementsAre;

namespace {

class RematchAnswersTest : public testing::Test {
protected:
    std::vector<std::string> heard;
    Dispatcher dispatcher{"ana", "bo", [this](bool isPlayer, Dispatcher::Answer answer) {
                              // Anything but a denial reads as "asks". That is why ana's cancel
                              // shows up as a second "ana asks" in the last test.
                              heard.push_back(std::string(isPlayer ? "ana" : "bo") +
                                              (answer == Dispatcher::Answer::Denial ? " denies" : " asks"));
                          }};
};

TEST_F(RematchAnswersTest, AreHeldBackUntilTheScreenIsReady) {
    dispatcher.RequestCancel("bo");
    dispatcher.RequestAccepted("somebody else");
    EXPECT_THAT(heard, ElementsAre());
    dispatcher.SetCanRequest();
    dispatcher.DispatchAll();
    EXPECT_THAT(heard, ElementsAre("bo denies"));
    // The denial was already reported, so repeating it must not add an entry.
    dispatcher.RequestCancel("bo");
    EXPECT_EQ(heard.size(), 1u);
}

TEST_F(RematchAnswersTest, ReportTheAnswersOfBothPlayers) {
    dispatcher.SetCanRequest();
    dispatcher.RequestAccepted("bo");
    dispatcher.RequestDisconnectedFromGameplayServer("bo");
    EXPECT_THAT(heard, ElementsAre("bo asks")) << "a disconnected opponent may come back";
    dispatcher.RequestCancel("bo");
    dispatcher.RequestAccepted("ana");
    dispatcher.RequestCancel("ana");
    EXPECT_THAT(heard, ElementsAre("bo asks", "bo denies", "ana asks", "ana asks"));
}

}  // namespace
