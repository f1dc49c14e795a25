#include "screens/events/bullseye/UIBullseyePrizesView.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/loop/Engine.h"
#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

namespace {

const char* FrameOf(Metagame::ItemRarity rarity) {
    using enum Metagame::ItemRarity;
    return rarity == Unique ? "CardFrame.unique"
           : rarity == Epic ? "CardFrame.epic"
           : rarity == Rare ? "CardFrame.rare"
                            : "CardFrame.common";
}

}  // namespace

std::vector<BullseyePrize> PrizesOf(Platform::Engine& engine, const Metagame::BullseyeRewards& reward) {
    auto& sprites = Platform::Ui::Of(engine).sprites;
    std::vector<BullseyePrize> prizes;
    const auto copies = [](int32_t count) { return "×" + std::to_string(count); };
    if (reward.HardCurrency > 0) prizes.push_back({sprites.Load("gem"), std::to_string(reward.HardCurrency)});
    for (const auto& [item, count] : reward.FixedItems)
        prizes.push_back({Metagame::ItemAssetsManager::Of(engine).GetItemSprite(item), copies(count), "", item});
    int32_t cards = 0;
    auto best = Metagame::ItemRarity::Common;
    for (const auto& [rarity, count] : reward.Items) {
        cards += count;
        if (count > 0) best = std::max(best, rarity);
    }
    if (cards > 0) prizes.push_back({sprites.Load("cards"), copies(cards), FrameOf(best)});
    if (reward.SoftCurrency > 0) prizes.push_back({sprites.Load("coin"), std::to_string(reward.SoftCurrency)});
    return prizes;
}

void ShowPrizes(const std::vector<BullseyePrize>& prizes, const BullseyePrizePlace& best,
                const Platform::ViewTemplate& other, Platform::SceneObject& others,
                const TapHandlerFactory& tapHandlerOf) {
    best.count.SetText(prizes.empty() ? "" : prizes.front().count);
    for (const auto& old : best.frame.Children()) old->Destroy();
    for (const BullseyePrize& prize : prizes) {
        if (&prize != &prizes.front()) {
            other.Create<UIBullseyeMainMenuPrize>(others).SetUp(prize, tapHandlerOf);
            continue;
        }
        best.picture.SetSprite(prize.picture);
        if (!prize.frame.empty()) Platform::Ui::Of(best.frame.GetEngine()).views.Get(prize.frame).Create(best.frame);
    }
}

void UIBullseyeMainMenuPrize::SetUp(const BullseyePrize& prize, const TapHandlerFactory& tapHandlerOf) {
    picture->SetSprite(prize.picture);
    count->SetText(prize.count);
    auto* button = Object().Get<Platform::Button>();
    if (!button) return;
    auto lead = tapHandlerOf ? tapHandlerOf(prize.itemId) : nullptr;
    button->disabledTint = Platform::Color::White;
    button->SetInteractable(static_cast<bool>(lead));
    if (lead) clicks = button->onClick.Add(std::move(lead));
}

void UIBullseyeMainMenuCell::SetUp(const Metagame::BullseyeRewards& reward, const TapHandlerFactory& tapHandlerOf) {
    hasReceived = reward.HasReceived();
    score->SetText(std::to_string(reward.Score));
    const std::vector<BullseyePrize> won = PrizesOf(GetEngine(), reward);
    picture->Object().Parent()->SetActive(!won.empty());
    ShowPrizes(won, {*picture, *frame, *count}, *other, *prizes, tapHandlerOf);
}

void UIBullseyeMainMenuCell::SetReached(float share) {
    constexpr float Margin = 10.0f, Growth = 0.3f, Seconds = 0.4f;
    // Hide the icon for a received prize if the step isn't tall enough for it.
    const float least = prizes->Children().empty() ? 236.0f : 300.0f;
    receivedIcon->SetActive(hasReceived && GetRect().Size().y > least);
    const float height = (GetRect().Size().y - 2.0f * Margin) * share;
    fill->Object().SetActive(!hasReceived && height > 2.0f * Margin);
    fill->SetSize(Platform::Axis::Vertical, height);
    const bool isThere = share == 1.0f && reached && *reached < 1.0f;
    reached = share;
    if (!isThere) return;
    GetEngine()
        .tweens
        .FromTo(0.0f, 1.0f, Seconds,
                [this](float time) {
                    const float size = 1.0f + Growth * std::sin(time * std::numbers::pi_v<float>);
                    picture->Object().transform.localScale = {size, size, 1.0f};
                })
        .SetObject(*this);
}

void UIBullseyePrizesView::SetUp(const Metagame::BullseyeCache& event, std::optional<int32_t> bestBefore,
                                 const TapHandlerFactory& tapHandlerOf) {
    constexpr double SecondsApart = 0.06;
    constexpr float SecondsToFill = 0.5f;
    for (const auto& old : std::exchange(cells, {})) old->Object().Destroy();
    scores.clear();
    if (event.GameModes().empty()) return;
    for (const Metagame::BullseyeRewards& reward : event.GameModes().front().Rewards) {
        auto& step = cell->Create<UIBullseyeMainMenuCell>(Object());
        step.SetUp(reward, tapHandlerOf);
        cells.push_back(&step);
        scores.push_back(reward.Score);
    }
    const auto now = static_cast<float>(event.CurrentBullseye() ? event.CurrentBullseye()->Highscore : 0);
    best = std::min(now, bestBefore ? static_cast<float>(*bestBefore) : now);
    Place();
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Rise(SecondsApart * static_cast<double>(i));
    if (best == now) return;
    const auto grow = [this](float score) {
        best = score;
        Place();
    };
    GetEngine().tweens.FromTo(best, now, SecondsToFill, grow).SetObject(*this).SetDelay(SecondsToFill);
}

void UIBullseyePrizesView::Place() {
    constexpr float Gap = 17.0f, Lowest = 0.32f;
    const float height = GetRect().Size().y, share = 1.0f / static_cast<float>(cells.size());
    float previous = 0.0f;
    for (size_t i = 0; i < cells.size(); ++i) {
        const float left = share * static_cast<float>(i);
        const float rise = cells.size() > 1 ? static_cast<float>(i) / static_cast<float>(cells.size() - 1) : 1.0f;
        Platform::RectTransform& step = cells[i]->GetRect();
        step.SetAnchors({left, 0.0f}, {left + share, 0.0f});
        step.SetOffsets({Gap * 0.5f, 0.0f}, {-Gap * 0.5f, height * (Lowest + (1.0f - Lowest) * rise)});
        const auto score = static_cast<float>(scores[i]);
        cells[i]->SetReached(std::clamp((best - previous) / std::max(score - previous, 1.0f), 0.0f, 1.0f));
        previous = score;
    }
}

}  // namespace Marrowvale
