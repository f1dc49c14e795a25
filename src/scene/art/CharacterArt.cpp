#include "scene/art/CharacterArt.h"

#include <algorithm>

#include "platform/stage/animation/Animator.h"
#include "platform/stage/ui/Ui.h"
#include "scene/art/OutfitDownloads.h"

namespace Marrowvale {

using Metagame::ItemType;
using namespace Platform;

namespace {

// Of an id such as "character-alma" or "racket-club".
std::string WithoutPrefix(const std::string& id, std::string_view prefix) {
    return id.starts_with(prefix) ? id.substr(prefix.size()) : std::string();
}

// Models are called after their ids: "racket-club" is "RacketClub".
std::string ModelOf(const std::string& id) {
    std::string name;
    bool begins = true;
    for (const char letter : id) {
        if (letter != '-') name += begins ? static_cast<char>(std::toupper(static_cast<unsigned char>(letter))) : letter;
        begins = letter == '-';
    }
    return name;
}

}  // namespace

CharacterArt CharacterArt::Of(const std::string& characterId, const std::string& skinId, const std::string& racketId) {
    CharacterArt art{WithoutPrefix(skinId, "skin-"), racketId.empty() ? "Racket" : ModelOf(racketId),
                     WithoutPrefix(characterId, "character-")};
    if (art.character.empty()) art.character = "alma";
    if (art.name.empty()) art.name = art.character;
    return art;
}

CharacterArt CharacterArt::Of(const Metagame::Deck& deck) {
    const auto idOf = [&](ItemType type) {
        const auto item = deck.TryGetItemInfo(type);
        return item ? item->ItemId : std::string();
    };
    return Of(idOf(ItemType::Character), deck.Skin, idOf(ItemType::Racket));
}

CharacterArt CharacterArt::Of(const std::vector<Metagame::ServerItem>& items, const std::string& skinId,
                              const Metagame::ItemConfigCollection& configs) {
    const auto idOf = [&](ItemType type) {
        const auto item = std::ranges::find_if(
            items, [&](const auto& candidate) { return configs.GetItemConfig(candidate.Id).Type() == type; });
        return item == items.end() ? std::string() : item->Id;
    };
    return Of(idOf(ItemType::Character), skinId, idOf(ItemType::Racket));
}

std::shared_ptr<const Sprite> CharacterArt::Picture(Engine& engine, Pose pose) const {
    constexpr const char* Endings[] = {"face", "bust", "figure", "victory", "defeat"};
    const auto pictureOf = [&](const std::string& who) { return "players/" + who + "-" + Endings[static_cast<size_t>(pose)]; };
    const bool isThere = name == character || character.empty() || Stage::Of(engine)->assets.Contains(pictureOf(name) + ".png");
    if (!isThere) ServiceOf<OutfitDownloads>(engine).load("skin-" + name, {});
    return Ui::Of(engine).sprites.Load(pictureOf(isThere ? name : character));
}

void CharacterArt::CreateFigure(SceneObject& parent, std::function<void(SceneObject&)> onCreated) const {
    StageAssets& assets = Stage::Of(parent.GetEngine())->assets;
    const std::string outfit = ModelOf(name) + "Portrait";
    if (name != character && !character.empty() && !assets.Contains(outfit + ".model")) {
        CharacterArt{character, racket, character}.CreateFigure(parent, onCreated);
        const auto change = [art = *this, &assets, outfit, parent = Ref<SceneObject>(&parent), onCreated] {
            if (parent && assets.Contains(outfit + ".model")) art.CreateFigure(*parent, onCreated);
        };
        return ServiceOf<OutfitDownloads>(parent.GetEngine()).load("skin-" + name, change);
    }
    assets.FetchModel(outfit, [&assets, parent = Ref<SceneObject>(&parent), racket = racket,
                                                   onCreated = std::move(onCreated)](const auto& model) {
        if (!parent) return;
        SceneObject& figure = model->Instantiate(*parent);
        if (SceneObject* hand = figure.Find("R_Prop_JNT")) assets.LoadModel(racket)->Instantiate(*hand);
        figure.Add<Animator>(assets.LoadAnimator("PlayerMenu"));
        onCreated(figure);
    });
}

std::shared_ptr<const Sprite> FlagOf(Engine& engine, const std::string& region) {
    std::string name = region;
    std::ranges::transform(name, name.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    const std::string picture = "flags/" + name;
    const bool isKnown = name.size() == 2 && Stage::Of(engine)->assets.Contains("pictures/" + picture + ".png");
    return Ui::Of(engine).sprites.Load(isKnown ? picture : "world");
}

}  // namespace Marrowvale
