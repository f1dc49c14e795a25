#include "screens/guild/list/UIGuildListViewController.h"

#include <algorithm>

#include "core/util/InputUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/guild/GuildScreens.h"
#include "screens/guild/home/UIGuildMainViewController.h"
#include "screens/hub/UIMainHubViewController.h"
#include "social/NakamaSessionApi.h"
#include "social/guild/GuildController.h"
#include "ui/views/Ask.h"

namespace Marrowvale {

using Guild::GuildController;
using Platform::Task;

namespace {

constexpr float RowHeight = 188.0f, FirstRowHeight = 430.0f;
constexpr float SessionPatience = 10.0f;  // how long to wait for a login, in seconds
constexpr int LongestSearch = 13;

}  // namespace

UIGuildListViewController::UIGuildListViewController(UIGuildListView& view, UIViewControllerFactory& screens,
                                                     UIMainHubViewController& hub)
    : ViewControllerImplementation(view), screens(screens), hub(hub), founding(NewGuild()) {
    view.enhanceScroll->SetPadding({.left = 36, .right = 36, .top = 0, .bottom = 40});
    view.enhanceScroll->SetSource(*this);
    view.nothingFound->SetActive(false);
    Subscribe(view.nameInputField->onChanged, [this](const std::string& typed) {
        using namespace Utils::InputUtil;
        TView().nameInputField->SetText(TruncateAfterMaxSize(RemoveInvalidCharacters(typed), LongestSearch));
    });
    const auto search = [this] { return SearchGuildAsync(); };
    searches[0] = UI::Ask(view, *view.searchButton, search);
    searches[1] = view.nameInputField->onSubmitted.Add([&view, search](const std::string&) {
        if (view.searchButton->IsInteractable()) UI::RunRequest(view, *view.searchButton, search());
    });
    Subscribe(view.createButton->onClick, [this] { CreateGuildCreatePopupView(); });
    Subscribe(GuildController::Instance(GetEngine())->AccountLoaded, [this] {
        if (guilds.empty() && TView().Object().IsActiveInHierarchy()) Present();
    });
}

void UIGuildListViewController::Present() {
    TView().createButton->Object().SetActive(!GuildController::Instance(GetEngine())->HasGuild());
    TView().StartRoutine(ReqGuildList());
}

Task<> UIGuildListViewController::ReqGuildList() {
    GuildController& controller = *GuildController::Instance(GetEngine());
    controller.CacheGuildInfo();
    auto* api = NakamaSessionApi::Instance(GetEngine());
    // Log in to the social service if the session has expired, or if the service wasn't available when the game
    // started.
    const auto authenticate = [](NakamaSessionApi& session) -> Task<> { co_await session.Authenticate(); };
    if (!api->IsAuthenticated()) {
        Explain("chat_connecting");
        api->StartRoutine(authenticate(*api));
    }
    const std::function<bool()> isAuthenticated = [api] { return api->IsAuthenticated(); };
    const Platform::CancellationToken uncancelled;
    const bool isTooLate = co_await controller.WaitUntilOrTimeout(isAuthenticated, uncancelled, SessionPatience);
    if (isTooLate) {
        Explain("guild_list_away");
        co_return;
    }
    const auto found = co_await controller.ReqGuildList(true);
    if (found) SetupCells(*found, true);
}

void UIGuildListViewController::Explain(const char* key) {
    TView().whyNothing->SetText(screens.Say(key));
    TView().nothingFound->SetActive(guilds.empty());
}

Task<> UIGuildListViewController::SearchGuildAsync() {
    TView().nameInputField->Deactivate();
    const auto found =
        co_await GuildController::Instance(GetEngine())->ReqGuildSearchList(TView().nameInputField->GetText());
    if (found) SetupCells(*found, false);
}

void UIGuildListViewController::SetupCells(const std::vector<Metagame::GuildData>& found, bool areSuggestions) {
    guilds.clear();
    for (const auto& guild : found) guilds.push_back(std::make_shared<Metagame::GuildData>(guild));
    hasSuggestion = false;
    if (areSuggestions && !GuildController::Instance(GetEngine())->HasGuild()) {
        const int32_t trophies = screens.services.caches.PlayerCache.Trophies();
        const auto suggested = std::ranges::find_if(guilds, [trophies](const auto& guild) {
            return guild->JoinStatus == Metagame::GuildJoinStatus::NONE && guild->Metadata.Min <= trophies;
        });
        hasSuggestion = suggested != guilds.end();
        if (hasSuggestion) std::rotate(guilds.begin(), suggested, suggested + 1);
    }
    Explain(areSuggestions ? "guild_none_yet" : "guild_nothing_found");
    TView().enhanceScroll->Reload();
}

float UIGuildListViewController::RowSize(const Platform::RowList&, int row) {
    return IsLarge(row) ? FirstRowHeight : RowHeight;
}

Platform::SceneObject& UIGuildListViewController::RowView(Platform::RowList& list, int row) {
    const auto guild = guilds.at(static_cast<size_t>(row));
    Platform::SceneObject& view = list.Take(IsLarge(row) ? *TView().firstCell : *TView().cellTemplate);
    const bool mayJoin = !GuildController::Instance(GetEngine())->HasGuild();
    view.Get<UIGuildListViewCell>()->SetupCell(*guild, mayJoin, [this, guild] { ShowGuild(guild); });
    return view;
}

// Opens the guild's popup. Updates the list afterwards, because the player might have asked to join the guild.
void UIGuildListViewController::ShowGuild(const std::shared_ptr<Metagame::GuildData>& guild) {
    const auto refresh = Platform::WhileAlive(this, [this] { TView().enhanceScroll->RefreshVisible(); });
    hub.PresentViewController(screens.Create(GuildInfoRequest{hub, guild, refresh}));
}

// Opens the popup in which the player creates a guild. Afterwards, shows the new guild's page.
void UIGuildListViewController::CreateGuildCreatePopupView() {
    const auto refresh = [&controller = *GuildController::Instance(GetEngine())](bool hasChanged) {
        if (hasChanged && controller.HasGuild()) controller.ForceRefresh(typeid(UIGuildMainView));
    };
    hub.PresentViewController(screens.Create(GuildCreateRequest{hub.Wallet(), founding, refresh}));
}

}  // namespace Marrowvale
