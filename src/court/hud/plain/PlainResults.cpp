#include "court/hud/plain/PlainResults.h"
#include "platform/data/Fields.h"

#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/Framework.h"

namespace Gameplay {

class PlainResultsView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> title, points;
    Platform::Ref<Platform::Button> next;
    Platform::Subscription click;

    FIELDS(title, points, next)
};

PlainResults::~PlainResults() {
    if (shown) shown->DestroyNow();
}

void PlainResults::Show(const std::string& title, int32_t own, int32_t opponent) {
    auto& view = Marrowvale::UI::Framework::Of(engine).CreateView<PlainResultsView>("PlainResultsView");
    shown = &view.Object();
    view.title->SetText(title);
    view.points->SetText(std::to_string(own) + " : " + std::to_string(opponent));
    view.click = view.next->onClick.Add(onNext);
}

}  // namespace Gameplay
