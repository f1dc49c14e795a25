#pragma once

#include <string>
#include <vector>

namespace Platform {
class Engine;
}

namespace Gallery {

// Shows the templates of views on top of each other, without the code that fills them at run time. If behind isn't
// empty, this picture file is shown behind them.
void ShowViews(Platform::Engine& engine, const std::vector<std::string>& names, const std::string& behind);

}  // namespace Gallery
