#pragma once

#include <string>
#include <vector>

namespace Marrowvale {

// The names that the game can propose to new players.
struct UINameAsset {
    std::vector<std::string> EnglishName, ChineseName;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("english", self.EnglishName);
        visit("chinese", self.ChineseName);
    }
};

}  // namespace Marrowvale
