#include "screens/account/UIAccountSyncPopupViewController.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/shop/ShopTexts.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

// Splits the message at its line break, because the popup has a separate text element for each line. The first line
// describes the other account, and the second line asks whether to switch to that account.
UIAccountSyncPopupViewController::UIAccountSyncPopupViewController(UIAccountSyncPopupView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const AccountSyncRequest& request)
    : PopupViewController(view), cancel(request.cancel) {
    const std::string trophies = GroupedNumber(request.accountTrophies);
    const bool hasName = !request.accountName.empty() && !request.accountName.starts_with("guest");
    const std::string message =
        hasName ? screens.Say("popup_sync_account_message", {Platform::RichText::Escape(request.accountName), trophies})
                : screens.Say("popup_sync_account_message_nameless", {trophies});
    view.title->SetText(screens.Say("popup_sync_account_title", {request.providerName}));
    view.mainMessage->SetText(message.substr(0, message.find('\n')));
    view.subMessage->SetText(message.substr(message.rfind('\n') + 1));
    Subscribe(view.confirm->onClick, [this, confirm = request.confirm] { Leave(confirm); });
    Subscribe(view.cancel->onClick, [this] { Back(); });
    Subscribe(view.close->onClick, [this] { Back(); });
}

}  // namespace Marrowvale
