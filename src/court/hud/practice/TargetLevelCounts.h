#pragma once

#include "stage/ui/text/Text.h"

// Shows how many targets of each level the player has hit.
class TargetLevelCounts final : public Platform::UiBehaviour {
public:
    // `hits` contains the number of targets that the player has hit, for each level of targets. If a number is 0, the
    // string `none` is shown instead.
    void Show(const std::vector<int32_t>& hits, const std::string& none = "0");

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("count", self.counts);
        visit("level", self.levels);
    }

private:
    std::vector<Platform::Ref<Platform::Text>> counts, levels;
};
