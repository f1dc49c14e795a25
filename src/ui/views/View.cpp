/*
 * Defines View's special members where ViewController is complete, so its unique_ptr can delete
 * the controller.
 */
#include "ui/views/View.h"

#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

View::View() = default;
View::~View() = default;

void View::SetController(std::unique_ptr<ViewController> newController) { controller = std::move(newController); }

}  // namespace Marrowvale::UI
