#pragma once

#include <string>
#include <vector>

namespace Platform {
class Engine;
}

namespace Gallery {

// Views as their templates have them, one over the other, and a picture of a scene behind them, if there is one. What
// code does with them is missing.
void ShowViews(Platform::Engine& engine, const std::vector<std::string>& names, const std::string& behind);

}  // namespace Gallery
