#pragma once

#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Where the player is, as his device says. He may change that while the game is in the background.
class Region : public AutoCreateManager<Region> {
public:
    const std::string& Id() const { return id; }          // "GB"
    const std::string& Locale() const { return locale; }  // "en"
    const std::string& TimeZone() const { return timeZone; }

    // What a desktop says of language and country, such as "de_AT.UTF-8", goes before the profile. "C" says nothing.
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
