#pragma once

#include <boost/json/object.hpp>

#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "modules/languages/LocalizationManager.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

// Shows popups that explain why the back-end refuses the player, for example because of maintenance or a ban. A popup
// stays open until the player presses its button.
class StartPopups {
public:
    // All arguments must outlive this object.
    StartPopups(UITennisSceneWireframe& wireframe, UIBasicViewControllerFactory& factory,
                const LocalizationManager& texts)
        : wireframe(wireframe), factory(factory), texts(texts) {}

    // Connects to the back-end again. `reason` is only for the analytics.
    using Retry = std::function<void(const std::string& reason)>;
    // Shows the popup for this error code. Returns false if the code has no popup, or if `payload` contains no valid
    // end date for the maintenance or the ban.
    bool Explain(const std::string& code, const boost::json::object& payload, Analytics::ISessionAnalytics& analytics,
                 Retry retry) const;
    // Shows a popup that says that the player's account is being used on another device.
    void TellOfOtherDevice(Retry retry) const;
    // Shows a popup that says that the back-end doesn't know the player's account. The player can try again or start
    // over with a new account.
    void OfferNewAccount(Retry retry, std::function<void()> startOver) const;

private:
    // Returns the text of a popup. Called every second, because the text can contain the remaining time.
    using Message = std::function<std::string()>;
    void Present(const char* titleKey, Message message, const char* buttonKey, std::function<void()> action,
                 bool isError) const;
    void UpdateRequired(const boost::json::object& payload, Retry retry) const;
    void MaintenanceBreak(const boost::json::object& payload, Retry retry) const;
    void BannedUntil(const boost::json::object& payload, Retry retry) const;

    UITennisSceneWireframe& wireframe;
    UIBasicViewControllerFactory& factory;
    const LocalizationManager& texts;
};

}  // namespace Marrowvale
