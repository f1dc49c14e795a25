#include "tests/gameplay/worlds/NetworkedMatch.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <iostream>

using namespace Gameplay;

namespace {

void Print(NetworkedMatch& match) {
    for (const std::string& line : match.commentary) std::cout << line << "\n";
    for (const int id : {1, 2}) {
        const NetworkedMatch::Client& client = match.ClientOf(id);
        for (const auto* counted : {&client.player, &client.ball}) {
            std::cout << "client " << id << (counted == &client.ball ? " ball" : " player") << ": " << counted->confirmed
                      << " confirmed, " << counted->diverged << " diverged, " << counted->unpredicted << " unpredicted\n";
            for (size_t i = 0; i < std::min<size_t>(counted->reports.size(), 3); ++i) std::cout << counted->reports[i];
        }
        std::cout << "jumps";
        for (const float jump : client.jumps) std::cout << " " << jump;
        std::cout << "\n";
    }
}

TEST(NetworkedMatch, Undisturbed) {
    NetworkedMatch match(4, {});
    EXPECT_TRUE(match.Play(20000));
    Print(match);
}

}  // namespace
