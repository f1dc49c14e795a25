#pragma once

#include <string>
#include <vector>

namespace Platform {
class Engine;
}

namespace Gallery {

// Shows the templates of views on top of each other. The game's code that fills the views with data doesn't run.
// `behind` names a picture file to show behind them, or is empty.
void ShowViews(Platform::Engine& engine, const std::vector<std::string>& names, const std::string& behind);

}  // namespace Gallery
