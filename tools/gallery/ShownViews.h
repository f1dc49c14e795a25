#pragma once

#include <string>
#include <vector>

namespace Platform {
class Engine;
}

namespace Gallery {

// Shows views as they are described by their templates, one on top of the other. The game's code that fills the views
// with data doesn't run. `behind` is the path of a picture to show behind the views, or empty.
void ShowViews(Platform::Engine& engine, const std::vector<std::string>& names, const std::string& behind);

}  // namespace Gallery
