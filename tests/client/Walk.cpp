#include "tests/client/Walk.h"

#include "app/Doors.h"
#include "core/Doors.h"
#include "core/Game.h"
#include "core/ServerOption.h"
#include "engine/assets/Archive.h"
#include "engine/http/Http.h"
#include "engine/platform/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Screen.h"
#include "engine/prefs/Prefs.h"
#include "engine/render/Drawing.h"
#include "engine/text/Font.h"
#include "engine/ui/TextInput.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Types.h"
#include "libs/utilities/WorkerPool.h"
#include "protocol/Login.h"
#include "rules/items/ItemRows.h"
#include "server/Deployment.h"
#include "server/Samples.h"
#include "tests/client/Mishaps.h"
#include "tests/client/Publication.h"
#include "tests/client/PublisherLine.h"
#include "tests/client/ServerLine.h"
#include "tests/client/Tutorial.h"
#include "tests/client/gallery/Faults.h"
#include "tests/driver/Sight.h"
#include "tests/driver/Statics.h"
#include "tests/rules/Tables.h"
#include "ui/platform/marivel/Novakit.h"

#include <filesystem>
#include <fstream>
#include <iomanip>
#include <sstream>

namespace game {

namespace {

constexpr double kLongWait = 60, kShortWait = 5, kDay = 86400;  // seconds of the game's time
constexpr const char* kHasQuit = "The client has quit.";

float NumberOf(const Text& word) {
    float number;
    if (!TryParse(word, number)) throw FormatError(Format("\"{0}\" is no number.", word));
    return number;
}

void FailOn(const Array<Text>& faults) {
    Text lines = "";
    for (const Text& fault : faults) lines += fault + "\n";
    if (!faults.IsEmpty()) throw InvalidOperation(lines.Trim());
}

Vector2 PlaceOf(const Text& x, const Text& y) {
    return {NumberOf(x), Screen::Size().Y - NumberOf(y)};
}

/// Whether a component of this class, or an object of this name, is drawn.
bool IsOnScreen(const Text& name) {
    auto isDrawn = [](const SceneObject& object) {
        return std::ranges::any_of(SeeAll(), [&](const Seen& seen) { return seen.What->Object().IsWithin(object); });
    };
    for (const Handle<Component>& component : World::FindAll<Component>()) {
        if ((component->ClassName() == name || component->Object().Name() == name) && isDrawn(component->Object())) return true;
    }
    return false;
}

/// Without a window no frame draws, and what goes wrong in drawing would go unnoticed. Nothing is painted.
void DrawUnseen() {
    Drawing drawing;
    DrawAll(drawing);
}

void SelectWhatIsTyped() {
    for (const Handle<TextInput>& field : World::FindAll<TextInput>()) {
        if (field->HasFocus()) field->SelectAll();
    }
}

void LeaveOutLaterHeroes(GameSettingContext& tables, uint32_t last) {
    Array<TreasureSetting> left;
    for (Row<TreasureSetting> row : tables.Treasures) {
        if (row->ArticleType != ArticleType::Hero || row->ArticleId <= last) left.Add(*row);
    }
    Fill(tables.Treasures, left);
}

bool TellsToken(const Array<LogLine>& log) {
    const Text token = novakit::Novakit::Token();
    return !token.IsEmpty() && std::ranges::any_of(log, [&](const LogLine& line) { return line.Message.Contains(token); });
}

/// Leaves out the line of C++ with which `what()` begins: it says nothing about a walk.
Text MessageOf(const std::exception& failure) {
    auto* own = dynamic_cast<const NX::Error*>(&failure);
    return own ? own->Message() : Text(failure.what());
}

}  // namespace

/// The deployment of `./dev run`, reached without sockets.
struct Walk::Surroundings {
    Text Packed;
    server::Deployment Deployment;
    ServerLine Line {Deployment.Game()};
    game::Mishaps Mishaps {Line, Deployment.Game()};
    game::Publication Publication;
    PublisherLine Pages {Deployment.Publisher()};
    Http::Script Web {[this](const HttpCall& call) { return Answer(call); }};

    Surroundings(const Text& packed, const server::GameServerOptions& options)
        : Packed(packed), Deployment(packed, Platform::ShippedData(), options) {}

    HttpAnswer Answer(const HttpCall& call) {
        if (std::optional<HttpAnswer> answer = Pages.Answer(call)) return *answer;
        if (Mishaps.Fails(call.Address)) return {.Result = HttpResult::StatusError, .Status = 503, .Error = "Not now"};
        std::string_view address = call.Address.View().substr(0, call.Address.View().find('?'));
        std::string_view path = address.substr(std::min(address.find('/', address.find("//") + 2), address.size()));
        if (call.Method == "HEAD") {
            std::error_code error;
            const uint64_t size = std::filesystem::file_size(std::string(Packed + path), error);
            if (!error) return {.Headers = {{"Content-Length", Format("{0}", size)}}};
        }
        Bytes content = address.starts_with("file://")
                            ? ReadFile(path)
                            : Publication.Find(path, [this](std::string_view packed) { return Deployment.Find(packed); });
        if (content.IsNull()) return {.Result = HttpResult::StatusError, .Status = 404, .Error = "Not found"};
        const Text size = Format("{0}", content.Count());
        return {.Content = call.Method == "HEAD" ? Bytes() : std::move(content), .Headers = {{"Content-Length", size}}};
    }
};

struct Walk::Verb {
    /// The words of a line. Those in capitals stand for its arguments.
    std::string_view Form;
    void (*Run)(Walk& walk, const Words& arguments);

    std::optional<Words> Match(const Words& words) const {
        const Words form = Text(Form).Split(" ");
        if (form.Count() != words.Count()) return std::nullopt;
        Words arguments;
        for (uint32_t i = 0; i < form.Count(); ++i) {
            if (form[i] == form[i].ToUpper()) {
                arguments.Add(words[i]);
            } else if (form[i] != words[i]) {
                return std::nullopt;
            }
        }
        return arguments;
    }
};

std::span<const Walk::Verb> Walk::Verbs() {
    // clang-format off
    static constexpr Verb kVerbs[] {
        {"player NAME", [](Walk& walk, const Words& a) {
            if (walk._surroundings) throw InvalidOperation("The player is chosen before anything else.");
            walk._player = a[0];
        }},
        {"begin on DATE at TIME", [](Walk& walk, const Words& a) {
            if (walk._surroundings) throw InvalidOperation("The time is chosen before anything else.");
            if (!DateTime::TryParse(a[0] + "T" + a[1] + "Z", walk._begin)) throw FormatError("A time is like 2026-12-31 at 23:00.");
            walk.Engine.SetUtc(walk._begin);
        }},
        {"follow FILE", [](Walk& walk, const Words& a) {
            walk.PlayFile((std::filesystem::path(walk._files.Last().View()).parent_path() / a[0].View()).string());
        }},
        {"start again",             [](Walk& walk, const Words&)   { walk.StartAgain({}); }},
        {"start again in DAYS days", [](Walk& walk, const Words& a) { walk.StartAgain(TimeSpan::Days(NumberOf(a[0]))); }},
        {"before the launch",       [](Walk&, const Words&)        { *static_cast<bool*>(ServerOption::Instance->FindField("_useBeforehand").Address) = true; }},
        {"story GROUP",             [](Walk&, const Words& a)      { Doors::Story(static_cast<uint32_t>(NumberOf(a[0])), 1, {}); }},
        {"press TARGET",            [](Walk& walk, const Words& a) { walk.Press(a[0]); }},
        {"press TARGET until WINDOW", [](Walk& walk, const Words& a) {
            for (int presses = 0; presses < 100 && !IsOnScreen(a[1]); ++presses) {
                walk.Press(a[0]);
                walk.Pass(0.5);
            }
            walk.WaitFor("It does not come.", kShortWait, [&] { return IsOnScreen(a[1]); });
        }},
        {"keep pressing TARGET until WINDOW", [](Walk& walk, const Words& a) {
            walk.WaitFor("It does not come.", 5 * kLongWait, [&] {
                if (!Sight().Find(a[0]).IsEmpty()) walk.Press(a[0]);
                return IsOnScreen(a[1]);
            });
        }},
        {"obey",                    [](Walk& walk, const Words&)   { ObeyTutorial(walk, {}); }},
        {"obey TARGET",             [](Walk& walk, const Words& a) { ObeyTutorial(walk, a[0]); }},
        {"hold TARGET SECONDS",     [](Walk& walk, const Words& a) { walk.Hold(a[0], NumberOf(a[1])); }},
        {"type TARGET TEXT",        [](Walk& walk, const Words& a) { walk.Type(a[0], a[1]); }},
        {"choose TARGET OPTION",    [](Walk& walk, const Words& a) { walk.Choose(a[0], a[1]); }},
        {"drag TARGET to TARGET",   [](Walk& walk, const Words& a) { walk.DragTo(a[0], a[1]); }},
        {"drag TARGET RIGHT UP",    [](Walk& walk, const Words& a) { walk.Drag(a[0], {NumberOf(a[1]), NumberOf(a[2])}); }},
        {"back",                    [](Walk& walk, const Words&)   { walk.PressBack(); }},
        {"pass SECONDS",            [](Walk& walk, const Words& a) { walk.Pass(NumberOf(a[0])); }},
        {"wait WINDOW",             [](Walk& walk, const Words& a) { walk.WaitFor("It does not come.", kLongWait, [&] { return IsOnScreen(a[0]); }); }},
        {"wait WINDOW SECONDS",     [](Walk& walk, const Words& a) { walk.WaitFor("It does not come.", NumberOf(a[1]), [&] { return IsOnScreen(a[0]); }); }},
        {"gone WINDOW",             [](Walk& walk, const Words& a) { walk.WaitFor("It stays.", kLongWait, [&] { return !IsOnScreen(a[0]); }); }},
        {"expect TEXT",             [](Walk& walk, const Words& a) { walk.WaitFor("No text says so.", kShortWait, [&] { return walk.Sees(a[0]); }); }},
        {"expect no TEXT",          [](Walk& walk, const Words& a) { walk.WaitFor("A text says so.", kShortWait, [&] { return !walk.Sees(a[0]); }); }},
        {"picture NAME",            [](Walk& walk, const Words& a) { walk.Screenshot(Format("{0}/{1}.png", walk._pictures, a[0])); }},
        {"list",                    [](Walk& walk, const Words&)   { walk.Settle(); walk._out << Sight().Describe() << '\n'; }},
        {"check home",              [](Walk& walk, const Words&)   { walk.CheckHome(); }},

        {"tap X Y",                 [](Walk& walk, const Words& a) { walk.Engine.Press(PlaceOf(a[0], a[1])); walk.Engine.Release(); }},
        {"touch X Y",               [](Walk& walk, const Words& a) { walk.Engine.Press(PlaceOf(a[0], a[1])); }},
        {"move X Y",                [](Walk& walk, const Words& a) { walk.Engine.DragTo(PlaceOf(a[0], a[1])); }},
        {"release",                 [](Walk& walk, const Words&)   { walk.Engine.Release(); }},
        {"keys TEXT",               [](Walk& walk, const Words& a) { walk.Engine.Type(a[0]); walk.Engine.PressKey(Key::Enter); }},
        {"erase",                   [](Walk& walk, const Words&)   { SelectWhatIsTyped(); walk.Engine.PressKey(Key::Backspace); }},
        {"escape",                  [](Walk& walk, const Words&)   { walk.Engine.PressBack(); }},
        {"settle",                  [](Walk& walk, const Words&)   { walk.Settle(); DrawUnseen(); }},

        {"delay reply SECONDS",     [](Walk& walk, const Words& a) { walk._surroundings->Mishaps.DelayReply(NumberOf(a[0])); }},
        {"lose reply",              [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.LoseReply(); }},
        {"lose request",            [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.LoseRequest(); }},
        {"refuse request NUMBER",   [](Walk& walk, const Words& a) { walk._surroundings->Mishaps.Refuse(static_cast<uint32_t>(NumberOf(a[0]))); }},
        {"drop connection",         [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.DropConnection(0); }},
        {"drop connection for SECONDS", [](Walk& walk, const Words& a) { walk._surroundings->Mishaps.DropConnection(NumberOf(a[0])); }},
        {"break records",           [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.BreakRecords(1); }},
        {"break records TIMES times", [](Walk& walk, const Words& a) { walk._surroundings->Mishaps.BreakRecords(static_cast<int>(NumberOf(a[0]))); }},
        {"fail archive",            [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.FailArchive(0); }},
        {"fail archive after COUNT", [](Walk& walk, const Words& a) { walk._surroundings->Mishaps.FailArchive(static_cast<int>(NumberOf(a[0]))); }},
        {"draw heroes up to ID",    [](Walk&, const Words& a) {
            const auto last = static_cast<uint32_t>(NumberOf(a[0]));
            LeaveOutLaterHeroes(Service<GameSettingContext>(), last);
            LeaveOutLaterHeroes(const_cast<GameSettingContext&>(server::SampleTables()), last);
        }},
        {"charge player",           [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.ChargePlayer(); }},
        {"new tables",              [](Walk& walk, const Words&)   { walk._surroundings->Deployment.Game().Send(New<M2C_ReloadXML>()); walk.Settle(); }},
        {"new tables with NEW for OLD", [](Walk& walk, const Words& a) {
            walk._surroundings->Publication.ChangeText(a[1], a[0]);
            walk._surroundings->Deployment.Game().Send(New<M2C_ReloadXML>());
            walk.Settle();
        }},
        {"new archive",             [](Walk& walk, const Words&)   { walk._surroundings->Publication.RenewArchive(); }},
        {"end session",             [](Walk& walk, const Words&)   { walk._surroundings->Deployment.Game().Send(New<M2C_Disconnect>()); walk.Settle(); }},
        {"next day",                [](Walk& walk, const Words&)   { walk._surroundings->Mishaps.NoteLeap(kDay); walk.Engine.Advance(0, kDay); }},
    };
    // clang-format on
    return kVerbs;
}

Walk::Walk(Text packed, Text pictures, std::ostream& out)
    : Driver(server::kSampleTime), _begin(server::kSampleTime), _packed(std::move(packed)), _pictures(std::move(pictures)), _out(out) {
    std::filesystem::create_directories(std::string(_pictures));
    std::filesystem::remove(std::string(_pictures + "/failed.png"));
    Font::SetDefault({});
}

Walk::~Walk() {
    World::Clear();
}

Array<Text> Walk::Split(const Text& line) {
    std::istringstream in {std::string(line)};
    Array<Text> words;
    for (std::string word; (in >> std::ws).peek() != '#' && in >> std::quoted(word);) words.Add(word);
    return words;
}

bool Walk::IsWaiting() {
    return _surroundings && (_surroundings->Line.IsBusy() || _surroundings->Pages.IsBusy());
}

bool Walk::Play(const Text& file) {
    return Try([&] { PlayFile(file); });
}

bool Walk::Improvise(const Text& file, const std::function<std::optional<Text>()>& next) {
    return Try([&] {
        std::ofstream script {std::string(file)};
        _files.Add(file);
        for (int number = 1; const std::optional<Text> line = next(); ++number) {
            script << *line << std::endl;
            PlayLine(*line, number);
        }
    });
}

bool Walk::Try(const std::function<void()>& play) {
    try {
        play();
        if (Application::IsQuitting()) throw InvalidOperation(kHasQuit);
        return true;
    } catch (const std::exception& failure) {
        const Text why = MessageOf(failure), screen = Sight().Describe();
        _out << why << (why.Contains(screen) ? Text("") : "\n" + screen) << '\n';
        for (const Text& error : TakeErrors()) _out << "Logged: " << error << '\n';
        Engine.Screenshot(_pictures + "/failed.png");
        _out << "See " << _pictures << "/failed.png\n";
        return false;
    }
}

void Walk::PlayFile(const Text& file) {
    const Bytes script = ReadFile(file);
    if (script.IsNull()) throw IoError("There is no walk " + file);
    if (_files.Contains(file)) throw FormatError(file + " follows itself.");
    _files.Add(file);
    int number = 0;
    for (const Text& line : Text(AsText(script)).Split("\n")) PlayLine(line, ++number);
    _files.RemoveAt(_files.Count() - 1);
}

void Walk::PlayLine(const Text& line, int number) {
    const Text file = _files.Last();
    try {
        if (const Words words = Split(line); !words.IsEmpty()) PlayWords(words);
    } catch (const std::exception& failure) {
        throw InvalidOperation(Format("{0}:{1}: {2}\n{3}", file, number, line.Trim(), MessageOf(failure)));
    }
}

void Walk::PlayWords(const Words& words) {
    if (Application::IsQuitting() && words[0] != "start") throw InvalidOperation(kHasQuit);
    Text known = "";
    for (const Verb& verb : Verbs()) {
        known += Format("\n  {0}", verb.Form);
        const std::optional<Words> arguments = verb.Match(words);
        if (!arguments) continue;
        if (!_surroundings && words[0] != "player" && words[0] != "follow" && words[0] != "begin")
            Start({.Player = SampleNamed(_player), .Time = _begin});
        verb.Run(*this, *arguments);
        return CheckLog();
    }
    throw FormatError("A line is one of these:" + known);
}

void Walk::CheckLog() {
    if (!_surroundings) return;
    Array<Text> faults;
    const Array<LogLine> log = Engine.TakeLog();
    for (const Fault& fault : FindLogFaults(log)) {
        if (!_surroundings->Mishaps.Explain(fault.What)) faults.Add(fault.ToText());
    }
    for (const Text& request : _surroundings->Mishaps.TakeSpentTwice()) faults.Add(request + " has spent twice for one press.");
    if (TellsToken(log)) faults.Add("The log holds the player's token.");
    FailOn(faults);
}

void Walk::CheckHome() {
    if (!HomeCheck::IsAtHome()) throw InvalidOperation("This is not the home screen.");
    Array<Text> faults;
    PassUntil([&] { return _surroundings->Line.OnItsWay().IsEmpty(); }, kLongWait);
    const auto isClean = [&] {
        if (!HomeCheck::IsAtHome()) return true;
        faults = _home.FindLeftovers(_surroundings->Mishaps.FailedArchives());
        return faults.IsEmpty();
    };
    PassUntil(isClean, kLongWait);
    if (!HomeCheck::IsAtHome()) return;  // what a late reply or a new day has opened is no leftover
    if (!_surroundings->Mishaps.HasLostReply()) faults.AddRange(HomeCheck::FindDifferences(_surroundings->Deployment.Game().Player()));
    FailOn(faults);
}

void Walk::Start(server::GameServerOptions options) {
    options.SaveFile = Folder.Path + "/player.records";
    Platform::Settings().ShippedData = Folder.Path + "/deployment";
    _surroundings = std::make_unique<Surroundings>(_packed, options);
    BuiltIn::Use(Archive::OpenFolder(_packed + "/Resources", "Assets/Resources/"));
    ConnectDoors();
    World::LoadScene("Scene/Splash");
    Settle();
}

void Walk::StartAgain(TimeSpan later) {
    const DateTime now = _surroundings->Deployment.Game().Now();
    World::Clear();
    CheckLog();
    // What is still being loaded would end with the process. Here it arrives, and logs that its archives are missing.
    WorkerPool::Instance().WaitUntilIdle();
    Engine.Step(1, 0);
    Engine.TakeLog();
    Prefs::Save();
    Game::Clear();
    ResetStatics();
    _surroundings = {};
    Start({.Time = now + later});
}

void Walk::WaitFor(const Text& failure, double seconds, const std::function<bool()>& isSo) {
    const double end = Clock::RealNow() + seconds;
    while (!isSo()) {
        if (Clock::RealNow() > end) throw InvalidOperation(failure);
        Pass(0.1);
    }
    Settle();
}

}  // namespace game
