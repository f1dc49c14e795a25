#include "app/client/GameVisitor.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "backend/storage/Script.h"
#include "platform/data/Files.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/views/ScreenTree.h"

namespace App {

using Marrowvale::HubTab;
using Marrowvale::UIMainHubViewController;
using Marrowvale::UIViewControllerFactory;
using Platform::DataError;

namespace {

constexpr std::pair<const char*, HubTab> Pages[] = {{"Events", HubTab::Events},
                                                    {"LineUp", HubTab::LineUp},
                                                    {"Home", HubTab::Home},
                                                    {"Shop", HubTab::Shop},
                                                    {"Guild", HubTab::Guild}};

// These screens show the court, so they must replace the hub instead of opening on top of it.
constexpr const char* ScreensOnCourt[] = {"NewPlayer", "TimeTrial", "Tutorial"};

// Scrolls a list so that this element moves to the middle. Returns false if that isn't necessary, or if the list can't
// scroll any further.
bool ScrollTo(const Platform::RectTransform& element) {
    auto* area = element.Object().GetInParents<Platform::ScrollArea>();
    if (!area) return false;
    const auto corners = element.WorldCorners();
    const Platform::Vector3 middle = area->Object().transform.ToLocal((corners[0] + corners[2]) * 0.5f);
    const Platform::Rect view = area->GetRect().LocalRect();
    if (view.Contains({middle.x, middle.y})) return false;
    const Platform::Vector2 range = area->Range(), offset = area->Offset();
    area->SetOffset({std::clamp(offset.x + middle.x - view.Center().x, 0.0f, range.x),
                     std::clamp(offset.y + view.Center().y - middle.y, 0.0f, range.y)});
    return (area->Offset() - offset).Magnitude() > 1.0f;
}

}  // namespace

void GameVisitor::Visit(const GameVisit& visit) {
    EnterHub();
    if (!visit.player.empty() || !visit.state.empty()) Change(visit);
    Wait();
    if (!visit.screen.empty()) Open(visit.screen);
    // Popups that the hub has opened automatically would block the touches, so close them first.
    else if (!visit.touches.empty())
        CloseNews();
    for (const std::string& element : visit.touches) Touch(element);
}

UIMainHubViewController& GameVisitor::EnterHub() {
    constexpr double Longest = 600.0;
    UIMainHubViewController* hub = nullptr;
    const auto isThere = [&] {
        Marrowvale::AppInitializer* running = game.Initializer();
        if (running && running->Screens())
            hub = dynamic_cast<UIMainHubViewController*>(running->Wireframe().CurrentViewController());
        return hub != nullptr;
    };
    if (!photographer.PassUntil(isThere, Longest))
        throw DataError("The game did not open its hub, but shows\n" +
                        Marrowvale::UI::DescribeScreens(photographer.engine));
    return *hub;
}

// Changes the player's data in the back-end's database. Then restarts the game, because it only loads this data at the
// login.
void GameVisitor::Change(const GameVisit& visit) {
    const auto backend = photographer.engine.application.dataPath / "backend";
    if (!visit.player.empty()) Backend::RunScript(backend, "UPDATE players SET " + visit.player);
    if (!visit.state.empty()) Backend::RunScript(backend, Platform::ReadFile(visit.state));
    game.RestartGame(false);
    photographer.PassUntil([this] { return !game.Initializer()->Screens(); }, 10.0);
    EnterHub();
}

void GameVisitor::Open(const std::string& screen) {
    auto& hub = EnterHub();
    const UIViewControllerFactory& factory = *game.Initializer()->Screens();
    std::string known;
    for (const auto& [name, tab] : Pages) {
        known += std::string(" ") + name;
        if (screen != name) continue;
        hub.GoTo(tab);
        return Wait();
    }
    std::istringstream text(screen);
    const std::vector<std::string> words{std::istream_iterator<std::string>(text), {}};
    const auto& screens = factory.ByName();
    const auto found = words.empty() ? screens.end() : screens.find(words.front());
    if (found == screens.end()) {
        for (const auto& [name, create] : screens) known += name.empty() ? "" : " " + name;
        throw DataError("There is no screen \"" + screen + "\". The screens are:" + known);
    }
    CloseNews();
    Marrowvale::RequestWords request(hub, {words.begin() + 1, words.end()});
    auto& opened = found->second(request);
    if (std::ranges::find(ScreensOnCourt, found->first) != std::end(ScreensOnCourt)) {
        game.Initializer()->Wireframe().PresentViewController(opened);
    } else {
        hub.PresentViewController(opened);
    }
    Wait();
}

void GameVisitor::CloseNews() {
    constexpr double Longest = 2.0;  // the hub opens its first popup after a moment
    auto& hub = EnterHub();
    photographer.PassUntil([&hub] { return hub.PresentedViewController() != nullptr; }, Longest);
    while (auto* presented = hub.PresentedViewController()) presented->Close();
}

void GameVisitor::Touch(const std::string& element) {
    using Kind = Platform::InputEvent::Kind;
    constexpr int MostSeconds = 60;
    Platform::Engine& engine = photographer.engine;
    const Platform::RectTransform* found = nullptr;
    const auto isSeen = [&] {
        found = Marrowvale::UI::FindOnScreens(engine, element);
        return found && !ScrollTo(*found);
    };
    for (int second = 0; !photographer.PassUntil(isSeen, 1.0); ++second) {
        if (second == MostSeconds)
            throw DataError("There is no element " + element + " in\n" + Marrowvale::UI::DescribeScreens(engine));
        photographer.PassFrame(true);  // automatic popups only open after a frame has been drawn
    }
    const Platform::Vector2 point = Marrowvale::UI::MiddleOf(*found);
    for (const Kind kind : {Kind::PointerDown, Kind::PointerUp}) {
        Platform::Stage::Of(engine)->input.Push({.kind = kind, .position = point});
        for (int i = 0; i < 3; ++i) photographer.PassFrame();
    }
    Wait();
}

// Waits until the screen has opened and loaded its pictures. Draws frames in between, because a popup stays invisible
// until its blurred background has been captured from a frame.
void GameVisitor::Wait() {
    constexpr double Animation = 1.0;
    photographer.PassFrame(true);
    photographer.PassUntil([] { return false; }, Animation);
    const auto& loading = Platform::Stage::Of(photographer.engine)->assets.background;
    photographer.PassUntil([&] { return !loading.IsBusy(); }, 60.0);
    photographer.PassFrame(true);
}

}  // namespace App
