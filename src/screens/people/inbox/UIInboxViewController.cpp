#include "screens/people/inbox/UIInboxViewController.h"

#include "core/tasks/MainThreadDispatcher.h"
#include "match/building/MatchServices.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "modules/monitoring/MonitorManager.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/services/TimeAgo.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;
using Platform::RichText::Escape;

namespace {

bool HasGift(const Mail& mail) { return !mail.claimed && !mail.resources.empty(); }

const char* ButtonKey(const Mail& mail) {
    if (mail.resources.empty()) return "button_got_it";
    return mail.claimed ? "received" : "collect_reward";
}

}  // namespace

void UIInboxViewCell::Setup(const UIViewControllerFactory& screens, const Mail& mail, std::function<void()> onOpen,
                            std::function<void()> onTake) {
    message->SetText(Escape(mail.message));
    createTime->SetText(TimeAgo(screens, Metagame::MetagameUtil::ParseStringDateWithMillis(mail.createdAt)));
    if (rewards) rewards->UpdateCells(mail);
    clicks.clear();
    clicks.push_back(open->onClick.Add(std::move(onOpen)));
    clicks.push_back(button->onClick.Add(std::move(onTake)));
    if (!received) return;
    const bool isGift = !mail.resources.empty();
    button->Object().SetActive(HasGift(mail));
    received->SetActive(isGift && mail.claimed);
    picture->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(isGift ? "gift" : "notice"));
    UI::Framework::Of(GetEngine()).Views().Repaint(Object(), HasGift(mail) || mail.isNew ? "Letter" : "Letter.read");
}

UIInboxViewController::UIInboxViewController(UIInboxView& view, UIViewControllerFactory& screens,
                                             const InboxRequest& request)
    : PopupViewController(view),
      screens(screens),
      hub(request.hub),
      support(screens.services.clients.CreateMetagameSupportClient()),
      routines(view),
      monitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)) {
    view.scroller->SetSource(*this);
    Subscribe(view.close->onClick, [this] { Leave(); });
}

void UIInboxViewController::ShowInboxMessage(const std::string& path) const {
    screens.services.analytics.ClickedNews(path);
}

void UIInboxViewController::Present() {
    PopupViewController::Present();
    monitor->Start("inbox");
    hub.Camera().SetCameraActive(false);
    Setup();
    screens.services.mailbox.ReadInbox();
    updates = screens.services.mailbox.UpdatedMetadata.Add([this] { Setup(); });
}

void UIInboxViewController::Dismiss() {
    updates.End();
    ShowPurses(false);
    hub.Camera().SetCameraActive(true);
    monitor->Complete();
}

void UIInboxViewController::Setup() {
    inboxList = screens.services.mailbox.InboxMails();
    const auto gift = std::ranges::find_if(inboxList, HasGift);
    hasOpenGift = gift != inboxList.end();
    if (hasOpenGift) std::rotate(inboxList.begin(), gift, gift + 1);
    const bool isEnabled = screens.services.match.configuration.RemoteConfiguration().EnableInboxClaims;
    TView().disabled->SetActive(!isEnabled);
    TView().scroller->Object().SetActive(isEnabled);
    TView().empty->SetActive(isEnabled && inboxList.empty());
    TView().scroller->ReloadInPlace();
}

Platform::SceneObject& UIInboxViewController::RowView(Platform::RowList& list, int row) {
    const Mail& mail = inboxList.at(static_cast<size_t>(row));
    Platform::SceneObject& view = list.Take(IsOpenGift(row) ? *TView().gift : *TView().mail);
    const std::function<void()> open = [this, mail] { OnOpenClicked(mail); };
    const std::function<void()> take = [this, id = mail.id] { ClaimRewards(id); };
    auto& cell = *view.Get<UIInboxViewCell>();
    cell.Setup(screens, mail, open, IsOpenGift(row) ? take : open);
    cell.button->SetInteractable(!isClaiming);
    return view;
}

void UIInboxViewController::OnOpenClicked(const Mail& mail) {
    const auto take = WhileAlive(this, [this, mail] {
        if (HasGift(mail)) ClaimRewards(mail.id);
    });
    PresentViewController(
        UI::Framework::Of(GetEngine())
            .Create<UIInboxPopupViewController>("InboxPopupView", InboxMessage{.title = screens.Say("news"),
                                                                               .message = Escape(mail.message),
                                                                               .button = screens.Say(ButtonKey(mail)),
                                                                               .mail = &mail,
                                                                               .onContinue = take}));
}

void UIInboxViewController::ClaimRewards(const std::string& mailId) {
    if (std::exchange(isClaiming, true)) return;
    TView().scroller->RefreshVisible();
    screens.services.analytics.ClickedClaim(mailId);
    const auto take = [this](const Metagame::CSReward& reward) {
        GiveCurrencyReward(reward);
        Tell("claim_reward_claimed");
    };
    // Mark the gift as claimed even if the player has already left this screen.
    const auto mark = [&mailbox = screens.services.mailbox, mailId,
                       tell = WhileAlive(this, take)](const Metagame::CSReward& reward) {
        mailbox.MarkClaimed(mailId);
        tell(reward);
    };
    support->ClaimRewards(mailId, mark, WhileAlive(this, [this] { Tell("claim_reward_failed"); }),
                          WhileAlive(this, [this] { Tell("claim_reward_already_claimed"); }));
}

void UIInboxViewController::ShowPurses(bool shown) {
    if (std::exchange(showsPurses, shown) == shown) return;
    shown ? hub.Wallet().AddStaticOnView(GetView()) : hub.Wallet().RemoveFromView(GetView());
}

// Lets the claimed gems and coins fly into the wallet. The wallet disappears one second after the last of them has
// arrived.
void UIInboxViewController::GiveCurrencyReward(const Metagame::CSReward& reward) {
    const int32_t gems = reward.hardCurrencyDelta, coins = reward.softCurrencyDelta;
    if (gems == 0 && coins == 0) return;
    ShowPurses(true);
    const auto end = WhileAlive(this, [this, flight = ++flights] {
        if (flight == flights) ShowPurses(false);
    });
    const auto land = [&engine = GetEngine(), end] { MainThreadDispatcher::DispatchAfter(engine, 1.0f, end); };
    const Platform::Vector3 middle = GetView().Object().transform.Position();
    const Platform::Vector2 origin{middle.x, middle.y};
    hub.Wallet().RunGemsAnimation(gems, origin, coins == 0 ? land : std::function<void()>());
    hub.Wallet().RunCoinsAnimation(coins, origin, land);
}

void UIInboxViewController::Tell(const char* key) {
    isClaiming = false;
    TView().scroller->RefreshVisible();
    screens.services.wireframe.ShowMessage(screens.Say(key), WhileAlive(this, [this] {
                                               // Request the mails again, because another device might have claimed the
                                               // gift.
                                               screens.services.mailbox.RequestMetadata();
                                           }));
}

}  // namespace Marrowvale
