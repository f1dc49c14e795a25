#pragma once

#include "model/events/RankRewards.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// An icon with an amount. If the amount is 0, the item is invisible but keeps its space.
class UITournamentPrizeCellItem final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> amount;

    void SetAmount(int32_t count);

    FIELDS(icon, amount)
};

// A row with the prizes for one place in the ranking.
class UITournamentPrizeViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> medal;
    Platform::Ref<Platform::Text> place;
    Platform::Ref<UITournamentPrizeCellItem> gems, coins;
    Platform::Ref<Platform::SceneObject> fixedItems;
    const Platform::ViewTemplate* fixedItem = nullptr;

    void Setup(const Metagame::TournamentRewardInfo& reward);
    void OnClicked(std::function<void()> callback);

    FIELDS(medal, place, gems, coins, fixedItems, fixedItem)

private:
    Platform::Subscription clicks;
};

// Lists the prizes for each place in a league.
class UITournamentPrizeScrollView final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate* row = nullptr;
    float foot = 40.0f;  // space below the last row
    std::function<void(const Metagame::TournamentRewardInfo&)> cellClicked;

    void SetRewards(std::vector<Metagame::TournamentRewardInfo> newRewards);

    int RowCount(const Platform::RowList&) override { return static_cast<int>(rewards.size()); }
    float RowSize(const Platform::RowList&, int) override { return 136.0f; }
    Platform::SceneObject& RowView(Platform::RowList& list, int index) override;

    void OnCreated() override;

    FIELDS(row, foot)

private:
    std::vector<Metagame::TournamentRewardInfo> rewards;
};

}  // namespace Marrowvale
