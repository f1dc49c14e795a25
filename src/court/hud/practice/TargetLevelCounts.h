#pragma once

#include "stage/ui/text/Text.h"

// Shows how often the player has hit targets of each level.
class TargetLevelCounts final : public Platform::UiBehaviour {
public:
    // Levels without a hit show the text `none`.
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
