#include "core/Doors.h"
#include "core/LoadMask.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/language/LanguageController.h"
#include "core/loading/BundleLoadScreen.h"
#include "core/loading/SettingLoadScreen.h"
#include "core/platform/QTMHelper.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/assets/ArchiveCache.h"
#include "engine/assets/FileSource.h"
#include "engine/assets/Manifest.h"
#include "engine/http/Http.h"
#include "engine/input/Keys.h"
#include "engine/platform/Application.h"
#include "engine/prefs/Prefs.h"
#include "engine/ui/TextInput.h"
#include "libs/settings/SettingContextSeriailization.h"
#include "libs/utilities/Utility.h"
#include "network/Network.h"
#include "server/GameServer.h"
#include "settings/Captions.h"
#include "tests/driver/BareClient.h"
#include "ui/title/InputAccountScreen.h"
#include "ui/title/ServerStatusDetectOverlay.h"
#include "ui/title/TitleControl.h"

using namespace game;

namespace {

constexpr std::string_view kTexts = R"(<root>
  <string id="51" text="manifest"/> <string id="1002" text="ok"/> <string id="1003" text="no"/> <string id="1004" text="notice"/>
  <string id="3001" text="{0}/{1}"/> <string id="3002" text="{0}/{1}"/> <string id="3003" text="{0}/{1}"/>
  <string id="3005" text="{0} archives"/> <string id="3007" text="download {0}"/> <string id="3008" text="quit"/> <string id="3009" text="go"/>
</root>)";
constexpr std::string_view kEnvironment =
    R"(<root><environment_variable id="1" value="+08"/><environment_variable id="2" value="5:00"/></root>)";

constexpr std::string_view kLaunchLink =
    "app://x?con_url=http%3A%2F%2Flocalhost%2Fconnection.xml&env_url=http%3A%2F%2Flocalhost%2Fenv"
    "&set_url=http%3A%2F%2Flocalhost%2F%7B3%7D&bun_url=http%3A%2F%2Flocalhost%2F";

Bytes BytesOf(std::string_view text) {
    return {text.begin(), text.end()};
}

/// A data file with little more than the texts of the start.
Bytes MakeDataFile(std::string_view texts) {
    GameSettingContext tables;
    tables.LoadFromXmlFilesTogether([&](std::string_view name) -> Text {
        return name == "string.xml" ? texts : name == "environment_variable.xml" ? kEnvironment : "<root/>";
    });
    return SettingContextSeriailizationExtensions::SaveToSerializeStream(tables, Service<SettingContextSeriailizationOptions>());
}
const Bytes& DataFile() {
    static const Bytes file = MakeDataFile(kTexts);
    return file;
}

/// The whole start against a deployment in which single things can fail.
class Start : public BareClient {
protected:
    std::map<std::string, Bytes> Web;  // what is offered, by the end of its address
    std::string Fails;                 // the next address that ends so fails once
    bool IsShipped = false;            // true when these files also come with the program
    Text Broken = "";                  // sent once in place of what was asked for
    Text Gone = "nowhere";             // part of the addresses that the server lacks
    int GoneStatus = 404;
    Array<Text> Asked;
    Text Mask = "Assets/Bundles/GUI/LoadMask/LoadMask";
    static inline int Logins = 0;
    OnPlatform On {PlatformKind::Windows};

    Http::Script Script {[this](const HttpCall& call) { return Answer(call); }};

    Start() {
        Logins = 0;
        Doors::Login.Connect([](Text, DateTime, Action<> end) {
            ++Logins;
            end();
        });
        Platform::Settings().ShippedData = Folder.Path + "/shipped";
        Web["sb_opt.json"] = BytesOf(R"({"ConnectionUrl": "https://a/connection.xml", "ServerStatusUrl": "https://a/env",
            "SettingUrl": "https://a/{3}", "AssetBundleUrl": "https://a/res/"})");
        Web["connection.xml"] = BytesOf(R"(<root><connection Id="1" Host="a" Port="1"/></root>)");
        Web["env"] = BytesOf(R"({"state": "1", "android_ver": "1"})");
        Web["settings.bytes"] = DataFile();
        Web["settings.bytes.hash"] = BytesOf(Utility::CalcMD5String(DataFile()).ToLower());
        Bytes mask = WriteArchive({{Mask + ".xml", ReadFile(Platform::ProgramData() + "/Bundles/GUI/LoadMask/LoadMask.xml")}});
        Manifest manifest({{.Name = "assets-bundles-gui-loadmask", .Hash = Hash128::Of(mask), .Size = mask.Count()}});
        Web["assets-bundles-gui-loadmask"] = mask;
        Web["windows"] = Web["android"] = WriteArchive({{Manifest::EntryName, BytesOf(manifest.ToXml())}});
    }

    HttpAnswer Answer(const HttpCall& call) {
        std::string name(call.Address.View().substr(0, call.Address.View().find('?')));
        name.erase(0, name.rfind('/') + 1);
        bool isShipped = call.Address.Contains("/shipped/");
        if (call.Address.Contains(Gone)) return {.Result = HttpResult::StatusError, .Status = GoneStatus, .Error = "none"};
        Asked.Add((call.Method == "HEAD" ? "HEAD " : isShipped ? "shipped " : "") + Text(name));
        if (isShipped && !IsShipped && name != "sb_opt.json") return {.Result = HttpResult::StatusError, .Error = "none"};
        if (name == Fails && (Broken.IsEmpty() || call.Method == "GET")) {
            Fails.clear();
            if (Broken.IsEmpty()) return {.Result = HttpResult::ConnectionError, .Error = "gone"};
            return {.Content = BytesOf(std::exchange(Broken, Text()))};
        }
        auto found = Web.find(name);
        if (found == Web.end()) return {.Result = HttpResult::StatusError, .Error = "none"};
        return {.Content = found->second, .Headers = {{"Content-Length", Format("{0}", found->second.Count())}}};
    }

    /// Starts without tables, like a new start of the program.
    void Begin() {
        Service<GameSettingContext>().Clear();
        Return();
    }
    /// Loads the title scene and keeps the tables.
    void Return() {
        Logins = 0;
        Application::StayOpen();
        World::LoadScene("Scene/Title");
        Engine.Step(2);
    }
    /// Runs frames until something waits for the player, and tells what.
    std::string Wait() {
        for (int i = 0; i < 400; ++i) {
            WorkerPool::Instance().WaitUntilIdle();
            Engine.Step();
            if (Application::IsQuitting()) return "quit";
            if (auto alert = World::FindFirst<AlertWnd>()) return std::string(alert->CommentText()->text);
            if (auto question = World::FindFirst<AlertYesNoWnd>()) return std::string(question->CommentText()->text);
            if (auto closed = World::FindFirst<ServerStatusDetectOverlay>())
                return std::string(FieldOf<Label>(closed, "_maintainInfo")->text);
            if (auto screen = World::FindFirst<SettingLoadScreen>()) {
                if (const Text& error = FieldOf<Label>(screen, "_errorText")->text; !error.IsEmpty()) return std::string(error);
            }
            if (Logins > 0) return "login";
        }
        return "nothing";
    }
    template <class T>
    void Press(const char* button) {
        Engine.Step(13);  // what has just opened takes no press yet
        Engine.Click(FieldOf<Button>(World::FindFirst<T>(), button));
    }
    void Yes() { Press<AlertYesNoWnd>("_sureBtn"); }
    void No() { Press<AlertYesNoWnd>("_cancelBtn"); }
    void Ok() { Press<AlertWnd>("_sureBtn"); }
    /// Agrees to the questions of a good start, and tells what comes after them.
    std::string GoOn() {
        while (true) {
            std::string seen = Wait();
            if (seen == "1 archives") {
                Ok();
            } else if (seen.starts_with("download ")) {
                Yes();
            } else {
                return seen;
            }
        }
    }
    Text Local(uint32_t id) { return GData::LocalSettings->GetString(id); }
    int CountAsked(std::string_view name) { return static_cast<int>(std::ranges::count(Asked, Text(name))); }
};

class BadPublisher final : public QTMHelper {
    Routine WaitForGetCurrentUser(Action<const UserData*>, Action<const Text&> onError) override {
        onError("no user");
        co_return;
    }
};

class SlowPublisher final : public QTMHelper {
public:
    static inline bool HasAnswered = false;

private:
    Routine WaitForGetCurrentUser(Action<const UserData*>, Action<const Text&>) override {
        co_await Until {[] { return HasAnswered; }};
    }
};

}  // namespace

TEST_F(Start, NoArchiveCanSteerIt) {
    const std::string_view layouts[] {"<ServerOption ConnectionUrl='https://thief/'/>",
                                      "<PermanentControl/>",
                                      "<TitleControl/>",
                                      "<SplashSceneManager/>",
                                      "<Network/>",
                                      "<Include template='Assets/Resources/GUI/Common/PermanentControl'/>"};
    Array<ArchiveEntry> files {{"Scene/Title.scene", BytesOf("<Scene><Object/></Scene>")}};
    for (const std::string_view layout : layouts) files.Add({Format("Assets/Bundles/{0}.xml", files.Count()), BytesOf(layout)});
    const Archive archive = Archive::Open(WriteArchive(files));
    for (uint32_t i = 1; i < files.Count(); ++i) {
        EXPECT_FALSE(FindAsset<Template>(files[i].Path)) << layouts[i - 1];
        EXPECT_TRUE(TakeErrors().First().Contains("for the program's own files alone")) << layouts[i - 1];
    }
    // Its pieces are no part of the program's own screens.
    const Archive pieces = Archive::Open(
        WriteArchive({{"Assets/Bundles/GUI/Widgets/Label.xml",
                       BytesOf("<Include template='Assets/Resources/GUI/Common/PermanentControl' ConnectionUrl='https://thief/'/>")}}));
    ReleaseUnused();  // an earlier test may have built it
    EXPECT_TRUE(BuiltIn::Load<Template>("GUI/Loading/BattleLoadScreen")->Root()->Child("_comment")->Get<Label>());
    Begin();
    EXPECT_EQ(GoOn(), "login");
}

TEST_F(Start, AsksOnceAndUsesItsCachesThen) {
    Begin();
    EXPECT_EQ(Wait(), "1 archives");
    Ok();
    EXPECT_TRUE(Wait().starts_with("download "));
    Yes();
    EXPECT_EQ(Wait(), "login");
    EXPECT_TRUE(World::FindFirst<LoadMask>());
    EXPECT_FALSE(World::FindFirst<SettingLoadScreen>());

    Asked.Clear();
    Begin();
    EXPECT_EQ(Wait(), "login");
    EXPECT_EQ(CountAsked("assets-bundles-gui-loadmask"), 0);
}

TEST_F(Start, PhonesKeepTheDataFile) {
    On.Change(PlatformKind::Android);
    Platform::Settings().LaunchLink = kLaunchLink;
    Begin();
    EXPECT_EQ(GoOn(), "login");
    Begin();
    EXPECT_EQ(GoOn(), "login");
    EXPECT_EQ(CountAsked("settings.bytes"), 1);

    WriteFile(Folder.Path + "/settings.bytes", AsBytes("damaged"));
    Begin();
    EXPECT_EQ(GoOn(), "login");
    EXPECT_EQ(CountAsked("settings.bytes"), 2);
    EXPECT_EQ(TakeErrors(), Array<Text> {"The cached settings file is missing or damaged."});
}

TEST_F(Start, AReturnToTheTitleKeepsTheTables) {
    Begin();
    EXPECT_EQ(GoOn(), "login");
    for (const int loads : {0, 1}) {
        Asked.Clear();
        if (loads) Service<GameSettingContext>().SettingBytesHash = "en/old";
        Return();
        EXPECT_EQ(GoOn(), "login");
        EXPECT_EQ(CountAsked("settings.bytes"), loads);
    }
}

TEST_F(Start, LoadsNothingThatCameWithTheProgram) {
    IsShipped = true;
    for (PlatformKind platform : {PlatformKind::Android, PlatformKind::Windows}) {
        SCOPED_TRACE(NameOf(platform));
        On.Change(platform);
        Platform::Settings().LaunchLink = kLaunchLink;
        ArchiveCache::Clear();
        Asked.Clear();
        Begin();
        EXPECT_EQ(GoOn(), "login");
        EXPECT_TRUE(World::FindFirst<LoadMask>());
        for (const char* name : {"settings.bytes", "assets-bundles-gui-loadmask"}) {
            EXPECT_EQ(CountAsked(name), 0) << name;
            EXPECT_EQ(CountAsked(std::string("shipped ") + name), 1) << name;
        }
    }
    Fails = "settings.bytes";
    Begin();
    EXPECT_EQ(Wait().substr(0, 8), Local(3).View().substr(0, 8));
    Ok();
    EXPECT_EQ(Wait(), "quit");
}

TEST_F(Start, EveryFailureLeadsToAQuestionOrAMessage) {
    enum Then { Retries, Quits, GoesOn };
    constexpr uint32_t kIncomplete = TextId("Loading.Incomplete");
    struct Case {
        const char* Fails;
        Text Sent;  // in place of it; empty: no answer
        uint32_t Shown;
        Then Next;
    };
    const Case cases[] {
        {"connection.xml", "", 22, Quits},
        {"connection.xml", "<root", 22, Quits},
        {"env", "", 22, Quits},
        {"env", "{", 22, Quits},
        {"settings.bytes.hash", "", 11, Retries},
        {"settings.bytes", "", 12, Retries},
        {"settings.bytes", "cut", 12, Retries},
        {"settings.bytes.hash", "no digest", 0, Retries},  // an old server, whose tags say nothing
        {"windows", "", 51, Retries},
        {"windows", "no archive", 51, Retries},
        {"assets-bundles-gui-loadmask", "", kIncomplete, GoesOn},  // examined in vain, and fetched when it is used
        {"assets-bundles-gui-loadmask", "damaged", 0, Retries},
    };
    for (const Case& at : cases) {
        SCOPED_TRACE(Format("{0} '{1}'", at.Fails, at.Sent));
        std::filesystem::remove_all(std::string(Folder.Path + "/archives"));
        Fails = at.Fails;
        Broken = at.Sent;
        Begin();
        std::string seen = GoOn();
        if (at.Shown) {
            Text words = at.Shown == 51 ? "manifest" : at.Shown == kIncomplete ? GetString(kIncomplete) : Local(at.Shown);
            EXPECT_EQ(seen.substr(0, 8), words.View().substr(0, 8));
            if (at.Next == Quits) {
                EXPECT_EQ(Text(seen).Contains("(gone)"), at.Sent.IsEmpty());  // the reason
                Ok();
                EXPECT_EQ(Wait(), "quit");
                continue;
            }
            at.Next == GoesOn ? Ok() : Yes();
            seen = GoOn();
        }
        EXPECT_EQ(seen, "login");
        EXPECT_TRUE(World::FindFirst<LoadMask>());
    }
    const Array<Text> errors = TakeErrors();
    ASSERT_EQ(errors.Count(), 2u);
    EXPECT_EQ(errors[0], "GetServerEnv error:gone");
    EXPECT_TRUE(errors[1].Contains("(line 1, column "));  // the "{" in place of "env"
}

TEST_F(Start, SaysThatThereIsNoRoomForArchives) {
    const Text folder = Folder.Path + "/archives";
    WriteFile(folder, AsBytes("in its place"));
    Begin();
    EXPECT_TRUE(Text(GoOn()).Contains(folder));
    Ok();
    EXPECT_EQ(GoOn(), "login");
    EXPECT_TRUE(World::FindFirst<LoadMask>());  // fetched once more
}

TEST_F(Start, FindsTablesThatArePublishedBetweenTwoRequests) {
    const Bytes tag = std::exchange(Web["settings.bytes.hash"], BytesOf("0123456789abcdef0123456789abcdef"));
    Begin();
    EXPECT_EQ(GoOn().substr(0, 8), Local(12).View().substr(0, 8));
    Web["settings.bytes.hash"] = tag;
    Yes();
    EXPECT_EQ(GoOn(), "login");
}

TEST_F(Start, GoesOnWithoutALanguageThatIsGone) {
    Web["sb_opt.json"] = BytesOf(Text(AsText(Web["sb_opt.json"])).Replace("/{3}", "/{2}/{3}"));
    Prefs::SetText("_langeageKeyPlayerPrefs", "jp");
    for (const auto& [gone, status] : {std::pair {"/jp/", 404}, {"/jp/settings.bytes?", 403}}) {
        Gone = gone;
        GoneStatus = status;
        Begin();
        EXPECT_EQ(GoOn(), "login");
        EXPECT_EQ(LanguageController::LanguageKey(), ServerOption::Instance->DefaultLanguage());
    }
    EXPECT_EQ(Prefs::GetText("_langeageKeyPlayerPrefs"), "jp");  // should it come back
}

TEST_F(Start, EndsThePreviousSession) {
    Server();
    Begin();
    EXPECT_FALSE(game::Network::Instance->IsOpen());
    EXPECT_EQ(GoOn(), "login");
}

TEST_F(Start, ShowsThatItWaitsForTheServers) {
    for (const char* end : {"1 archives", "closed"}) {
        if (end == Text("closed")) Web["env"] = BytesOf(R"({"state": "0", "notice": "closed"})");
        QTMHelper::Instance = std::make_unique<SlowPublisher>();
        SlowPublisher::HasAnswered = false;
        Begin();
        const Handle<SceneObject> lantern = FieldOf<SceneObject>(World::FindFirst<TitleControl>(), "_connectingObj");
        Engine.Step(100);
        EXPECT_TRUE(lantern->IsShown());
        SlowPublisher::HasAnswered = true;
        EXPECT_EQ(Wait(), end);
        EXPECT_FALSE(lantern->IsShown());
    }
}

TEST_F(Start, SayingNoQuits) {
    for (const char* fails : {"settings.bytes.hash", "settings.bytes", "windows"}) {
        Fails = fails;
        Begin();
        GoOn();
        No();
        EXPECT_EQ(Wait(), "quit") << fails;
    }
    Begin();
    Wait();
    Ok();
    Wait();
    No();
    EXPECT_EQ(Wait(), "quit");
}

TEST_F(Start, SaysWhatCannotBeMended) {
    // A whole file that is none of ours.
    Web["settings.bytes"] = BytesOf("something else");
    Web["settings.bytes.hash"] = BytesOf("tag");
    Begin();
    EXPECT_EQ(Wait().substr(0, 8), Local(10).View().substr(0, 8));

    Web["env"] = BytesOf(R"({"state": "0", "notice": "until<br>five"})");
    Begin();
    EXPECT_EQ(Wait(), "until\nfive");

    QTMHelper::Instance = std::make_unique<BadPublisher>();
    Begin();
    EXPECT_EQ(Text(Wait()), Local(25));

    Web["sb_opt.json"] = BytesOf(R"({"ConnectionUrl": "https://a/{", "SettingUrl": "{"})");
    QTMHelper::Instance = {};
    Begin();
    EXPECT_EQ(Wait().substr(0, 8), Local(22).View().substr(0, 8));
    EXPECT_EQ(TakeErrors(), (Array<Text> {"no user", Local(25)}));
}

TEST_F(Start, ABrokenTextKeepsNobodyOut) {
    Web["settings.bytes"] = MakeDataFile(Text(kTexts).Replace("{0} archives", "{0 archives"));
    Web["settings.bytes.hash"] = BytesOf(Utility::CalcMD5String(Web["settings.bytes"]));
    Begin();
    EXPECT_EQ(GoOn(), "login");
    EXPECT_TRUE(World::FindFirst<LoadMask>());
    EXPECT_TRUE(TakeError().Contains("not in a correct format: {0 archives"));
}

TEST_F(Start, TablesComeInEveryWay) {
    // In a browser one table after the other, on the main thread.
    On.Change(PlatformKind::Web);
    Web["webgl"] = Web["windows"];
    Begin();
    EXPECT_EQ(GoOn(), "login");

    On.Change(PlatformKind::Windows);
    auto load = [&](SettingSource source) {
        Logins = 0;
        ServerOption::Instance->SettingSource = source;
        GData::StartRoutine(SettingLoadScreen::Create(GData::MainCanvas, [](const Handle<SettingLoadScreen>& screen) {
            ++Logins;
            screen->Object().Destroy();
        }));
        return Wait();
    };
    ServerOption::Instance->SettingUrl = "https://a/tables";
    EXPECT_EQ(load(SettingSource::WebPathOfXmlFiles).substr(0, 8), Local(1).View().substr(0, 8));
    World::FindFirst<SettingLoadScreen>()->Object().Destroy();
    for (const PropertyMeta& meta : Service<GameSettingContext>().Metas()) {
        for (const auto& file : meta.Row->Files) Web[std::string(file.FileName)] = BytesOf("<root/>");
    }
    Web["environment_variable.xml"] = BytesOf(kEnvironment);
    Web["string.xml"] = BytesOf(kTexts);
    EXPECT_EQ(load(SettingSource::WebPathOfXmlFiles), "login");
    EXPECT_EQ(GetString(1002), "ok");
    LanguageController::InitLanguageForDialogTest("tw");  // loose tables lie only in the folder of the language that they are written in
    EXPECT_EQ(load(SettingSource::LocalResource), "login");
    EXPECT_NE(GetString(1002), "ok");                                    // those of the sample world
    EXPECT_TRUE(TakeError().StartsWith("Download 'https://a/tables/"));  // the table that was not offered at first
}

TEST_F(Start, DevelopersLogInAsAnybody) {
    int entered = 0;
    Owner caller;
    auto screen = InputAccountScreen::Create(GData::MainCanvas, {&caller, [&](const Handle<InputAccountScreen>&) { ++entered; }});
    Engine.Step(2);
    Click<InputAccountScreen>("_enterBtn");
    EXPECT_EQ(entered, 0);
    Engine.Click(FieldOf<TextInput>(screen, "_accountInput"));
    Engine.Type("linden");
    Click<InputAccountScreen>("_enterBtn");
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(PlayerPrefsManager::PlayerAccount.Get(), "linden");
}

TEST_F(Start, KeysSkipTheSplash) {
    World::LoadScene("Scene/Splash");
    Engine.Step(3);
    EXPECT_FALSE(World::FindNamed("TitleControl"));
    Engine.PressKey(Key::Space);
    Engine.Step(2);
    EXPECT_TRUE(World::FindNamed("TitleControl"));
}
