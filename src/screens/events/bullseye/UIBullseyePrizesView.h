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

// The picture and amount of one prize.
struct BullseyePrize {
    std::shared_ptr<const Platform::Sprite> picture;
    std::string count;
    std::string frame = {};  // for random cards, the card frame of the best rarity; otherwise empty
    std::string itemId = {};
};
// Returns the callback for taps on a prize with this item id. Returns null if a tap does nothing, as for most items.
using TapHandlerFactory = std::function<std::function<void()>(const std::string& itemId)>;
// Returns all prizes for a score, the best first.
std::vector<BullseyePrize> PrizesOf(Platform::Engine& engine, const Metagame::BullseyeRewards& reward);
// The elements that show the best prize. The frame is drawn behind the picture.
struct BullseyePrizePlace {
    Platform::Picture& picture;
    Platform::SceneObject& frame;
    Platform::Text& count;
};
// Shows the first prize in the elements of `best`. Creates a UIBullseyeMainMenuPrize in `others` for each of the other
// prizes.
void ShowPrizes(const std::vector<BullseyePrize>& prizes, const BullseyePrizePlace& best,
                const Platform::ViewTemplate& other, Platform::SceneObject& others,
                const TapHandlerFactory& tapHandlerOf = {});

class UIBullseyeMainMenuPrize final : public UI::RegularView {
public:
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> count;

    void SetUp(const BullseyePrize& prize, const TapHandlerFactory& tapHandlerOf = {});

    FIELDS(picture, count)

private:
    Platform::Subscription clicks;
};

// A step in the staircase of UIBullseyePrizesView, with a score and its prizes. The step fills up as the player's high
// score approaches this score.
class UIBullseyeMainMenuCell final : public Platform::UiBehaviour {
public:
    void SetUp(const Metagame::BullseyeRewards& reward, const TapHandlerFactory& tapHandlerOf);
    // Fills the step up to `share`, from 0 to 1. When the step becomes full, the picture of its prize grows for a
    // moment.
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

// Shows the prizes of the Bullseye event as a staircase, with one step for each score. The highest step is on the
// right.
class UIBullseyePrizesView final : public Platform::UiBehaviour {
public:
    // `bestBefore` is an earlier high score of the player. If the high score has risen since then, an animation fills
    // the steps from there up to the new high score.
    void SetUp(const Metagame::BullseyeCache& event, std::optional<int32_t> bestBefore = {},
               const TapHandlerFactory& tapHandlerOf = {});

    void OnResized() override { Place(); }

    FIELDS(cell)

private:
    void Place();

    const Platform::ViewTemplate* cell = nullptr;
    std::vector<Platform::Ref<UIBullseyeMainMenuCell>> cells;
    std::vector<int32_t> scores;
    float best = 0.0f;  // the score up to which the steps are filled
};

}  // namespace Marrowvale
