#pragma once

#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {
class Preferences;
}

namespace Metagame {

// Decides when to ask players to rate the game: after their second win, and once more after their tenth win unless they
// have given five stars. If either moment is missed, asks when the number of wins is next a multiple of two or ten.
// Stores on the device that the player was asked.
class RatingManager {
public:
    // The services must outlive this object.
    explicit RatingManager(const Marrowvale::ScreenServices& services);

    bool ShouldPresentRating() const;
    // Records that the player has been asked for a rating.
    void PresentedRating();
    // Sends the player to the game's page in the store, without showing the game's own rating popup.
    void ShowNativeRatingPopup();

    void Rate();  // called when the player gives five stars; opens the game's page in the store
    void SaveFeedback(const std::string& content);

private:
    void GoToRealRating() const;
    void Mark(const char* key);

    const Marrowvale::ScreenServices& services;
    Marrowvale::Preferences& preferences;
};

}  // namespace Metagame
