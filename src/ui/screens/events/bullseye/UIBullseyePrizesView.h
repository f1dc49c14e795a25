#pragma once

#include "metagame/caches/events/BullseyeCache.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/templates/ViewTemplate.h"
#include "platform/stage/ui/text/Text.h"
#include "ui/framework/views/RegularView.h"

namespace Marrowvale {

// So many of something.
class UIBullseyeMainMenuPrize final : public UI::RegularView {
public:
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> count;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("picture", self.picture);
        visit("count", self.count);
    }
};

// A score and what it earns.
class UIBullseyeMainMenuCell final : public UI::RegularView {
public:
    void SetUp(const Metagame::BullseyeRewards& reward);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("score", self.score);
        visit("prizes", self.prizes);
        visit("prize", self.prize);
        visit("receivedIcon", self.receivedIcon);
    }

private:
    void AddPrize(std::shared_ptr<const Platform::Sprite> picture, int32_t count);

    Platform::Ref<Platform::Text> score;
    Platform::Ref<Platform::SceneObject> prizes, receivedIcon;
    const Platform::ViewTemplate* prize = nullptr;
};

// What there is to win in the target event.
class UIBullseyePrizesView final : public UI::RegularView {
public:
    void SetUp(const Metagame::BullseyeCache& event);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("cell", self.cell);
    }

private:
    const Platform::ViewTemplate* cell = nullptr;
};

}  // namespace Marrowvale
