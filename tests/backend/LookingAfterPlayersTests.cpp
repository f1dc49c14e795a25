#include <regex>
#include <set>
#include <thread>

#include "backend/storage/Connection.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "tests/backend/Device.h"
#include "tests/backend/SocialFixture.h"

namespace Backend {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

constexpr const char* Document = "docs/looking-after-players.md";

// Returns the document's commands: its indented paragraphs.
std::vector<std::string> ReadCommands() {
    std::vector<std::string> commands;
    bool isInCommand = false;
    std::istringstream text(Platform::ReadFile(Document));
    for (std::string line; std::getline(text, line);) {
        const bool isCode = line.starts_with("    ");
        if (isCode && !isInCommand) commands.emplace_back();
        if (isCode) commands.back() += line.substr(4) + "\n";
        isInCommand = isCode;
    }
    return commands;
}

std::string Replace(std::string text, const std::string& from, const std::string& to) {
    for (size_t at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
        text.replace(at, from.size(), to);
    return text;
}

bool Contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// Writes the player's choice into a command. The command must contain the example that it replaces.
std::string FillIn(const std::string& command, const std::string& example, const std::string& choice) {
    EXPECT_THAT(command, HasSubstr(example));
    return Replace(command, example, choice);
}

// All rows of the database, as texts such as "seats player=a7d4d9a2... earnings=20 ", and the names of all tables.
using TableRows = std::multiset<std::string>;

TableRows ReadRows(const std::filesystem::path& file) {
    const Connection connection = Connect(file, std::chrono::seconds(10), IfMissing::Fail);
    const auto read = [&](const std::string& sql, auto use) {
        sqlite3_stmt* prepared = nullptr;
        if (sqlite3_prepare_v2(connection.get(), sql.c_str(), -1, &prepared, nullptr) != SQLITE_OK)
            Fail(connection.get());
        const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
        while (sqlite3_step(prepared) == SQLITE_ROW) use(prepared);
    };
    const auto textOf = [](sqlite3_stmt* row, int column) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
        return std::string(text ? text : "NULL");
    };
    TableRows rows;
    read("SELECT name FROM sqlite_schema WHERE type = 'table'", [&](sqlite3_stmt* found) {
        const std::string table = textOf(found, 0);
        rows.insert(table);
        read("SELECT * FROM " + table, [&](sqlite3_stmt* row) {
            std::string text = table + " ";
            for (int column = 0; column < sqlite3_column_count(row); ++column)
                text += std::string(sqlite3_column_name(row, column)) + "=" + textOf(row, column) + " ";
            rows.insert(text);
        });
    });
    return rows;
}

class OwnersCommandsTest;

struct Task {
    const char* name;
    const char* part;  // a part of the command by which the test finds it, even if the text around it changes
    void (OwnersCommandsTest::*check)(const std::string& command);

    friend void PrintTo(const Task& task, std::ostream* out) { *out << task.name; }
};

// Runs the commands of the document as a server's owner would: with the real programs, in a folder like the server's
// checkout, and while the back-end is running and people are online.
class OwnersCommandsTest : public SocialTest, public testing::WithParamInterface<Task> {
protected:
    OwnersCommandsTest() {
        std::filesystem::create_directories(checkout / "local");
        std::filesystem::create_directory_symlink(folder.path, checkout / "local/backend");
        std::filesystem::create_directory_symlink(std::filesystem::current_path() / "tools", checkout / "tools");
        PlayWithoutBots();
        for (auto* player : {&ann, &bob, &cara, &dan, &eve}) *player = Enter();
        // A week later, the players have results of last week, and there is a tournament.
        for (auto* player : {&ann, &bob}) {
            (*player)->Ask("metagame.playerHandler.getPlayer");
            Pass(std::chrono::seconds(1));  // otherwise, their random ids would decide who ranks higher
        }
        UpdatePlayers(R"(softCurrency = 1000, hardCurrency = 500, tours = '{"Tour1": {}, "Tour2": {}}')");
        Pass(std::chrono::days(8));
        for (auto* player : {&ann, &bob, &cara, &dan, &eve}) {
            (*player)->ComeBack();
            (*player)->token = Get<std::string>(LogIn(CustomIdOf(**player)).body, "token");
            (*player)->FinishFirstLessons();
        }
        Rename(*ann, "Annabella");
        Rename(*bob, "Bobby B.");
        FillFriendsAndClubs();
        FillLetters();
        FillMatches();
        backend->Settle();
    }

    static void Rename(Client& player, const char* name) {
        player.Ask("metagame.playerHandler.changeName", {{"name", name}, {"requestId", "rename"}});
    }
    void Say(const Member& member, const std::string& guildId, const std::string& text) {
        ChatLine line(backend->SocialPort(), member.token);
        const object content = {{"MessageType", 0}, {"MessageContent", text}, {"SenderName", "me"}};
        const object message = {{"channel_id", line.Join(guildId)}, {"content", Platform::Json::Write(content)}};
        EXPECT_TRUE(line.Ask("channel_message_send", message).contains("channel_message_ack"));
    }
    static std::string Found(Client& leader, const char* name, bool isOpen) {
        const object founded = Call(leader, "createGuild", {{"name", name}, {"desc", "Bad"}, {"open", isOpen}});
        return Get<std::string>(Get<object>(founded, "data"), "guild_id");
    }
    static void Help(Client& helper, Client& other) {
        Call(other, "reqGuildHelp", {});
        const std::string guildId =
            Get<std::string>(Get<object>(other.Ask("metagame.playerHandler.getPlayer"), "player"), "guildId");
        const object info = Call(helper, "guildInfo", {{"guild_id", guildId}});
        for (const auto& member : Get<boost::json::array>(info, "members")) {
            const auto& one = member.as_object();
            if (Get<std::string>(one, "public_id") == other.publicId)
                Call(helper, "sendGuildHelp", {{"req_key", Get<std::string>(one, "request_message_key")}});
        }
    }
    static void Befriend(Client& one, const Client& other) {
        one.Ask("metagame.friendsHandler.addFriend", {{"target_names", boost::json::array{other.publicId}}});
    }
    static void SignUp(Client& player) {
        player.Ask("metagame.eventsHandler.tournamentSignUp", {{"league", "beginner"}, {"forceGems", false}});
    }
    void FillFriendsAndClubs() {
        Befriend(*ann, *bob);
        Befriend(*cara, *ann);
        Befriend(*cara, *dan);
        club = Found(*ann, "Bob's Aces", false);
        for (auto* player : {&bob, &cara}) Call(**player, "joinGuild", {{"guild_id", club}});  // Cara stays a candidate
        const object aboutBob = {{"guild_id", club}, {"target_uid", bob->publicId}};
        Call(*ann, "acceptJoinGuild", aboutBob);
        Call(*ann, "promoteMemeber", aboutBob);
        // The back-end keeps the response for a while. It lists the members.
        Call(*bob, "updateGuild", {{"guild_id", club}, {"desc", "Worse"}, {"requestId", "update"}});
        Help(*ann, *bob);
        Help(*bob, *ann);
        Say(*ann, club, "Hello Bob!");
        Say(*bob, club, "Hello yourself!");
        dansClub = Found(*dan, "Smashers", true);
        Call(*eve, "joinGuild", {{"guild_id", dansClub}});
        Say(*eve, dansClub, "I'm off");
        Call(*dan, "kickUser", {{"guild_id", dansClub}, {"target_uid", eve->publicId}});
    }
    void FillLetters() {
        const auto complain = [](Client& one, const Client& other, const char* text) {
            const object report = {{"targetPublicId", other.publicId}, {"type", "player"}, {"content", text}};
            one.Ask("metagame.reportHandler.saveReport", report);
        };
        complain(*bob, *ann, "She shouts");
        complain(*ann, *dan, "He cheats");
        complain(*eve, *dan, "He swears");
        cara->Ask("metagame.feedbackHandler.saveFeedback", {{"type", "rating"}, {"content", "More arenas!"}});
    }
    void FillMatches() {
        Platform::WriteFile(folder / "codes.json", R"({"GIFT": {"hardCurrency": 5}})");
        for (auto* player : {&ann, &bob}) {
            (*player)->Buy("tennis.gems.1");
            (*player)->Ask("metagame.cdKeyHandler.claimCdKey", {{"cdkey", "GIFT"}});
            const std::string id = "g-" + (*player)->publicId.substr(0, 8);
            (*player)->Ask("metagame.accountsHandler.linkGooglePlayAccount",
                           {{"providerUserId", id}, {"providerUserToken", "test:" + id}});
            Device(**player, Now());  // asks for everything that a game asks for when it starts
        }
        const auto play = [&](Client& winner, Client& loser) {
            FreeAllSlots();
            FindEachOther(winner, loser);
            EXPECT_EQ(asked.teama(0).publicid(), winner.publicId);
            EndMatch("metagame.matchmakingRemote.matchEnded");
            KeepReplay();
        };
        play(*ann, *bob);
        play(*bob, *ann);
        play(*cara, *dan);
        FreeAllSlots();
        FindEachOther(*ann, *cara);
        CancelMatch();
        for (auto* player : {&ann, &bob, &cara}) SignUp(**player);
        FreeAllSlots();
        for (auto* player : {&ann, &bob}) {
            (*player)->Ask("metagame.eventsHandler.findTournamentMatch", {{"burnWorstMatch", false}});
        }
        for (auto* player : {&ann, &bob}) (*player)->ReadUntil("metagame.eventsHandler.tournamentMatchFound");
        EndMatch("metagame.eventsRemote.tournamentMatchEnded");
        FreeAllSlots();
        FindEachOther(*dan, *eve);  // this match goes on
        cara->Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ann->publicId}, {"tour", "Tour1"}});
    }
    // Stores a replay of the latest match, as the match server does.
    void KeepReplay() {
        Gameplay::ReplayInfo replay;
        replay.matchData.matchId = asked.matchid();
        for (const auto& player : {asked.teama(0), asked.teamb(0)}) {
            auto& profile = replay.matchData.profiles.emplace_back();
            profile.playerId = player.publicid();
            profile.name = player.name();
        }
        const std::vector<uint8_t> file = Gameplay::ReplaySerializerUtil::Serialize(replay);
        replays.push_back(asked.matchid() + ".dkr");
        Http("PUT", "/replay/" + replays.back(), {file.begin(), file.end()});
    }
    std::vector<bool> WhichReplaysExist() const {
        std::vector<bool> exist;
        for (const std::string& name : replays) exist.push_back(std::filesystem::exists(folder / "replays" / name));
        return exist;
    }

    // Returns the command that contains this part.
    static std::string Find(const std::string& part) {
        std::vector<std::string> found;
        for (const std::string& command : ReadCommands()) {
            if (Contains(command, part)) found.push_back(command);
        }
        EXPECT_EQ(found.size(), 1u) << Document << " must have one command with: " << part;
        return found.empty() ? "" : found.front();
    }
    // Runs a command in the terminal and returns what it prints.
    std::string RunInTerminal(const std::string& command) const {
        FILE* shell = popen(("cd '" + checkout.path.string() + "' && exec 2>&1\n" + command).c_str(), "r");
        std::string output;
        for (int c = fgetc(shell); c != EOF; c = fgetc(shell)) output += static_cast<char>(c);
        EXPECT_EQ(pclose(shell), 0) << command << output;
        return output;
    }
    // Opens the database, chooses the player, and runs the command there.
    std::string Run(const std::string& command, const Client* chosen = nullptr) const {
        const std::string choice = chosen ? FillIn(Find(Choice), "PUBLIC ID", chosen->publicId) : "";
        Platform::WriteFile(checkout / "commands", choice + command);
        std::string open = Find(Opening);
        open.pop_back();
        return RunInTerminal(open + " < commands");
    }
    TableRows ReadAll() const { return ReadRows(folder / "backend.db"); }
    // Runs the command, and checks that it changes the database's rows in this way and no others. `change` returns a
    // row's new text, or an empty one if the row disappears.
    template <class Change>
    std::string RunAndCompare(const std::string& command, const Client* chosen, Change change) const {
        TableRows expected;
        for (const std::string& row : ReadAll()) {
            if (const std::string changed = change(row); !changed.empty()) expected.insert(changed);
        }
        const std::string output = Run(command, chosen);
        const TableRows after = ReadAll();
        std::vector<std::string> missing, unexpected;
        std::ranges::set_difference(expected, after, std::back_inserter(missing));
        std::ranges::set_difference(after, expected, std::back_inserter(unexpected));
        EXPECT_THAT(missing, IsEmpty());
        EXPECT_THAT(unexpected, IsEmpty());
        return output;
    }
    std::string RunWithoutChange(const std::string& command, const Client* chosen = nullptr) const {
        return RunAndCompare(command, chosen, [](const std::string& row) { return row; });
    }
    static bool IsAccountOf(const Client& player, const std::string& row) {
        return row.starts_with("players publicId=" + player.publicId);
    }
    static std::string MatchesOf(Client& player) {
        return Platform::Json::Write(player.Ask("metagame.matchHandler.matchHistory"));
    }
    // Returns the ids and names in the player's list of friends.
    static std::set<std::string> FriendsOf(Client& player) {
        std::set<std::string> friends;
        const object list = player.Ask("metagame.friendsHandler.listFriends");
        for (const auto& row : list.at("players").as_array()) {
            const object& one = row.as_object();
            friends.insert(Get<std::string>(one, "publicId") + " " + Get<std::string>(one, "name"));
        }
        return friends;
    }

    // The checks of the commands, in the order of the document.

    void OpensWhileTheBackendWrites(const std::string&) {
        const Connection writer = Connect(folder / "backend.db", std::chrono::seconds(10), IfMissing::Fail);
        ASSERT_EQ(sqlite3_exec(writer.get(), "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
        std::jthread later([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            sqlite3_exec(writer.get(), "COMMIT", nullptr, nullptr, nullptr);
        });
        Run("UPDATE players SET trophies = 7 WHERE publicId = @id;\n", bob.get());
        EXPECT_EQ(Get<int32_t>(Get<object>(bob->Ask("metagame.playerHandler.getPlayer"), "player"), "trophies"), 7);
    }
    void FindsPlayers(const std::string& command) {
        const std::string output = RunWithoutChange(std::regex_replace(command, std::regex("%.+%"), "%nabel%"));
        EXPECT_THAT(output, testing::ContainsRegex(ann->publicId + ".*Annabella.*Bob's Aces"));
        EXPECT_THAT(output, Not(HasSubstr(bob->publicId)));
    }
    void ChoosesAPlayer(const std::string& command) {
        EXPECT_THAT(Run(command + "SELECT @id;\n"), HasSubstr("PUBLIC ID"));
        EXPECT_THAT(Run("SELECT @id;\n", ann.get()), HasSubstr(ann->publicId));
    }
    void ShowsComplaints(const std::string& command) {
        const std::string output = RunWithoutChange(command);
        EXPECT_THAT(output, testing::ContainsRegex("Bobby B\\..*She shouts.*Annabella.*" + ann->publicId));
        EXPECT_THAT(output, testing::ContainsRegex("Annabella.*He cheats.*" + dan->publicId));
        EXPECT_THAT(output, HasSubstr("More arenas!"));
    }
    void ShowsChats(const std::string& command) {
        const std::string output = RunWithoutChange(command);
        EXPECT_THAT(output, testing::ContainsRegex("Bob's Aces.*Annabella.*│ Hello Bob! *│.*" + ann->publicId));
        EXPECT_THAT(output, testing::ContainsRegex("Smashers.*I'm off")) << "although Eve has left this club";
    }
    void BansPlayers(const std::string& command) {
        const std::string file = FillIn(command, "EARLIER ID", dan->publicId);
        Platform::WriteFile(folder / "operation.json", FillIn(file, "PUBLIC ID", ann->publicId));
        for (auto* player : {&ann, &dan}) {
            EXPECT_NE((*player)->Ending(), "no data within 10 seconds") << "banned players are thrown out";
            Client later(backend->ConnectorPort());
            const object login = {{"accessToken", (*player)->accessToken}};
            EXPECT_EQ(later.CodeOf("metagame.playerHandler.authenticate", login), "TEN-403");
        }
        bob->Ask("metagame.playerHandler.getPlayer");
        Pass(std::chrono::days(365));
        ann->ComeBack();
    }
    void RenamesAPlayer(const std::string& command) {
        RunAndCompare(command, ann.get(), [&](const std::string& row) {
            return IsAccountOf(*ann, row) ? FillIn(row, "name=Annabella ", "name=Player ") : row;
        });
        EXPECT_THAT(FriendsOf(*bob), testing::Contains(ann->publicId + " Player"));
    }
    void RenamesAClub(const std::string& command) {
        const std::string named = FillIn(FillIn(command, "Old name", "bob''s aces"), "New name", "Ann''s Friends");
        RunAndCompare(named, nullptr, [&](const std::string& row) {
            std::string changed = Replace(row, "Bob's Aces", "Ann's Friends");
            if (!row.starts_with("guilds guildId=" + club)) return row.starts_with("players ") ? changed : row;
            changed = std::regex_replace(changed, std::regex("searchName=\\w*"), "searchName=");
            return FillIn(changed, "description=Worse ", "description= ");
        });
        const auto find = [&](const char* name) {
            return Get<boost::json::array>(Call(*dan, "searchGuilds", {{"name", name}}), "data").size();
        };
        EXPECT_EQ(find("ann"), 1u);
        EXPECT_EQ(find("bob"), 0u);
        // If the new name is taken, nothing happens to either club.
        Platform::WriteFile(checkout / "commands", "");
        const TableRows before = ReadAll();
        const std::string taken = FillIn(FillIn(command, "Old name", "Ann''s Friends"), "New name", "Smashers");
        Platform::WriteFile(checkout / "commands", taken);
        EXPECT_THAT(RunInTerminal(Replace(Find(Opening), "\n", "") + " < commands || true"), HasSubstr("UNIQUE"));
        EXPECT_EQ(ReadAll(), before);
    }
    void ShowsMatches(const std::string& command) {
        const std::string output = RunWithoutChange(command, ann.get());
        // The columns are the state, the fee, whether Ann has won, and the points.
        const std::regex columns("│ (\\d+) *│ [1-9]\\d* *│ (\\d+) *│ (\\d+) *│ (\\d+) *│");
        std::vector<std::string> matches;
        for (std::sregex_iterator row(output.begin(), output.end(), columns), end; row != end; ++row)
            matches.push_back(row->format("$1 $2 $3:$4"));
        EXPECT_THAT(matches, testing::UnorderedElementsAre("1 1 7:3", "1 0 7:3", "2 0 0:0", "1 1 7:3")) << output;
    }
    void GivesCoins(const std::string& command) {
        const int64_t before = ann->Coins();
        RunAndCompare(command, ann.get(), [&](const std::string& row) {
            const std::string coins = "softCurrency=" + std::to_string(before);
            return IsAccountOf(*ann, row) ? FillIn(row, coins, "softCurrency=" + std::to_string(before + 500)) : row;
        });
        EXPECT_EQ(ann->Coins(), before + 500);
    }
    void GivesBackALostAccount(const std::string& command) {
        const std::string lost = ann->publicId, lostToken = ann->accessToken;
        // Players who joined a league in the same millisecond are ranked by their ids, and the command changes an id.
        RunScript(folder.path, "UPDATE seats SET reachedAt = rowid");
        const auto describe = [](Client& player) {
            object account = Get<object>(player.Ask("metagame.playerHandler.getPlayer"), "player");
            account.erase("accounts");  // sign-ins of other platforms, which must be linked again
            return Platform::Json::Write(account) + MatchesOf(player);
        };
        const std::string before = describe(*ann);
        const std::set<std::string> friends = FriendsOf(*bob);
        ann.reset();
        // On the new device, the player doesn't only start the game, but also uses the new account.
        const auto phone = Enter();
        const std::string id = phone->publicId;
        RunScript(folder.path, "UPDATE players SET tours = (SELECT tours FROM players WHERE publicId = '" + lost +
                                   "') WHERE publicId = '" + id + "'");
        Device(*phone, Now());
        Rename(*phone, "Annabella 2");
        Befriend(*phone, *bob);
        SignUp(*phone);
        Call(*phone, "joinGuild", {{"guild_id", club}});
        Call(*bob, "acceptJoinGuild", {{"guild_id", club}, {"target_uid", id}});
        const auto fillIn = [&](const std::string& lostId, const std::string& newId) {
            return FillIn(FillIn(command, "ID OF THE LOST ACCOUNT", lostId), "ID OF THE NEW ACCOUNT", newId);
        };
        for (const std::string& wrong : {command, fillIn(lost, "x"), fillIn("x", id), fillIn(id, lost)})
            EXPECT_THAT(RunWithoutChange(wrong), HasSubstr("Nothing has changed"));

        RunAndCompare(fillIn(lost, id), nullptr, [&](const std::string& row) -> std::string {
            const std::string table = row.substr(0, row.find(' '));
            const bool isLogin = table == "tokens" || table == "socialLogins";
            const bool isClubNews = row.starts_with("posts feed=" + club);
            if (Contains(row, id)) return isLogin || isClubNews ? row : "";
            if (table == "answers") return Contains(row, "player=" + lost) ? "" : row;
            return Contains(row, lost) && (isLogin || table == "links") ? "" : Replace(row, lost, id);
        });
        phone->ComeBack();
        EXPECT_EQ(describe(*phone), Replace(before, lost, id));
        std::set<std::string> sameFriends;
        for (const std::string& one : friends) sameFriends.insert(Replace(one, lost, id));
        EXPECT_EQ(FriendsOf(*bob), sameFriends);
        phone->token = Get<std::string>(LogIn(CustomIdOf(*phone)).body, "token");
        Say(*phone, club, "I'm back!");
        Client found(backend->ConnectorPort());  // the lost device
        EXPECT_EQ(found.CodeOf("metagame.playerHandler.authenticate", {{"accessToken", lostToken}}), "TEN-444");
    }
    void NamesThePageOfTheDownloadPage(const std::string& command) {
        // An editor can't run here. So only check that the file is the one that players see.
        const std::filesystem::path page = command.substr(command.find('/'), command.rfind('\n') - command.find('/'));
        const std::string name = page.filename();
        EXPECT_THAT(Platform::ReadFile("tools/serving/set_up"),
                    testing::AllOf(HasSubstr("store=" + page.parent_path().string() + " "), HasSubstr("page=" + name)));
        EXPECT_THAT(Platform::ReadFile("tools/serving/store/index.html"), HasSubstr("href=\"/store/" + name));
    }
    void CopiesAPlayersData(const std::string& command) {
        RunWithoutChange(command, ann.get());
        const std::string copy = Platform::ReadFile(checkout / "local/data.txt");
        for (const char* own : {"Annabella", "Bobby B.", "Bob's Aces", "Hello Bob!", "He cheats", "code GIFT", "g-",
                                "tennis.gems.1", "winnerTeam", "league", "weekly-cup"})
            EXPECT_THAT(copy, HasSubstr(own));
        for (const char* others : {"She shouts", "Hello yourself!", "He swears", "Smashers"})
            EXPECT_THAT(copy, Not(HasSubstr(others)));
    }
    void DeletesAnAccount(const std::string& command) {
        const std::string id = ann->publicId, token = ann->accessToken;
        const auto namesAnn = [&](const std::string& text) {
            return Contains(text, id) || Contains(text, "Annabella");
        };
        ann.reset();
        std::set<std::string> tables, tablesNamingAnn;
        for (const std::string& row : ReadAll()) {
            tables.insert(row.substr(0, row.find(' ')));
            if (namesAnn(row)) tablesNamingAnn.insert(row.substr(0, row.find(' ')));
        }
        tables.erase("tournaments");
        EXPECT_EQ(tables, tablesNamingAnn) << "This test must fill all tables that contain players' data";
        EXPECT_THAT(RunWithoutChange(command), HasSubstr("No player")) << "the owner forgot to choose a player";
        Client chosen(backend->ConnectorPort());
        EXPECT_THAT(RunWithoutChange(command, &chosen), HasSubstr("No player")) << "the id is empty";
        chosen.publicId = id;
        RunAndCompare(command, &chosen, [&](const std::string& row) -> std::string {
            const std::string table = row.substr(0, row.find(' '));
            if (row.starts_with("guildMembers guildId=" + club + " player=" + bob->publicId))
                return FillIn(Replace(row, id, ""), "type=1", "type=0");  // now Bob leads the club
            if (!namesAnn(row)) return row;
            if (table == "guilds") return Replace(row, id, "");
            if (table == "matches") return Replace(Replace(row, "Annabella", "?"), id, Marrowvale::Defines::EMPTY_UUID);
            return table == "answers" && !Contains(row, "player=" + id) ? row : "";
        });
        EXPECT_EQ(chosen.CodeOf("metagame.playerHandler.authenticate", {{"accessToken", token}}), "TEN-444");
        // The others' games still work.
        EXPECT_THAT(MatchesOf(*bob), HasSubstr(R"("name":"?")"));
        EXPECT_EQ(Get<boost::json::array>(Call(*bob, "guildInfo", {{"guild_id", club}}), "members").size(), 1u);
        Device(*bob, Now());
        // After a day, the back-end deletes its replies to other players.
        Pass(std::chrono::days(1) + std::chrono::seconds(1));
        for (int i = 0; i < 20; ++i) {
            const std::string number = std::to_string(i);
            bob->Ask("metagame.playerHandler.changeAvatar", {{"avatarName", "a" + number}, {"requestId", number}});
        }
        for (const std::string& row : ReadAll()) EXPECT_FALSE(namesAnn(row)) << row;

        EndMatch("metagame.matchmakingRemote.matchEnded");
        Run(command, dan.get());
        for (const std::string& row : ReadAll())
            EXPECT_FALSE(Contains(row, dansClub)) << "nobody else is in it: " << row;
    }
    void DeletesAPlayersReplays(const std::string& command) {
        RunInTerminal(command);
        EXPECT_THAT(WhichReplaysExist(), ElementsAre(true, true, true)) << "the owner forgot to write the id";
        RunInTerminal(FillIn(command, "PUBLIC ID", ""));
        EXPECT_THAT(WhichReplaysExist(), ElementsAre(true, true, true)) << "the id is empty";
        RunInTerminal(FillIn(command, "PUBLIC ID", ann->publicId));
        EXPECT_THAT(WhichReplaysExist(), ElementsAre(false, false, true));
    }
    void DeletesOldReplays(const std::string& command) {
        const auto now = std::filesystem::file_time_type::clock::now();
        std::filesystem::last_write_time(folder / "replays" / replays[0], now - std::chrono::days(367));
        std::filesystem::last_write_time(folder / "replays" / replays[1], now - std::chrono::days(364));
        std::filesystem::last_write_time(folder / "replays" / replays[2], now);
        RunInTerminal(command);
        EXPECT_THAT(WhichReplaysExist(), ElementsAre(false, true, true));
    }

public:
    static constexpr const char *Opening = "sqlite3 ", *Choice = ".parameter set @id";
    static constexpr Task Tasks[] = {
        {"OpenDatabase", Opening, &OwnersCommandsTest::OpensWhileTheBackendWrites},
        {"FindPlayers", "WHERE name LIKE", &OwnersCommandsTest::FindsPlayers},
        {"ChoosePlayer", Choice, &OwnersCommandsTest::ChoosesAPlayer},
        {"ReadComplaints", "FROM letters", &OwnersCommandsTest::ShowsComplaints},
        {"ReadChats", "FROM posts", &OwnersCommandsTest::ShowsChats},
        {"BanPlayers", "\"banned\"", &OwnersCommandsTest::BansPlayers},
        {"RenamePlayer", "UPDATE players SET name", &OwnersCommandsTest::RenamesAPlayer},
        {"RenameClub", "UPDATE guilds SET name", &OwnersCommandsTest::RenamesAClub},
        {"ReadMatches", "FROM matches", &OwnersCommandsTest::ShowsMatches},
        {"GiveCoins", "SET softCurrency", &OwnersCommandsTest::GivesCoins},
        {"GiveBackAccount", "give_back_account", &OwnersCommandsTest::GivesBackALostAccount},
        {"EditPrivacyPage", "sudo nano", &OwnersCommandsTest::NamesThePageOfTheDownloadPage},
        {"CopyData", "copy_data", &OwnersCommandsTest::CopiesAPlayersData},
        {"DeleteAccount", "delete_account", &OwnersCommandsTest::DeletesAnAccount},
        {"DeletePlayersReplays", "grep ", &OwnersCommandsTest::DeletesAPlayersReplays},
        {"DeleteOldReplays", "find ", &OwnersCommandsTest::DeletesOldReplays},
    };

protected:
    TemporaryFolder checkout;
    std::unique_ptr<Member> ann, bob, cara, dan, eve;
    std::string club, dansClub;  // guild ids; Ann and Bob are in the first club
    std::vector<std::string> replays;
};

TEST_P(OwnersCommandsTest, DoesWhatTheTextSaysAndNothingElse) { (this->*GetParam().check)(Find(GetParam().part)); }

INSTANTIATE_TEST_SUITE_P(Document, OwnersCommandsTest, testing::ValuesIn(OwnersCommandsTest::Tasks),
                         [](const auto& test) { return std::string(test.param.name); });

TEST(OwnersCommands, AreAllTested) {
    for (const std::string& command : ReadCommands()) {
        EXPECT_EQ(std::ranges::count_if(OwnersCommandsTest::Tasks,
                                        [&](const Task& task) { return Contains(command, task.part); }),
                  1)
            << "Add a test for this command of " << Document << ":\n"
            << command;
    }
}

}  // namespace
}  // namespace Backend
