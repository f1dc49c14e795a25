#pragma once

#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {
class Preferences;
}

namespace Metagame {

// Decides when to ask players to rate the game: after their second win, and again after their tenth win unless they
// have already given five stars. If the player can't be asked then, the game asks after a later win: when the number of
// wins is a multiple of two, or of ten for the second request. Stores on the device that the player was asked.
class RatingManager {
public:
    // The services must outlive this object.
    explicit RatingManager(const Marrowvale::ScreenServices& services);

    bool ShouldPresentRating() const;
    // Records that the player has been asked for a rating.
    void PresentedRating();
    // Opens the game's page in the app store instead of the game's own rating popup.
    void ShowNativeRatingPopup();

    void Rate();  // called when the player gives five stars; opens the game's page in the app store
    void SaveFeedback(const std::string& content);

private:
    void GoToRealRating() const;
    void Mark(const char* key);

    const Marrowvale::ScreenServices& services;
    Marrowvale::Preferences& preferences;
};

}  // namespace Metagame
