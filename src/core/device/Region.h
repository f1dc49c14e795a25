#pragma once

#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// The player's country, language and time zone, according to the device. They are updated whenever the game is paused
// or resumed, because the player might have changed them.
class Region : public AutoCreateManager<Region> {
public:
    const std::string& Id() const { return id; }          // "GB"
    const std::string& Locale() const { return locale; }  // "en"
    const std::string& TimeZone() const { return timeZone; }

    // Uses the language and country of a desktop's locale, such as "de_AT.UTF-8", instead of those in the device
    // profile. Ignores the locale "C".
    void SetDesktopLocale(std::string name);

    void OnPause(bool) override { UpdateInfo(); }

protected:
    void OnManagerCreated() override { UpdateInfo(); }

private:
    void UpdateInfo();

    std::string id, locale, timeZone;
    std::string desktopLocale;
};

}  // namespace Marrowvale
