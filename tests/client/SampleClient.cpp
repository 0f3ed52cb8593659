#include "tests/client/SampleClient.h"

#include "app/Doors.h"
#include "core/GData.h"
#include "core/Game.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/language/LanguageController.h"
#include "core/platform/QTMHelper.h"
#include "core/screen/ScreenExtension.h"
#include "engine/platform/Files.h"
#include "engine/platform/Screen.h"
#include "libs/settings/SettingIO.h"
#include "server/Publisher.h"
#include "server/Wording.h"
#include "tests/client/PublisherLine.h"
#include "tests/client/ServerLine.h"
#include "tools/packer/TablePacker.h"
#include "ui/home/MainWnd.h"
#include "ui/home/bar/MainBar.h"
#include "ui/shared/screens/MainScreen.h"

namespace game {

namespace {

/// The tables of one language, which all clients of a process share. They are loaded anew only after a test has filled one of them.
class SharedTables {
public:
    static void Lend(const Text& language) {
        static auto& all = *new std::map<Text, SharedTables>;
        SharedTables& shared = all[language];
        if (!shared._tables || shared._loaded != shared.Stored()) shared.Load(language);
        GameSettingContext::TimeZone = shared._timeZone;
        Game::Lend(*shared._tables);
    }

private:
    std::unique_ptr<GameSettingContext> _tables;
    std::vector<std::shared_ptr<TableRows>> _loaded;
    std::vector<std::unique_ptr<GameSettingContext>> _former;  // what outlives a test may borrow their texts
    int32_t _timeZone = 0;

    void Load(const Text& language) {
        _former.push_back(std::exchange(_tables, TablePacker(Platform::ProgramData() + "/Resources/setting").Load(language)));
        _loaded = Stored();
        _timeZone = GameSettingContext::TimeZone;
    }
    std::vector<std::shared_ptr<TableRows>> Stored() const {
        std::vector<std::shared_ptr<TableRows>> stored;
        for (const PropertyMeta& meta : _tables->Metas()) stored.push_back(meta.Table(*_tables).Stored());
        return stored;
    }
};

}  // namespace

struct SampleClient::Surroundings {
    server::GameServer Server;
    ServerLine Line {Server};
    server::Publisher Publisher {Server, "https://publisher.test"};
    PublisherLine Pages {Publisher};
    /// The whole web: the publisher, the connection list and local files.
    Http::Script Web {[this](const HttpCall& call) -> HttpAnswer {
        if (call.Address.StartsWith("file://")) {
            Bytes file = ReadFile(call.Address.Replace("file://", ""));
            if (!file.IsNull()) return {.Content = std::move(file)};
        }
        if (std::optional<HttpAnswer> answer = Pages.Answer(call)) return *answer;
        if (!call.Address.Contains("connection.xml")) return {.Result = HttpResult::ConnectionError, .Error = "Tests have no web."};
        Text list = SettingIO::WriteXml<ConnectionSetting>(Array {Publisher.Connection()}, "connection");
        return {.Content = Bytes(list.View().begin(), list.View().end())};
    }};

    explicit Surroundings(const Text& player) : Server({.Player = SampleNamed(player.IsEmpty() ? "new" : player)}) {}
};

SampleClient::SampleClient(const ClientOptions& options)
    : Driver(server::kSampleTime), _surroundings(std::make_unique<Surroundings>(options.Player)), Server(_surroundings->Server) {
    Screen::Set(options.ScreenSize);
    Font::SetDefault({});
    SharedTables::Lend(options.Language);
    GData::SetServerTime(Server.Now());
    MainWnd::_funUpDownBtnShow = true;
    ConnectDoors();
    SetStage();
    ServerOption::Instance->ConnectionSource = ConnectionSource::ConnectionXmlUrl;
    const server::Publisher& publisher = _surroundings->Publisher;
    ServerOption::Instance->QTMSdkParameter.Set({.AppId = publisher.AppId, .QtmAuthUrl = publisher.Address});
    Platform::Settings().ShippedData = Folder.Path + "/deployment";
    WriteFile(Platform::ShippedData() + "/" + publisher.DomainFile, AsBytes(publisher.DomainDocument()));
    QTMHelper::Initialize();
    while (_surroundings->Pages.IsBusy()) Engine.Step(1, 0);
    // Of the log so far, a test finds only the warnings and errors.
    for (const LogLine& line : Engine.TakeLog()) {
        if (line.Level != engine::LogLevel::Info) Log::Write(line.Level, line.Message);
    }
    ScreenExtension::Start();

    LanguageController::InitLanguageForDialogTest(options.Language);
    auto& language = Service<LanguageController>();
    language.Initialize();
    Await(language.LoadLanguageUse({}));
    Await(GData::PermanentControl->CreateLoadMask());

    if (const auto language = server::LanguageOfPath(Format("/{0}/", options.Language)))
        Server.Change([&](server::Player& player) { server::NoteLanguage(player, *language); });
    if (!options.Player.IsEmpty()) LogIn(*this);
    if (options.HasMainBar) ShowMainBar();
    Server.TakeRequests();
    Engine.TakeDeviceCalls();
}

void SampleClient::ShowMainBar() {
    if (MainScreen::Instance) return;
    Await(MainScreen::Load(GData::MainCanvas));
    Await(MainScreen::Instance->LoadMainBar());
    MainScreen::Instance->Bar()->CheckOpenWnd({});
}

void SampleClient::HoldReplies(double seconds) {
    _surroundings->Line.HoldBack(seconds);
}

SampleClient::~SampleClient() {
    World::Clear();
}

bool SampleClient::IsWaiting() {
    return _surroundings->Line.IsBusy() || _surroundings->Pages.IsBusy();
}

}  // namespace game
