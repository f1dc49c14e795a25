#include "app/client/StartPopups.h"

#include "core/config/BuildSettings.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"

namespace Marrowvale {

using boost::json::object;
namespace Codes = Server::PitayaCodes;
namespace MetagameUtil = Metagame::MetagameUtil;

namespace {

// Returns a function that returns the seconds left until a date, measured by the back-end's clock. `refusal` contains
// the date under the key `dateKey`, and the back-end's current time.
std::function<int64_t()> SecondsUntil(const object& refusal, const char* dateKey) {
    const int64_t end = MetagameUtil::SecondsSinceStringDateWithMillis(Utils::Get<std::string>(refusal, dateKey));
    const Utils::SafeClockUtil clock(Utils::Get<int64_t>(refusal, "time"));
    return [end, clock] { return std::max<int64_t>(end - clock.Now(), 0); };
}

Platform::Task<> Refresh(UIGenericPopupViewController& popup, std::function<std::string()> message) {
    while (true) {
        co_await popup.GetEngine().UnscaledSeconds(1.0);
        popup.UpdateText(message());
    }
}

}  // namespace

bool StartPopups::Explain(const std::string& code, const object& payload, Analytics::ISessionAnalytics& analytics,
                          Retry retry) const try {
    if (code == Codes::UpgradeRequired) {
        UpdateRequired(payload, std::move(retry));
        analytics.AskedToUpdate();
        return true;
    }
    if (code == Codes::Maintenance)
        MaintenanceBreak(payload, std::move(retry));
    else if (code == Codes::Forbidden)
        BannedUntil(payload, std::move(retry));
    else
        return false;
    analytics.MaintenanceBreak();
    return true;
} catch (const Platform::DataError& error) {
    Logger::LogError(error, "The back-end refused the player, but sent no valid end date");
    return false;
}

void StartPopups::Present(const char* titleKey, Message message, const char* buttonKey, std::function<void()> action,
                          bool isError) const {
    auto& popup = factory.CreateGenericPopupViewController();
    popup.SetupSingleButton({texts.GetLocalizedString(titleKey), message(), isError},
                            {texts.GetLocalizedString(buttonKey),
                             [&popup, action = std::move(action)] {
                                 popup.Close();
                                 action();
                             },
                             GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Confirm},
                            {});
    popup.TView().close->Object().SetActive(false);
    popup.TView().StartRoutine(Refresh(popup, std::move(message)));
    // Show the popup on top of the current screen, because the game can't continue until the player answers.
    wireframe.CurrentViewController()->AttachViewController(popup);
}

void StartPopups::TellOfOtherDevice(Retry retry) const {
    Present(
        "other_device_title", [this] { return texts.GetLocalizedString("other_device_description"); },
        "other_device_button", [retry = std::move(retry)] { retry("kicked"); }, false);
}

void StartPopups::OfferNewAccount(Retry retry, std::function<void()> startOver) const {
    auto& popup = factory.CreateGenericPopupViewController();
    const auto button = [&](const char* textKey, std::function<void()> action, GenericPopupButtonStyle style) {
        const auto press = [&popup, action = std::move(action)] {
            popup.Close();
            action();
        };
        return GenericPopupButton{texts.GetLocalizedString(textKey), press, style, Audio::ButtonAudioType::Confirm};
    };
    const auto tryAgain = [retry = std::move(retry)] { retry("unknown_account"); };
    popup.SetupTwoButtons(
        {texts.GetLocalizedString("unknown_account_title"), texts.GetLocalizedString("unknown_account_description")},
        button("build_popup_try_again_button", tryAgain, GenericPopupButtonStyle::Blue),
        button("unknown_account_button", std::move(startOver), GenericPopupButtonStyle::None), {});
    popup.TView().close->Object().SetActive(false);
    wireframe.CurrentViewController()->AttachViewController(popup);
}

void StartPopups::UpdateRequired(const object& payload, Retry retry) const {
    std::string url = Utils::GetWithDefault(payload, "url", "");
    if (url.empty()) url = BuildSettings::Current().appUrl;
    Present(
        "build_popup_update_title", [this] { return texts.GetLocalizedString("build_popup_update_description"); },
        "build_popup_update_button",
        [this, url, retry = std::move(retry)] {
            UI::Framework::Of(factory.GetEngine()).OpenAddress(url);
            retry("update");
        },
        false);
}

void StartPopups::MaintenanceBreak(const object& payload, Retry retry) const {
    const auto message = [this, left = SecondsUntil(payload, "maintenanceUntilDate")] {
        return texts.GetLocalizedString(
            "build_popup_maintenance_description",
            {MetagameUtil::PrettyStringFromSecondsFull(std::chrono::seconds(left()), texts)});
    };
    Present("build_popup_maintenance_title", message, "build_popup_try_again_button",
            std::bind(std::move(retry), "dismiss_and_retry"), true);
}

void StartPopups::BannedUntil(const object& payload, Retry retry) const {
    const auto message = [this, left = SecondsUntil(payload, "bannedUntilDate")] {
        constexpr int64_t ForGood = 10 * MetagameUtil::SecondsInAYear;
        if (left() > ForGood) return texts.GetLocalizedString("build_popup_banned_description_forever");
        return texts.GetLocalizedString("build_popup_banned_description", {MetagameUtil::PrettyStringFromSecondsFull(
                                                                              std::chrono::seconds(left()), texts)});
    };
    Present("build_popup_banned_title", message, "build_popup_try_again_button",
            std::bind(std::move(retry), "try_again"), false);
}

}  // namespace Marrowvale
