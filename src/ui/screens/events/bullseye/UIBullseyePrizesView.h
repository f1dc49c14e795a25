#pragma once

#include "metagame/caches/events/BullseyeCache.h"
#include "platform/data/Fields.h"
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

    FIELDS(picture, count)
};

// A score and what it earns.
class UIBullseyeMainMenuCell final : public UI::RegularView {
public:
    void SetUp(const Metagame::BullseyeRewards& reward);

    FIELDS(score, prizes, prize, receivedIcon)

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

    FIELDS(cell)

private:
    const Platform::ViewTemplate* cell = nullptr;
};

}  // namespace Marrowvale
