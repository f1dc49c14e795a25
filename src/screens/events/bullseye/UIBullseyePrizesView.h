#pragma once

#include <optional>

#include "metagame/caches/events/BullseyeCache.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// So many of something.
struct BullseyePrize {
    std::shared_ptr<const Platform::Sprite> picture;
    std::string count;
    std::string frame = {};  // of cards, by the best of them
    std::string itemId = {};
};
// What a touch on a prize leads to, by its item; nothing for most.
using WayToPrize = std::function<std::function<void()>(const std::string& itemId)>;
// What a score earns, the best first.
std::vector<BullseyePrize> PrizesOf(Platform::Engine& engine, const Metagame::BullseyeRewards& reward);
// Where the best prize is seen; the frame's place is behind the picture.
struct BullseyePrizePlace {
    Platform::Picture& picture;
    Platform::SceneObject& frame;
    Platform::Text& count;
};
// The others are made from a UIBullseyeMainMenuPrize.
void ShowPrizes(const std::vector<BullseyePrize>& prizes, const BullseyePrizePlace& best,
                const Platform::ViewTemplate& other, Platform::SceneObject& others, const WayToPrize& wayTo = {});

class UIBullseyeMainMenuPrize final : public UI::RegularView {
public:
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> count;

    void SetUp(const BullseyePrize& prize, const WayToPrize& wayTo = {});

    FIELDS(picture, count)

private:
    Platform::Subscription clicks;
};

// A score and what it earns: a step, which fills as the player comes closer.
class UIBullseyeMainMenuCell final : public Platform::UiBehaviour {
public:
    void SetUp(const Metagame::BullseyeRewards& reward, const WayToPrize& wayTo);
    // How near he has come, from 0 to 1. When he gets there, its prize hops.
    void SetReached(float share);
    void Rise(double delay) { transitionEnter->Play(delay); }

    FIELDS(transitionEnter, fill, frame, picture, count, score, prizes, other, receivedIcon)

private:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::RectTransform> fill;
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> count, score;
    Platform::Ref<Platform::SceneObject> frame, prizes, receivedIcon;
    const Platform::ViewTemplate* other = nullptr;
    bool hasReceived = false;
    std::optional<float> reached;
};

// What there is to win in the target event: a step for each score, the highest on the right.
class UIBullseyePrizesView final : public Platform::UiBehaviour {
public:
    // Since he has looked last, the player may have done better.
    void SetUp(const Metagame::BullseyeCache& event, std::optional<int32_t> bestBefore = {},
               const WayToPrize& wayTo = {});

    void OnResized() override { Place(); }

    FIELDS(cell)

private:
    void Place();

    const Platform::ViewTemplate* cell = nullptr;
    std::vector<Platform::Ref<UIBullseyeMainMenuCell>> cells;
    std::vector<int32_t> scores;
    float best = 0.0f;  // as far as the steps are filled
};

}  // namespace Marrowvale
