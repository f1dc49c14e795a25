#pragma once

#include <optional>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/config/DebugRuntimeConfigurationUtil.h"
#include "court/sound/AudioCollectionManager.h"
#include "match/building/MatchPresentation.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "modules/languages/LocalizationManager.h"
#include "scene/arenas/TourAssetsManager.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace App {

// The assets, configurations and services that a match needs on a player's device. All of them come from the installed
// game, so no back-end is needed. Each development scene creates this object first.
class DeviceServices {
public:
    // Loads everything, and then calls `ready`. The engine must have a Stage. If an asset is missing, the program ends.
    DeviceServices(Platform::Engine& engine, std::function<void()> ready);
    DeviceServices(const DeviceServices&) = delete;

    // Match, Configs and Attributes may only be called after everything has been loaded.
    const Gameplay::MatchServices& Match() const { return *match; }
    const Metagame::ConfigCollection& Configs() const { return configs; }
    const Marrowvale::LocalizationManager& Texts() const { return texts; }
    // Returns the debug settings that developers have chosen on this device.
    Utils::DebugRuntimeConfigurationUtil& Configuration() { return configuration; }
    Gameplay::AssetBundleLibrary& Bundles() { return bundles; }
    const Metagame::UIItemAttributeFactory& Attributes() const { return *attributes; }
    UIBasicViewControllerFactory& BasicScreens() { return screens; }
    // MatchParts and LessonMatchParts return the functions that add everything visible and audible to a match.
    Gameplay::PresentationParts MatchParts() const;
    Gameplay::PresentationParts LessonMatchParts() const;
    // Shows debug drawings in all matches that start from now on.
    void ShowDebugDrawings();
    // Returns the name of the arena that belongs to a tour. Throws a DataError if the tour doesn't exist.
    const std::string& ArenaOf(const std::string& tourId) const;
    // Creates the arena in a new scene. `isFlipped` turns the arena by 180 degrees, for players on the far half of the
    // court.
    void OpenArena(const std::string& name, bool isFlipped = false);
    void EndLoading();

private:
    UIBasicViewControllerFactory screens;
    Marrowvale::TaskBarrierFactory barriers;

public:
    // Manages the screens. Shows the loading screen until EndLoading is called.
    UITennisSceneWireframe Wireframe{screens, barriers};

private:
    void OnBundlesLoaded();

    Platform::Engine& engine;
    Gameplay::AssetBundleLibrary bundles;
    Platform::Subscription failures;
    std::optional<Gameplay::GameplayParametersManager> parameters;
    Metagame::ConfigCollection configs;
    std::optional<Metagame::TourAssetsManager> tours;
    Marrowvale::LocalizationManager& texts;
    std::optional<Metagame::UIItemAttributeFactory> attributes;
    mutable Analytics::NullAppAnalytics analytics;
    Utils::DebugRuntimeConfigurationUtil configuration;
    std::optional<Audio::AudioCollectionManager> audio;
    std::optional<Gameplay::MatchServices> match;
};

}  // namespace App
