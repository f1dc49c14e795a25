#include "screens/events/tournaments/UITournamentRewardViewController.h"

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

UITournamentRewardViewController::UITournamentRewardViewController(UITournamentRewardView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   IUIWalletViewController& wallet,
                                                                   const Metagame::PlayerTournamentInfo& tournament)
    : ViewControllerImplementation(view), wallet(wallet) {
    const Marrowvale::Localization& texts = screens.services.texts;
    const Metagame::TournamentBracketInfo& bracket = *tournament.LastBracket();
    const Metagame::TournamentPlayerEntry& player = bracket.PlayerEntry();
    view.titleName->SetText(tournament.GetTitleName(bracket.Round.RoundType(), texts));
    view.rank->SetText(
        screens.Say("tournaments_final_place", {Metagame::MetagameUtil::FormatOrdinal(player.Rank, texts), "FFF000"}));
    Subscribe(view.claim->onClick, [this] { Claimed(); });

    const bool isPaid = tournament.League && player.Rank <= tournament.League->MaxRank() && player.TotalMatches > 0;
    view.claimLabel->SetText(screens.Say(isPaid ? "tournaments_claim" : "end_match_continue"));
    if (!isPaid) return;
    const Metagame::TournamentRewardInfo reward = tournament.League->GetReward(player.Rank);
    auto& sprites = Platform::Ui::Of(GetEngine()).sprites;
    AddPrize(sprites.Load("gem"), reward.HardCurrency);
    AddPrize(sprites.Load("coin"), reward.SoftCurrency);
    AddPrize(sprites.Load("cards"), reward.TotalItems());
    for (const auto& [id, count] : reward.FixedItems)
        AddPrize(Metagame::ItemAssetsManager::Of(GetEngine()).GetItemSprite(id), count);
}

void UITournamentRewardViewController::Present() {
    wallet.AddStaticOnView(GetView());
    TView().transitionEnter->Play();
}

void UITournamentRewardViewController::AddPrize(std::shared_ptr<const Platform::Sprite> picture, int32_t count) {
    if (count <= 0) return;
    auto& shown = TView().prize->Create<UITournamentRewardPrize>(*TView().prizes);
    shown.image->SetSprite(std::move(picture));
    shown.amount->SetText(Metagame::MetagameUtil::FormatBigNumber(count));
}

}  // namespace Marrowvale
