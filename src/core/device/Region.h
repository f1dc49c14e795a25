#pragma once

#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// The player's country, language and time zone, according to the device. They are read again whenever the game is
// paused or resumed, because the player may have changed them.
class Region : public AutoCreateManager<Region> {
public:
    const std::string& Id() const { return id; }          // "GB"
    const std::string& Locale() const { return locale; }  // "en"
    const std::string& TimeZone() const { return timeZone; }

    // Sets a desktop's locale, such as "de_AT.UTF-8". Its language and country take precedence over the device profile.
    // The locale "C" has no effect.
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
