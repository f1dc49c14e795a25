// Renders the pictures that appear on the game's screens:
//
//   - characters, with a transparent background, such as assets/pictures/players/alma-face.png
//   - arenas, such as place-garden.png in the same folder
//   - the background of the loading screen
//
//   portraits [PLAYER...]

#include <cctype>
#include <filesystem>

#include "../gallery/Figures.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"
#include "scene/arenas/ArenaScene.h"
#include "scene/art/ItemAssetsManager.h"
#include "stage/rendering/ImageFile.h"
#include "stage/rendering/Renderer.h"

using namespace Gallery;

namespace {

struct Shot {
    const char* name;
    int width, height;
    const char* clip;
    float moment;       // time in the clip, from 0 (start) to 1 (end)
    float turn;         // rotation in degrees; the character faces the camera at 180
    float middle;       // height of the picture's centre above the ground, in metres
    float tall;         // height of the area that the picture shows, in metres
    float side = 0.0f;  // how far the picture's centre is beside the character, in metres
};

constexpr const char* Folder = "assets/pictures/players/";
constexpr int Width = 1920, Height = 1960;  // size of the window, in pixels
constexpr Shot Shots[] = {
    {"face", 240, 240, "Relax", 0.0f, 174.0f, 1.80f, 0.74f},
    {"bust", 560, 560, "Card", 0.0f, 184.0f, 1.70f, 1.10f},
    {"figure", 560, 980, "Card", 0.0f, 190.0f, 1.11f, 2.34f},
    {"victory", 720, 960, "Victory", 0.25f, 184.0f, 1.22f, 2.48f},
    {"defeat", 440, 860, "Defeat", 0.0f, 202.0f, 1.02f, 2.20f},
};

// Converts the name of a character or outfit to that of its picture files: "AlmaNight" becomes "alma-night".
std::string FileName(const std::string& player) {
    std::string name;
    for (const char letter : player) {
        const bool isCapital = std::isupper(static_cast<unsigned char>(letter)) != 0;
        if (isCapital && !name.empty()) name += '-';
        name += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
    return name;
}

// Returns the character who wears an outfit: "AlmaNight" is worn by "Alma".
std::string WhoWears(const std::string& player) {
    return player.substr(0, std::min(player.find_first_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ", 1), player.size()));
}

// Returns whether the character is left-handed. In all animation clips, the racket is in the right hand. Pictures of
// left-handed characters are therefore mirrored, except for those of the face.
bool IsLeftHanded(Engine& engine, const std::string& player) {
    const auto cards = Json::ParseDataFile(ReadFile("assets/metagame/Items.json"));
    const auto& cast = Metagame::ItemAssetsManager::Of(engine).assets.GetCharacters();
    const auto he = std::ranges::find(cast, WhoWears(player), &Metagame::CharacterItemAsset::PrefabAssetName);
    return he != cast.end() &&
           cards.at("content").at(he->ItemId).at("non_upgradable_physics").at("leftHanded").as_bool();
}

// Returns the name of the character's own version of a clip, if there is one. For example, most characters have their
// own pose on cards.
std::string ClipFor(Engine& engine, const std::string& player, const Shot& shot) {
    const std::string own = shot.clip + WhoWears(player);
    return Stage::Of(engine)->assets.LoadClips("Player")->Find(own) ? own : shot.clip;
}

// Adds the balls that Dario juggles. They are in the air, on their way from his free hand to the racket.
void AddJuggledBalls(Engine& engine, SceneObject& figure) {
    constexpr float Size = 2.1f;
    for (const Vector3 place :
         {Vector3{-0.37f, 1.25f, 0.42f}, Vector3{-0.44f, 1.68f, 0.34f}, Vector3{0.06f, 2.11f, 0.2f},
          Vector3{0.40f, 1.84f, 0.34f}, Vector3{0.26f, 1.46f, 0.72f}}) {
        SceneObject& ball = Stage::Of(engine)->assets.LoadModel("Ball")->Instantiate(figure);
        ball.transform.localPosition = place;
        ball.transform.localScale = Vector3::One * Size;
    }
}

// Copies the colours at the picture's edges into its transparent areas, as tools/assets/image.py does. Otherwise, the
// picture would get a dark rim when it is scaled on the screen.
void ContinueEdges(Image& image) {
    if (image.width == 1 && image.height == 1) return;
    Image half = Halve(image);
    ContinueEdges(half);
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (image.At(x, y).a > 0) continue;
            image.At(x, y) = half.At(std::min(x / 2, half.width - 1), std::min(y / 2, half.height - 1));
            image.At(x, y).a = 0;
        }
    }
}

// Returns the factor by which a character is drawn larger than in the finished picture, to smooth the edges: 2 if the
// window is large enough, otherwise 1.
int OversamplingFactor(const Shot& shot) { return 2 * shot.width <= Width && 2 * shot.height <= Height ? 2 : 1; }

// Combines two captures of the same scene into a picture with transparency. The more a pixel differs between the black
// and the white background, the more transparent it is.
Image WithTransparentBackground(const Image& onBlack, const Image& onWhite, const Shot& shot) {
    Image result(shot.width, shot.height);
    const int factor = OversamplingFactor(shot);
    const auto most = static_cast<float>(255 * factor * factor);
    for (int y = 0; y < shot.height; ++y) {
        for (int x = 0; x < shot.width; ++x) {
            float red = 0.0f, green = 0.0f, blue = 0.0f, clear = 0.0f;
            for (int part = 0; part < factor * factor; ++part) {
                const int row = y * factor + part / factor, column = x * factor + part % factor;
                const Color32 black = onBlack.At(column, row), white = onWhite.At(column, row);
                red += static_cast<float>(black.r);
                green += static_cast<float>(black.g);
                blue += static_cast<float>(black.b);
                clear += static_cast<float>(white.g - black.g);
            }
            const float cover = 1.0f - clear / most;
            const float share = cover > 0.0f ? 1.0f / (most * cover) : 0.0f;
            result.At(x, y) = Color(red * share, green * share, blue * share, cover);
        }
    }
    return result;
}

void RemoveShadows(SceneObject& figure) {
    std::vector<Renderer*> renderers;
    figure.CollectInChildren(renderers);
    for (Renderer* renderer : renderers) {
        std::erase_if(renderer->materials, [](const auto& material) { return material->name == "Shadow"; });
    }
}

Image Film(Stage& stage, Camera& camera, const Shot& shot) {
    const auto capture = [&](Color ground) {
        camera.background = ground;
        return stage.rendering.Capture();
    };
    const auto factor = static_cast<float>(OversamplingFactor(shot));
    camera.viewport = {0, 0, factor * static_cast<float>(shot.width) / Width,
                       factor * static_cast<float>(shot.height) / Height};
    const Image black = capture(Color::Black);
    return WithTransparentBackground(black, capture(Color::White), shot);
}

void Save(Stage& stage, Camera& camera, const Shot& shot, const std::string& name, bool isTurnedOver = false) {
    Image picture = Film(stage, camera, shot);
    for (auto row = picture.pixels.begin(); isTurnedOver && row != picture.pixels.end(); row += picture.width)
        std::reverse(row, row + picture.width);
    ContinueEdges(picture);
    WritePng(picture, Folder + name + ".png");
}

Camera& AddCameraFor(SceneObject& scene, const Shot& shot) {
    constexpr float Distance = 9.0f;
    return AddCamera(scene, {shot.side, shot.middle, -Distance}, {shot.side, shot.middle, 0},
                     2.0f * Mathf::Rad2Deg * std::atan(shot.tall / 2.0f / Distance));
}

// Returns a copy of `shot` in which the head is in the centre of the picture and has the same size for every character.
// `chin` is the height of the chin above the ground, in metres.
Shot FillWithHead(const Image& picture, Shot shot, float chin) {
    constexpr float Filled = 0.8f;
    const float pixel = shot.tall / static_cast<float>(shot.height);
    const float above = shot.middle + shot.tall / 2.0f;
    const int end = std::min(static_cast<int>((above - chin) / pixel), shot.height);
    int left = shot.width, right = 0, top = end;
    for (int y = 0; y < end; ++y) {
        for (int x = 0; x < shot.width; ++x) {
            if (picture.At(x, shot.height - 1 - y).a < 128) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
        }
    }
    shot.side = (static_cast<float>(left + right - shot.width) / 2.0f) * pixel;
    shot.middle = above - static_cast<float>(top + end) / 2.0f * pixel;
    shot.tall = static_cast<float>(std::max(right - left, end - top)) * pixel / Filled;
    return shot;
}

void TakePlayer(Engine& engine, Stage& stage, const std::string& player, Shot shot) {
    SceneObject& scene = engine.scenes.Create("Studio");
    AddStudioLight(scene);
    SceneObject& figure = AddFigure(scene, player, true, {}, shot.turn);
    const std::string clip = ClipFor(engine, player, shot);
    Pose(figure, clip, shot.moment);
    if (clip == "CardDario") AddJuggledBalls(engine, figure);
    RemoveShadows(figure);
    const float head = figure.Find("Head_JNT")->transform.Position().y;
    const bool isFace = shot.name == std::string_view("face");
    const bool isTurnedOver = !isFace && IsLeftHanded(engine, player);
    // Adapt the visible area to the height of the head, so that the head and the feet are at the usual places in the
    // picture, even if the character is small or crouches.
    if (shot.name == std::string_view("bust")) shot.middle = head + 0.11f;
    if (shot.name == std::string_view("figure")) {
        shot.tall = head * 1.54f;
        shot.middle = head * 0.685f;
    }
    // The screen shows the winner's picture next to the loser's. In a mirrored picture, the winner's racket would cover
    // the loser, so move the winner to the side.
    if (shot.name == std::string_view("victory") && isTurnedOver) shot.side = -0.24f;
    if (isFace) {
        Camera& camera = AddCameraFor(scene, shot);
        constexpr float ChinBelowJoint = 0.05f;
        shot = FillWithHead(Film(stage, camera, shot), shot, head - ChinBelowJoint);
        camera.SetEnabled(false);
    }
    Save(stage, AddCameraFor(scene, shot), shot, FileName(player) + "-" + shot.name, isTurnedOver);
    scene.DestroyNow();
}

// Makes the lower corners transparent, so that a picture that ends at the players' waists fits into a button's tile.
void RoundLowerCorners(Image& image, float radius) {
    for (int y = 0; static_cast<float>(y) < radius; ++y) {
        for (int x = 0; x < image.width; ++x) {
            const float toSide = static_cast<float>(std::min(x, image.width - 1 - x)) + 0.5f;
            const float outside =
                std::hypot(std::max(radius - toSide, 0.0f), radius - static_cast<float>(y) - 0.5f) - radius;
            uint8_t& cover = image.At(x, y).a;
            cover = static_cast<uint8_t>(static_cast<float>(cover) * std::clamp(0.5f - outside, 0.0f, 1.0f));
        }
    }
}

struct Actor {
    const char* player;
    const char* clip;
    float moment;
    Vector3 place;
    float turn;
};

// A picture of characters in action, for a button or a card that isn't about a particular character.
struct Activity {
    Shot shot;
    std::vector<Actor> actors;
    const char* tool = nullptr;  // model of the equipment that the actors use, or null
    Vector3 toolPlace{};         // relative to the actor
    float cornerRadius = 0.0f;   // of the picture's lower corners, in pixels
};

const Activity Activities[] = {
    {.shot = {"two-friends", 240, 240, "", 0, 0, 1.51f, 1.15f},
     .actors = {{"Alma", "Relax", 0, {0.25f, 0, 0}, 190}, {"Dario", "Relax", 0, {-0.25f, 0, 0.1f}, 170}},
     .cornerRadius = 75},
    {{"jogging", 240, 240, "", 0, 0, 0.99f, 1.95f, 0.02f}, {{"Chiara", "Dash", 0.55f, {}, 140}}},
    {{"lifting", 240, 240, "", 0, 0, 0.99f, 1.98f}, {{"Bruno", "Lift", 0, {}, 172}}, "Barbell", {0, 1.3f, 0.3f}},
    {{"climbing", 240, 240, "", 0, 0, 1.07f, 2.18f, 0.31f}, {{"Emi", "Climb", 0, {}, 88}}, "Cliff", {0, 0, -0.02f}},
};

void TakeActivity(Engine& engine, Stage& stage, const Activity& activity) {
    SceneObject& scene = engine.scenes.Create("Studio");
    AddStudioLight(scene);
    for (const Actor& actor : activity.actors) {
        SceneObject& figure = AddFigure(scene, actor.player, true, actor.place, actor.turn);
        figure.Find("Racket")->DestroyNow();
        Pose(figure, actor.clip, actor.moment);
        if (activity.tool)
            stage.assets.LoadModel(activity.tool)->Instantiate(figure).transform.localPosition = activity.toolPlace;
        RemoveShadows(figure);
    }
    Image picture = Film(stage, AddCameraFor(scene, activity.shot), activity.shot);
    RoundLowerCorners(picture, activity.cornerRadius);
    ContinueEdges(picture);
    WritePng(picture, Folder + std::string(activity.shot.name) + ".png");
    scene.DestroyNow();
}

struct View {
    std::string name;
    int width, height;
    Vector3 eye, aim;
};

void TakePlace(Engine& engine, Stage& stage, const std::string& place, const View& view) {
    const Shot shot{"", view.width, view.height, "", 0.0f, 0.0f, 0.0f, 0.0f};
    SceneObject& arena = Utils::CreateArena(engine.scenes.Active(), place);
    Utils::LightArena(engine.scenes.Active(), "hub");
    engine.RunFrame();
    SceneObject& scene = engine.scenes.Create("Eye");
    Save(stage, AddCamera(scene, view.eye, view.aim, 40.0f), shot, view.name);
    scene.DestroyNow();
    arena.DestroyNow();
}

// Returns all characters and outfits that have a detailed model for close-ups.
std::vector<std::string> Players() {
    constexpr std::string_view Ending = "Portrait.model";
    std::vector<std::string> players;
    for (const auto& entry : std::filesystem::directory_iterator("assets/models")) {
        const std::string file = entry.path().filename().string();
        if (file.ends_with(Ending) && !file.starts_with("Shoes")) {
            players.push_back(file.substr(0, file.size() - Ending.size()));
        }
    }
    return players;
}

}  // namespace

int main(int count, char** names) {
    Engine engine(std::make_unique<ManualClock>());
    StageSettings settings;
    settings.audible = false;
    settings.width = Width;
    settings.height = Height;
    settings.smoothing = Smoothing::On;
    Stage& stage = Stage::Create(engine, settings);
    std::filesystem::create_directories(Folder);
    for (const std::string& player : count > 1 ? std::vector<std::string>(names + 1, names + count) : Players()) {
        for (const Shot& shot : Shots) TakePlayer(engine, stage, player, shot);
    }
    if (count > 1) return 0;
    for (const Activity& activity : Activities) TakeActivity(engine, stage, activity);
    for (const auto& place : std::filesystem::directory_iterator("assets/arenas")) {
        const std::string name = place.path().filename().string();
        TakePlace(engine, stage, name, {"place-" + FileName(name), 720, 500, {3.4f, 2.5f, -14.4f}, {-0.4f, 2.15f, 0}});
    }
    TakePlace(engine, stage, "Seaside", {"loading", 1920, 1080, {0, 1.0f, -16.2f}, {0, 1.5f, -8.0f}});
    return 0;
}
