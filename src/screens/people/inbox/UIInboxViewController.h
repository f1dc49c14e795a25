#pragma once

#include "metagame/clients/account/SupportClient.h"
#include "modules/mailbox/MailboxManager.h"
#include "modules/monitoring/IGameMonitor.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/people/inbox/UIInboxPopupViewController.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

struct InboxRequest;
class UIMainHubViewController;

// The list row of a mail.
class UIInboxViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> message, createTime;
    Platform::Ref<Platform::Button> open;           // shows the whole mail
    Platform::Ref<Platform::Button> button;         // claims the gift or opens the mail
    Platform::Ref<Platform::SceneObject> received;  // shown once the gift has been claimed
    Platform::Ref<Platform::Picture> picture;       // null in the row that shows all contents of a gift
    Platform::Ref<UIRewardScrollView> rewards;      // null in the rows that show only a picture

    void Setup(const UIViewControllerFactory& screens, const Mail& mail, std::function<void()> onOpen,
               std::function<void()> onTake);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("message", self.message);
        visit("createTime", self.createTime);
        visit("button", self.button);
        visit("open", self.open);
        visit("received", self.received, Platform::MayBeMissing);
        visit("picture", self.picture, Platform::MayBeMissing);
        visit("rewards", self.rewards, Platform::MayBeMissing);
    }

private:
    std::vector<Platform::Subscription> clicks;
};

class UIInboxView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::RowList> scroller;
    Platform::Ref<Platform::SceneObject> empty, disabled;
    Platform::Ref<Platform::Button> close;
    const Platform::ViewTemplate *gift = nullptr, *mail = nullptr;

    FIELDS_AFTER(CanvasView, transitionEnter, scroller, empty, disabled, close, gift, mail)
};

// The popup with the list of the player's mails. If the player has unclaimed gifts, the newest one is at the top, and
// its row shows everything that it contains. All other mails have a short row, and open when the player taps it.
class UIInboxViewController final : public UI::PopupViewController<UIInboxView>, public Platform::IRowListSource {
public:
    UIInboxViewController(UIInboxView& view, UIViewControllerFactory& screens, const InboxRequest& request);

    // Called when the player opens the news at this path, so that the analytics can count it.
    void ShowInboxMessage(const std::string& path) const;

    void Present() override;
    void Dismiss() override;

    int RowCount(const Platform::RowList&) override { return static_cast<int>(inboxList.size()); }
    float RowSize(const Platform::RowList&, int row) override { return IsOpenGift(row) ? 560.0f : 200.0f; }
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

private:
    void Setup();
    bool IsOpenGift(int row) const { return row == 0 && hasOpenGift; }
    void OnOpenClicked(const Mail& mail);
    void ClaimRewards(const std::string& mailId);
    void ShowPurses(bool shown);
    void GiveCurrencyReward(const Metagame::CSReward& reward);
    void Tell(const char* key);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::SupportClient> support;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    std::vector<Mail> inboxList;
    bool hasOpenGift = false;  // whether the first row shows all contents of a gift
    bool isClaiming = false;
    bool showsPurses = false;
    int flights = 0;  // number of rewards that have flown to the wallet
    Platform::Subscription updates;
};

}  // namespace Marrowvale
