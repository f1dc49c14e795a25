#include "screens/people/inbox/UIInboxPopupEvent.h"

#include "core/time/AppDateTime.h"
#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "modules/languages/LocalizationManager.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/people/inbox/UIInboxPopupViewController.h"

namespace Marrowvale {

using Metagame::LifetimeEvents;

const Utils::InboxPopupConfiguration& UIInboxPopupEvent::Configuration() const {
    return screens.services.match.configuration.RemoteConfiguration().InboxPopup();
}

bool UIInboxPopupEvent::ShouldShowMessage(bool checkForce) const {
    const auto& popup = Configuration();
    const auto& tours = screens.services.configs.TourConfig;
    return popup.HasMessage() && popup.ForceShow == checkForce &&
           popup.IsOpenAt(AppDateTime::UtcNow(screens.services.engine)) &&
           screens.services.caches.PlayerCache.HighestUnlockedTour(tours).TourNumber >=
               tours.GetTourById(popup.MinTourId).TourNumber &&
           !HasSeenMessage();
}

// The id of a daily announcement contains the date, which has the same format in every language. Otherwise, players
// would see the announcement again after changing their language.
std::string UIInboxPopupEvent::BuildEventId() const {
    std::string id = "inboxPopupDisplayed_" + Configuration().MessageId;
    if (Configuration().ShowType != "Daily") return id;
    const std::chrono::year_month_day today(
        std::chrono::floor<std::chrono::days>(AppDateTime::UtcNow(screens.services.engine)));
    const std::string year = std::to_string(static_cast<int>(today.year()));
    const std::string month = std::to_string(static_cast<unsigned>(today.month()));
    return id + year + "_" + month + month + "/" + std::to_string(static_cast<unsigned>(today.day())) + "/" + year +
           " 12:00:00 AM";
}

bool UIInboxPopupEvent::HasSeenMessage() const {
    return Configuration().ShowType != "EveryTime" &&
           LifetimeEvents(Preferences::Of(screens.services.engine), *screens.services.caches.Account)
               .HasSeen(BuildEventId());
}

void UIInboxPopupEvent::MarkSeen() const {
    if (Configuration().ShowType == "EveryTime") return;
    LifetimeEvents(Preferences::Of(screens.services.engine), *screens.services.caches.Account).MarkSeen(BuildEventId());
}

// Returns the text in the player's language, or in English if there is no translation. The remote configuration may
// list a custom text under "en" instead of "en-US".
std::string UIInboxPopupEvent::Message() const {
    const auto& popup = Configuration();
    if (!popup.UseCustomMessage || popup.CustomMessage.empty()) return screens.Say(popup.MessageKey);
    const std::string language = LocalizationManager::Instance(screens.services.engine)->SelectedLanguageId();
    const std::string known[] = {language, language.substr(0, language.find('-')), "en-US", "en"};
    for (const std::string& wanted : known) {
        const auto own = popup.CustomMessage.find(wanted);
        if (own != popup.CustomMessage.end()) return own->second;
    }
    return popup.CustomMessage.begin()->second;
}

void UIInboxPopupEvent::Present(UIMainHubViewController& hub) const {
    const auto& popup = Configuration();
    const auto goOn = Platform::WhileAlive(&hub, [&hub, leadsToMails = popup.TriggerNews, link = popup.LinkUrl] {
        if (leadsToMails) hub.Presenter().PresentInboxTab();
        if (!link.empty()) UI::Framework::Of(hub.GetEngine()).OpenAddress(link);
    });
    hub.PresentViewController(
        UI::Framework::Of(hub.GetEngine())
            .Create<UIInboxPopupViewController>(
                "InboxPopupView", InboxMessage{.title = screens.Say(popup.TitleKey),
                                               .message = Message(),
                                               .button = screens.Say(popup.ButtonKey),
                                               .onContinue = goOn,
                                               .onClose = popup.JumpByClose ? goOn : std::function<void()>()}));
    MarkSeen();
}

void AddInboxPopupSteps(UIViewControllerFactory& screens) {
    const auto add = [&](UIMainHubTrigger trigger, bool isForced) {
        screens.services.hubRequests.AddStep(
            trigger, {[&screens, isForced] { return UIInboxPopupEvent(screens).ShouldShowMessage(isForced); },
                      [&screens](UIMainHubViewController& hub) { UIInboxPopupEvent(screens).Present(hub); }});
    };
    add(UIMainHubTrigger::InboxPopup, false);
    add(UIMainHubTrigger::InboxPopupForce, true);
}

}  // namespace Marrowvale
