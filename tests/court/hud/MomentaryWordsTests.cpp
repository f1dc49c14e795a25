#include "court/hud/messages/StrokeIndicatorViews.h"
#include "court/hud/messages/StrokeSpeedView.h"
#include "court/hud/messages/UIGameplayShortLivedMessageViewController.h"
#include "court/hud/messages/UIRefereeMessageView.h"
#include "court/hud/opening/MatchOpeningView.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/court/hud/ScreenFixture.h"
#include "tests/ui/WordsReader.h"
#include "ui/views/Framework.h"
#include "ui/widgets/UITooltipAttributeView.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

using namespace Platform;
using Marrowvale::LocalizationManager;
using Marrowvale::UI::Framework;

namespace Gameplay {
namespace {

// Checks that temporary texts fit on screens of all sizes, in English and German.
class MomentaryWordsTest : public ScreenFixture, public testing::WithParamInterface<const char*> {
protected:
    MomentaryWordsTest() {
        engine.application.shippedPath = shipped.path;
        for (const char* file : {"localization_metadata", LocalizationManager::EnglishLangId, GetParam()}) {
            const auto path = WorkingTree() / "assets" / "texts" / (std::string(file) + ".json");
            Marrowvale::StringTableFolder(shipped / "Localization").Write(file, ReadFile(path));
        }
        auto& texts = engine.scenes.Persistent().Create("Texts").Add<LocalizationManager>();
        texts.Initialize(GetParam());
        bool isRead = false;
        texts.StartLoadLanguageStrings([&] { isRead = true; });
        while (!isRead) Pass(0.05f);
        Framework::Of(engine).localize = [&texts](const std::string& key) { return texts.GetLocalizedString(key); };
        texts.BroadcastStringsLoadedMessage();
        reader = std::make_unique<WordsReader>(engine);
        reader->mayCover = false;
    }
    ~MomentaryWordsTest() override {
        for (const std::string& fault : reader->faults) ADD_FAILURE() << fault;
    }

    std::string Say(const std::string& key) { return Framework::Of(engine).localize(key); }
    // For each screen size, calls `happen`. Half a second later, checks that the text with this key is shown and
    // readable.
    void Read(const std::string& key, const std::function<void()>& happen) {
        for (const auto& [width, height] : WordsReader::Sizes) {
            stage.screen.Set(width, height, Screen::UsualDpi);
            Pass(0.1f);
            happen();
            Pass(0.5f);
            reader->Read(key + " at " + std::to_string(width));
            EXPECT_TRUE(reader->HasSeen(Say(key))) << key << " at " << width;
            Pass(2.5f);
        }
    }

    const TemporaryFolder shipped;
    std::unique_ptr<WordsReader> reader;
};

// Replaces each placeholder in a text with a long name.
std::string WithNames(const std::string& text) {
    static const std::regex place(R"(\{\d\})");
    return std::regex_replace(text, place, "Championsteam");
}

// A notice can show any text of the game, so every text must fit into it.
TEST_P(MomentaryWordsTest, TextsFitInNotices) {
    const auto& texts = LocalizationManager::Instance(engine)->GetCurrentLanguageStrings();
    UIBasicViewControllerFactory screens(engine);
    UIShortLivedMessageView* const places[] = {&screens.CreateShortLivedMessage().TView(),
                                               &factory.CreateGameplayShortLivedMessageViewController().TView()};
    Pass(0.5f);
    for (const auto& [width, height] : WordsReader::Sizes) {
        stage.screen.Set(width, height, Screen::UsualDpi);
        for (const auto& [key, text] : texts) {
            for (auto* view : places) view->message->SetText(WithNames(text));
            engine.RunFrame();  // lays out the new texts
            reader->Read(key + " at " + std::to_string(width), {&places[0]->Object(), &places[1]->Object()});
        }
    }
}

TEST_P(MomentaryWordsTest, TextsFitOverTheCourt) {
    const std::string longestNames[] = {"Wilhelmina", "Maximilian"};
    screen.Setup(Data(longestNames[0], "DE", 12345), Data(longestNames[1], "DE", 12345), nullptr, 1.2f);
    auto& framework = Framework::Of(engine);
    framework.Views().types.Add<StrokeSpeedView, MatchOpeningView>();
    auto& umpire = factory.CreateRefereeMessageView();
    auto& stroke = factory.CreateStrokeTypeIndicatorView();
    auto& skill = factory.CreateStringSkillIndicatorView();
    auto& power = framework.CreateView<StrokeSpeedView>("StrokeSpeedView");
    auto& opening = framework.CreateView<MatchOpeningView>("MatchOpeningView");
    for (Behaviour* view : std::initializer_list<Behaviour*>{&umpire, &stroke, &skill, &power, &opening})
        view->Object().SetParent(screen.GetView().Object());
    opening.Setup(longestNames[1], longestNames[0], [] { return true; });
    const auto announce = [this] { Scores().OnScoreChangeEnd(); };

    const std::pair<const char*, std::function<void()>> moments[] = {
        {"Maximilian", [&] { opening.OnStart(); }},
        {"referee_message_in", [&] { umpire.PlayInAnimation(); }},
        {"referee_message_out", [&] { umpire.PlayOutAnimation(); }},
        {"referee_message_miss", [&] { umpire.PlayMissAnimation(); }},
        {"referee_message_fault", [&] { umpire.PlayFaultAnimation(); }},
        {"referee_message_net", [&] { umpire.PlayNetAnimation(); }},
        {"let_text", [&] { umpire.PlayLetAnimation(); }},
        {"referee_message_2ndserve", [&] { screen.Show2ndServeMessage(true); }},
        {"score_change_player", [&] { screen.SetupHomeScore("1", "0"); }},
        {"score_change_opponent", [&] { screen.SetupOpponentScore("1", "1"); }},
        {"match_point_text", [&] { screen.ShowMatchPointMessage(true), announce(); }},
        {"deuce_text", [&] { screen.ShowDeuceMessage(), announce(); }},
        {"stroke_hard", [&] { power.Show(187.0f, 0.6f, false); }},
        {"stroke_hardest", [&] { power.Show(187.0f, 1.0f, true); }},
        {"stroke_rushed", [&] { power.Show(187.0f, 1.0f, false, StrokeVerdict::Rushed); }},
        {"attribute_critical_buff_label", [&] { skill.PlayCritical(); }},
        {"attribute_long_catch_label", [&] { skill.PlayLongCatchAnimation(); }},
        {"attribute_quick_catch_label", [&] { skill.PlayQuickCatchAnimation(); }},
        {"attribute_plus_precision_label", [&] { skill.PlayBackhandCatchAnimation(); }},
    };
    for (const auto& [key, happen] : moments) Read(key, happen);
    for (const char* kind : {"volley", "serve", "forehand", "backhand"}) {
        const auto keyOf = [&](int number) { return std::string(kind) + "_roar_" + std::to_string(number); };
        for (int number = 1; Say(keyOf(number)) != keyOf(number); ++number)
            Read(keyOf(number), [&] { stroke.strokeTypeIndicatorVfx->ShowMessageAnimated(Say(keyOf(number))); });
    }
}

TEST_P(MomentaryWordsTest, TextsFitInSpeechBubbles) {
    auto& bubble = factory.CreateSpeechBubble();
    bubble.SetParent(screen.GetView().Object());
    bubble.SetUpdatePositionCallback([&] {
        const Vector2 canvas = screen.TView().GetRect().Size();
        bubble.SetAnchor({canvas.x * 0.7f, canvas.y * 0.4f});
        bubble.SetScale(1.2f);
    });
    for (const char* key : {"speech_good_luck", "speech_hello", "speech_nice_shot", "speech_close_one", "speech_sorry",
                            "speech_good_game", "end_match_rematch_request", "end_match_rematch_deny"})
        Read(key, [&] { bubble.ShowText(Say(key)); });
}

// The tooltip of a player attribute must show its whole description, no matter where on the screen the player has
// tapped.
TEST_P(MomentaryWordsTest, TextsFitInStrengthTooltips) {
    const RectTransform& canvas = screen.TView().GetRect();
    Scores().Object().SetActive(false);
    const auto explain = [&](const std::string& attribute, auto placement, float across) {
        auto& tooltip = Framework::Of(engine).CreateView<UITooltipAttributeView>("AttributeTooltip");
        tooltip.Object().SetParent(canvas.Object());
        const Vector2 size = canvas.Size();
        tooltip.Object().Get<RectTransform>()->SetAnchoredPosition({size.x * (across - 0.5f), size.y * -0.5f});
        const std::string description = Say(attribute + "_description");
        (tooltip.*placement)(nullptr, Say(attribute + "_label"), description);
        tooltip.Show();
        Pass(0.3f);
        reader->Read(attribute + " at " + std::to_string(stage.screen.Width()));
        EXPECT_TRUE(reader->HasSeen(description)) << attribute;
        tooltip.Object().DestroyNow();
    };
    for (const auto& [width, height] : WordsReader::Sizes) {
        stage.screen.Set(width, height, Screen::UsualDpi);
        Pass(0.1f);
        for (const char* attribute :
             {"serve", "volley", "backhand", "forehand", "agility", "stamina", "stamina_buff", "critical_buff",
              "long_catch", "quick_catch", "score_buff_backhand", "score_buff_forehand"}) {
            for (const float across : {0.1f, 0.5f, 0.9f}) {
                explain(std::string("attribute_") + attribute, &UITooltipAttributeView::Setup, across);
                explain(std::string("attribute_") + attribute, &UITooltipAttributeView::SetupLeft, across);
                explain(std::string("attribute_") + attribute, &UITooltipAttributeView::SetupRightSecond, across);
                explain(std::string("attribute_") + attribute, &UITooltipAttributeView::SetupBottom, across);
            }
        }
    }
}

// Shows the lessons' views without their view controllers. The controllers are in a package that depends on the one
// tested here, so this test can't use them.
TEST_P(MomentaryWordsTest, TextsFitInLessons) {
    Views& views = Framework::Of(engine).Views();
    views.types.skipsUnknown = true;
    screen.GetView().Hide();
    const auto say = [&](const char* view, const char* element, const std::vector<std::string>& keys) {
        SceneObject& lesson = views.Get(view).Create(engine.scenes.Active());
        if (SceneObject* leave = lesson.Find("clickToExit"))
            leave->Get<Text>()->SetText(Say("tutorial_tap_to_continue"));
        for (const std::string& key : keys) Read(key, [&] { lesson.Find(element)->Get<Text>()->SetText(Say(key)); });
        lesson.DestroyNow();
    };
    say("TutorialDialogView", "title",
        {"tutorial_dialog_welcome_alternative", "tutorial_legacy_welcome_alternative", "tutorial_dialog_shots",
         "tutorial_dialog_shots_alternative", "tutorial_new_1", "tutorial_new_2", "precise_return_4",
         "tutorial_dialog_points", "tutorial_dialog_serve", "tutorial_dialog_match"});
    say("TutorialGoalView", "goal", {"tutorial_goal_shots", "tutorial_goal_points"});
}

TEST_P(MomentaryWordsTest, TextsFitOnTheLoadingScreen) {
    auto& loading = UIBasicViewControllerFactory(engine).CreateLoadingViewController().TView();
    screen.GetView().Hide();
    for (int number = 2; number < 20; ++number) {
        const std::string key = "loading_message_" + std::to_string(number);
        if (Say(key) != key) Read(key, [&] { loading.SetupLoadingMessage(Say(key)); });
    }
}

INSTANTIATE_TEST_SUITE_P(InEnglish, MomentaryWordsTest, testing::Values("en-US"));
INSTANTIATE_TEST_SUITE_P(InGerman, MomentaryWordsTest, testing::Values("de"));

}  // namespace
}  // namespace Gameplay
