#pragma once

#include <boost/json/object.hpp>

#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "modules/languages/LocalizationManager.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

// Shows popups that explain why the back-end refuses the player: the game's version is too old, the back-end is under
// maintenance, or the player is banned. Each popup has a single button and stays open until the player presses it.
class StartPopups {
public:
    // The arguments must outlive this object.
    StartPopups(UITennisSceneWireframe& wireframe, UIBasicViewControllerFactory& factory,
                const LocalizationManager& texts)
        : wireframe(wireframe), factory(factory), texts(texts) {}

    // Connects to the back-end again. The reason is for the analytics.
    using Retry = std::function<void(const std::string& reason)>;
    // Shows the popup for an error code. Returns false if no popup explains this code.
    bool Explain(const std::string& code, const boost::json::object& payload, Analytics::ISessionAnalytics& analytics,
                 Retry retry) const;
    // Tells the player that their account was signed in on another device.
    void TellOfOtherDevice(Retry retry) const;

private:
    // Returns the popup's text. Called every second, because the text may contain the remaining time.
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
