#pragma once

namespace Marrowvale {

class UIViewControllerFactory;

// Registers the screens of all packages with the factory.
void AddScreenPackages(UIViewControllerFactory& screens);

}  // namespace Marrowvale
