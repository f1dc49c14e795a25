#pragma once

namespace Marrowvale {

class UIViewControllerFactory;

// Lets a factory make the screens of all packages.
void AddScreenPackages(UIViewControllerFactory& screens);

}  // namespace Marrowvale
