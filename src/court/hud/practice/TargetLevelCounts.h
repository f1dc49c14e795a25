#pragma once

#include "stage/ui/text/Text.h"

// Shows how many targets of each level the player has hit.
class TargetLevelCounts final : public Platform::UiBehaviour {
public:
    // `hits` has one number for each level. Levels without a hit show the text `none`.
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
