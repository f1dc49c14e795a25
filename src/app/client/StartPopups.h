#pragma once

#include <boost/json/object.hpp>

#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "modules/languages/LocalizationManager.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

// Tells why the back-end does not let somebody in: his version is too old, it is being mended, or he is banned. Each
// popup has one way on, and stays until it is taken.
class StartPopups {
public:
    // What it is given must outlive it.
    StartPopups(UITennisSceneWireframe& wireframe, UIBasicViewControllerFactory& factory,
                const LocalizationManager& texts)
        : wireframe(wireframe), factory(factory), texts(texts) {}

    // Hears what has made the player try again, for the analytics.
    using Retry = std::function<void(const std::string& reason)>;
    // False when a refusal has another reason.
    bool Explain(const std::string& code, const boost::json::object& payload, Analytics::ISessionAnalytics& analytics,
                 Retry retry) const;
    // His account was signed in on another device.
    void TellOfOtherDevice(Retry retry) const;
    // The back-end doesn't know the player's account. This popup has two buttons.
    void OfferNewAccount(Retry retry, std::function<void()> startOver) const;

private:
    // The message is told anew every second.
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
