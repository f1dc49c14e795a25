#include <sys/socket.h>

#include <cmath>
#include <map>
#include <mutex>
#include <random>
#include <set>
#include <sstream>

#include "backend/storage/Script.h"
#include "core/logging/EngineConsole.h"
#include "platform/data/Files.h"
#include "platform/data/LocalFolder.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/widgets/Selectable.h"
#include "tests/app/GameWindow.h"
#include "tests/core/logging/LogListener.h"

namespace App {
namespace {

using Platform::InputEvent;
using Platform::Vector2;

// Describes a kind of player. `player` and `state` prepare a suitable account in the back-end's database.
struct Owner {
    const char* who;
    const char* player = "";  // SQL assignments that change the player's row
    const char* state = "";   // name of a script in tools/states/
    bool isNew = false;       // must play the tutorial first
};
constexpr Owner Owners[] = {
    {"somebody new"},
    {"a regular", "softCurrency = 3000, hardCurrency = 90", "company.sql"},
    {"a collector", "hardCurrency = 5000, bullseyeTickets = 9", "collector.sql"},
    {"a member of a club", "guildId = 'foxes', trophies = 600, softCurrency = 5000", "clubs.sql"},
    {"a beginner", "", "", true}};
constexpr std::pair<int, int> Sizes[] = {{540, 1170}, {820, 1180}, {1280, 800}};

// Simulates a player who touches random elements on the screen, preferably those touched least so far, and sometimes
// presses the back key. The account, the window's size and the date depend on the seed. Every sixth seed starts on a
// Sunday just before midnight.
class CuriousFinger : public GameWindow {
public:
    explicit CuriousFinger(unsigned seed)
        : seed(static_cast<int32_t>(seed)), owner(Owners[seed % std::size(Owners)]), random(seed) {
        engine.random.seed(seed);
        std::tie(stage.width, stage.height) = Sizes[seed % std::size(Sizes)];
        secondsOfFrame = 1.0 / 20.0;  // as slow as on a weak device
        isAwaited = [](auto) { return true; };
    }

    void Play(int touches) {
        Enter();
        if (testing::Test::HasFailure()) return;
        for (int i = 0, home = 0, lineBroke = -TouchesUntilAllIsBack; i < touches && !testing::Test::HasFailure();
             ++i) {
            Wait();
            const bool wantsHome = i - home > MostTouchesAwayFromHome / 2 && i % 3 != 0;
            if (i % 25 == 24 || wantsHome) {
                PressBack();
            } else if (i % 30 == 10 && IsAtHome()) {
                TurnPage();
            } else if (i % 200 == 180) {
                LookAway();
            } else if (i % 400 == 390) {
                BreakLines();
                lineBroke = i;
            } else {
                TouchSomething();
            }
            if (IsAtHome()) home = i;
            ExpectNothingBelow();
            if (i - home > MostTouchesAwayFromHome) ADD_FAILURE() << "the finger hasn't found a way back to the hub";
            const std::scoped_lock lock(hearing);
            const bool isWithoutLine = i - lineBroke < TouchesUntilAllIsBack;
            if (!errors.empty() && !isWithoutLine) ADD_FAILURE() << errors;
            errors.clear();
        }
        if (testing::Test::HasFailure())
            ADD_FAILURE() << "seed " << seed << ", " << owner.who << ", touched" << way << "\nin\n" << See();
    }
    // Returns the names of all views that have been on the screen so far.
    const std::set<std::string>& SeenScreens() const { return seen; }

private:
    static constexpr int MostTouchesAwayFromHome = 500, TouchesUntilAllIsBack = 25;

    void Enter() {
        using namespace std::chrono;
        const auto sunday = sys_days(2027y / 6 / 6);
        const bool isLate = seed % 6 == 0;
        const auto date = isLate ? sunday + hours(23) + minutes(58) : sunday + days(seed % 7) + hours(13);
        Open({.seed = seed, .date = date, .knowsHowToPlay = !owner.isNew});
        Marrowvale::UI::Framework::Of(engine).openAddress = [](const std::string&) {};
        if (owner.isNew) return;
        ASSERT_TRUE(PassUntilInHub());
        const auto backend = engine.application.dataPath / "backend";
        if (*owner.player) Backend::RunScript(backend, std::string("UPDATE players SET ") + owner.player);
        if (*owner.state)
            Backend::RunScript(backend, Platform::ReadFile(Platform::WorkingTree() / "tools" / "states" / owner.state));
        if (!*owner.player) return;
        Restart();
        ASSERT_TRUE(PassUntilInHub());
    }

    // Waits until the next touch: 0.3 seconds, or 10 seconds during a match. To save time, a match draws only a few
    // frames and doesn't wait for background work.
    void Wait() {
        isLoading = !IsAtWork();
        framesForAPicture = isLoading ? 1 : 30;
        Pass(isLoading ? 0.3 : 10);
        isLoading = true;
        framesForAPicture = 1;
        for (const auto* view : All<Marrowvale::UI::View>()) {
            if (view->Object().IsActiveInHierarchy()) seen.insert(view->Object().name);
        }
    }
    // Opens a random page of the hub, because the finger rarely finds the pages by chance.
    void TurnPage() {
        using enum Marrowvale::HubTab;
        static constexpr Marrowvale::HubTab Pages[] = {LineUp, Events, Shop, Guild};
        Note("(another page)");
        Hub().GoTo(Pages[random() % std::size(Pages)]);
    }
    void LookAway() {
        Note("(looks away)");
        engine.Pause(true);
        Pass(1);
        engine.Pause(false);
    }
    static int Is(int socket, int option) {
        int value = 0;
        socklen_t size = sizeof(value);
        return getsockopt(socket, SOL_SOCKET, option, &value, &size) == 0 ? value : 0;
    }
    // Breaks all connections of this process, as when a phone switches to another network. The game must reconnect on
    // its own.
    void BreakLines() {
        Note("(another network)");
        constexpr int MostFiles = 500;
        for (int file = 0; file < MostFiles; ++file) {
            const bool isConnection = Is(file, SO_DOMAIN) == AF_INET && Is(file, SO_TYPE) == SOCK_STREAM;
            if (isConnection && !Is(file, SO_ACCEPTCONN)) shutdown(file, SHUT_RDWR);
        }
    }

    struct Target {
        std::string name;
        Vector2 point;
    };

    Marrowvale::UI::ViewController* Screen() {
        Marrowvale::AppInitializer* running = game->Initializer();
        return running && running->Screens() ? running->Wireframe().CurrentViewController() : nullptr;
    }
    bool IsAtHome() {
        auto* hub = dynamic_cast<Marrowvale::UIMainHubViewController*>(Screen());
        return hub && !hub->IsPresenting();
    }
    // Returns whether the player is in a match or waiting for one. Recognizes this by the number of buttons, because
    // only the screens for matches have hardly any.
    bool IsAtWork() {
        constexpr size_t Few = 3;
        return !dynamic_cast<Marrowvale::UIMainHubViewController*>(Screen()) && Targets().size() < Few;
    }

    // Checks that a touch can't reach anything behind the topmost screen.
    void ExpectNothingBelow() {
        constexpr int Steps = 9;
        auto* hub = dynamic_cast<Marrowvale::UIMainHubViewController*>(Screen());
        if (!hub || !hub->PresentedViewController()) return;
        const auto& top = hub->TopPresentedViewController().GetView();
        const auto& screen = Platform::Stage::Of(engine)->screen;
        for (int i = 0; i < Steps * Steps; ++i) {
            const Vector2 point{(static_cast<float>(i % Steps) + 0.5f) / Steps * static_cast<float>(screen.Width()),
                                (static_cast<float>(i / Steps) + 0.5f) / Steps * static_cast<float>(screen.Height())};
            std::vector<Platform::UiHit> hits;
            Platform::Ui::Of(engine).RayCast(point, hits);
            if (hits.empty() || hits.front().graphic->GetRect().GetCanvas()->camera->depth >= top.GetDepth()) continue;
            ADD_FAILURE() << NameOf(*hits.front().object) << " can be touched below " << top.Object().name;
            return;
        }
    }

    // Returns the path of a UI element. All rows of a list have the same path, so they count as a single element.
    static std::string NameOf(const Platform::SceneObject& part) {
        return (part.Parent() ? NameOf(*part.Parent()) + "/" : "") + part.name;
    }
    // Returns the widget that a touch at this point would press, or null if there is none.
    const Platform::Selectable* At(Vector2 point) {
        std::vector<Platform::UiHit> hits;
        Platform::Ui::Of(engine).RayCast(point, hits);
        return hits.empty() ? nullptr : hits.front().object->GetInParents<Platform::Selectable>();
    }
    std::vector<Target> Targets() {
        std::vector<Target> targets;
        std::uniform_real_distribution<float> within(0.1f, 0.9f);
        for (const auto* button : All<Platform::Selectable>()) {
            if (!button->IsRunning() || !button->IsInteractable()) continue;
            const auto& rect = *button->Object().Get<Platform::RectTransform>();
            const Platform::Canvas* canvas = rect.GetCanvas();
            if (!canvas || !canvas->camera) continue;
            const auto corners = rect.WorldCorners();
            const auto place = corners[0] + (corners[2] - corners[0]) * within(random);
            const auto point = canvas->camera->WorldToScreenPoint(place);
            if (!canvas->camera->PixelRect().Contains({point.x, point.y})) continue;
            if (At({point.x, point.y}) == button) targets.push_back({NameOf(button->Object()), {point.x, point.y}});
        }
        return targets;
    }
    void TouchSomething() {
        const std::vector<Target> targets = Targets();
        if (targets.empty()) return;
        std::vector<double> weights;
        for (const Target& target : targets) weights.push_back(std::pow(1.0 + touched[target.name], -2.0));
        const Target& target = targets[std::discrete_distribution<size_t>(weights.begin(), weights.end())(random)];
        ++touched[target.name];
        Note(target.name);
        PointAt(target.point, InputEvent::Kind::PointerDown);
        Pass(0.05);
        PointAt(target.point, InputEvent::Kind::PointerUp);
    }
    void PressBack() {
        Note("the back key");
        for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
            Platform::Stage::Of(engine)->input.Push({.kind = kind, .key = Platform::Key::Escape});
            PassFrame();
        }
    }
    void Note(const std::string& step) {
        constexpr size_t Longest = 2000;
        way += "\n" + step;
        if (way.size() > 2 * Longest) way.erase(0, way.find('\n', Longest));
    }

    const int32_t seed;
    const Owner& owner;
    std::mt19937 random;
    std::set<std::string> seen;
    std::map<std::string, int> touched;
    std::string way;
    std::mutex hearing;
    std::string errors;
    const LogListener listener{[this](const LogEvent& event) {
        if (event.level < LogLevel::Error || event.messageTemplate.starts_with("Refused to open")) return;
        const std::string message = Marrowvale::RenderMessage(event);
        if (message.find("PC_RC_") != std::string::npos) return;  // a network error caused by BreakLines
        const std::scoped_lock lock(hearing);
        errors += message + "\n";
    }};
};

// Touches the screen 60 times. Set the environment variable TENNIS_FINGER="5000 7" to touch it 5,000 times with seed 7,
// and to list the screens that were seen.
TEST(CuriousFinger, RandomTouchesCauseNoErrors) {
    int touches = 60;
    unsigned seed = 5;
    const char* wanted = std::getenv("TENNIS_FINGER");
    if (wanted) std::istringstream(wanted) >> touches >> seed;
    CuriousFinger finger(seed);
    finger.Play(touches);
    if (!wanted) return;
    for (const std::string& screen : finger.SeenScreens()) std::cout << screen << "\n";
}

}  // namespace
}  // namespace App
