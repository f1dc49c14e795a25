#pragma once

#include <vector>

#include "core/device/Preferences.h"

namespace Metagame {

// The player's best practice results, which are stored on this device. Hits are counted separately for each level of
// targets.
class PlayerHighscoreManager {
public:
    explicit PlayerHighscoreManager(Marrowvale::Preferences& preferences) : preferences(preferences) {}

    static constexpr int32_t GetNeededOnlineHighscore() { return 600; }
    bool CanPlayOnline() const { return GetHighscore() >= GetNeededOnlineHighscore(); }
    int32_t GetHighscore() const;
    bool HasNewHighscore(int32_t score) const { return GetHighscore() < score; }
    void SetHighscore(int32_t score);  // keeps the old score if it's higher

    std::vector<int32_t> GetHighCounts() const;
    // Returns true if any of the counts is a new record.
    bool HasNewHighCount(const std::vector<int32_t>& counts) const;
    // Stores each count that is higher than the stored one.
    void SetHighCounts(const std::vector<int32_t>& counts);

private:
    Marrowvale::Preferences& preferences;
};

}  // namespace Metagame
