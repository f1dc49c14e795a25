#pragma once

namespace Marrowvale {

class UIViewControllerFactory;

void AddHomeScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
