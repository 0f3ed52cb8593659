#include "app/Doors.h"
#include "app/StartTimer.h"
#include "app/SystemMessage.h"
#include "core/BuildSettings.h"
#include "core/GData.h"
#include "core/Game.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/platform/QTMHelper.h"
#include "engine/Run.h"
#include "engine/assets/Archive.h"
#include "engine/http/Http.h"
#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/platform/UserFiles.h"
#include "engine/platform/Window.h"
#include "engine/render/Stage.h"
#include "engine/template/Template.h"
#include "engine/ui/Panel.h"
#include "libs/utilities/CommandLineArgs.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Types.h"
#include "server/Deployment.h"
#include "settings/Captions.h"
#include "tools/scenes/ToolScenes.h"

#include <filesystem>
#include <iostream>

// The client. `./dev run` starts it with --serve, which brings the servers of a development build into the same process; without that it
// plays on the deployment that its options file names.

using namespace game;

namespace {

struct Option {
    std::string_view Name, Value, Meaning;  // `Value` is empty for a switch
    double Least = 0;
};
constexpr std::string_view kNumber = "NUMBER";
constexpr Option kOptions[] {
    {"--serve", "FOLDER", "play on a server of its own, with the packed content of this folder"},
    {"--player", "NAME", "with --serve: begin as a sample player; the saved one is kept beside it"},
    {"--scene", "NAME", "begin a scene for writers or testers in place of the game:"},
    {"--screenshot", "FILE", "open no window; save a picture of the title, or with --player of the home screen, and end"},
    {"--after", kNumber, "the seconds from there to the screenshot (3)"},
    {"--or-picture", "FILE", "where no window can open: save such a picture, tell how to play, and end"},
    {"--time-start", "", "open no window; press on into the game, tell how long that took, and end"},
    {"--width", kNumber, "the width of the window in pixels (1280)", 1},
    {"--height", kNumber, "the height of the window in pixels (720)", 1},
    {"--help", "", "print these lines"},
};

void PrintHelp() {
    std::cout << "lindenhall [options]\n";
    for (const Option& option : kOptions) {
        std::cout << Format("  {0,-13}{1,-8}{2}\n", option.Name, option.Value, option.Meaning);
        if (option.Name == "--player") std::cout << Format("{0,23}{1}\n", "", server::SampleNames());
        if (option.Name != "--scene") continue;
        for (const ToolScene& scene : ToolScenes()) std::cout << Format("{0,23}{1,-10} {2}\n", "", scene.Name, scene.Meaning);
    }
}

/// Tells what is wrong with the arguments and what to do about it; empty when all is well.
Text FindMistake(const Array<Text>& args) {
    for (uint32_t i = 1; i < args.Count(); ++i) {
        auto option = std::ranges::find(kOptions, args[i].View(), &Option::Name);
        if (option == std::end(kOptions)) return Format("There is no option '{0}'. --help lists those that there are.", args[i]);
        if (option->Value.empty()) continue;
        ++i;
        const Text value = i < args.Count() ? args[i] : Text("");
        double number;
        bool fits =
            option->Value == kNumber ? TryParse(value, number) && number >= option->Least : !value.IsEmpty() && !value.StartsWith("--");
        if (!fits) return Format("{0} needs a value: {0} {1}, {2}.", option->Name, option->Value, option->Meaning);
        if (option->Name == "--player" && !(args.Contains("--serve") && server::FindSample(value)))
            return Format("--player needs --serve and one of these names: {0}.", server::SampleNames());
        if (option->Name == "--scene" && std::ranges::find(ToolScenes(), value.View(), &ToolScene::Name) == ToolScenes().end())
            return Format("There is no scene '{0}'. --help lists those that there are.", value);
    }
    return "";
}

bool HasOption(std::string_view name) {
    return CommandLineArgs::Environment().Args().Contains(name);
}

/// The value after an option; null without the option.
Text OptionOf(std::string_view name) {
    const Array<Text>& args = CommandLineArgs::Environment().Args();
    const auto option = std::ranges::find(args, name, &Text::View);
    return option != args.end() && option + 1 != args.end() ? option[1] : Text();
}

template <class T>
T NumberOf(std::string_view name, T otherwise) {
    T value;
    return TryParse(OptionOf(name), value) ? value : otherwise;
}

bool hasNoPicture = false;

/// Saves what a player sees some seconds after the start, and ends the program.
Routine TakeScreenshot() {
    hasNoPicture = true;  // until it is saved: the program may end before, like one that can't reach its server
    if (!HasOption("--scene")) co_await (HasOption("--player") ? StartTimer::ReachGame() : StartTimer::ReachStartButton());
    if (StartTimer::HasFailed) Log::Error("The client did not get that far. The picture shows where it has stopped.");
    co_await RealSeconds {NumberOf("--after", 3.0)};
    const bool isAsked = HasOption("--screenshot");
    Text file = OptionOf(isAsked ? "--screenshot" : "--or-picture");
    hasNoPicture = !Capture().Save(file);
    if (hasNoPicture) Log::Error("The picture cannot be written: " + file);
    if (!hasNoPicture && !isAsked) {
        std::cout << Format(
            "There is no display, so {0} shows what a player would see. ./dev virtual opens a window on a virtual screen.\n", file);
    }
    Application::Quit();
}

/// Fetches the pages of the deployment without a browser, since they need no player.
void FetchPagesOf(const Text& deployment) {
    Browser::Instead = [deployment, visits = Array<HttpRequest>()](const Text& address) mutable {
        if (!address.StartsWith(deployment + "/")) return false;
        visits.RemoveIf([](const HttpRequest& visit) { return visit.IsDone(); });
        visits.Add(Http::Get(address));
        return true;
    };
}

Routine TellUnsaved(Text reason) {
    co_await RealSeconds {0.5};  // after the alert of the refused request, which has no reason
    AlertWnd::Create({}, FormatString(TextId("Popups.NotSaved"), reason));
}

/// Starts the servers of a development build. False when the saved player is damaged and nobody agrees to begin anew.
bool Serve(std::optional<server::Deployment>& deployment, const Text& packed, const SystemMessage& message) {
    Platform::Settings().ShippedData = Platform::UserData() + "/deployment";
    const server::GameServerOptions options {
        .SaveFile = Platform::UserData() + "/player.records",
        .Player = server::FindSample(OptionOf("--player")),
        .Unsaved = server::Sample::Fresh,
        .Time = std::nullopt,
        .Seed = MersenneTwister().Next(),
        .CannotSave = [](const Text& reason) { engine::Post([reason] { GData::StartRoutine(TellUnsaved(reason)); }); }};
    try {
        deployment.emplace(packed, Platform::ShippedData(), options);
    } catch (const server::DamagedSave& damage) {
        if (!message.Ask(SystemMessage::PlayerDamaged, damage.Message(), SystemMessage::BeginAnew)) return false;
        server::SaveFile(options.SaveFile).PutAside();
        return Serve(deployment, packed, message);
    }
    if (const Text& file = deployment->Game().DamagedFile(); !file.IsEmpty()) message.Tell(SystemMessage::SaveDamaged, file);
    FetchPagesOf(deployment->Publisher().Address);
    return true;
}

/// Claims the player's files and, with --serve, starts the servers. False when the program can't go on; the player then knows why.
bool Prepare(std::optional<server::Deployment>& deployment, const Text& packed, const SystemMessage& message) {
    const bool serves = HasOption("--serve");
    try {
        if (!ClaimFolder(Platform::UserData())) {
            message.Tell(SystemMessage::AlreadyRunning);
            return false;
        }
        return !serves || Serve(deployment, packed, message);
    } catch (const IoError& error) {
        // A mere client gets along without saving, but without what was saved it would begin another player.
        std::error_code ignored;  // a folder above it may be closed to the user
        const bool goesOn = !serves && std::filesystem::is_directory(std::string(Platform::UserData()), ignored);
        if (!goesOn) message.Tell(SystemMessage::CannotSave, error.Message());
        return goesOn;
    }
}

/// Why the packed content can't be used; empty when all is well.
Text FindWhyUnreadable(const Text& packed) {
    const bool serves = HasOption("--serve");
    if (ReadFile(packed + "/Resources/build.json").IsNull())
        return Format(serves ? "There is no packed content in {0}. This makes it: ./dev pack {0}"
                             : "Lindenhall's files are missing in {0}. Please install it again.",
                      packed);
    if (serves || IsTrusted(packed)) return "";
    return Format("Lindenhall's files may have been changed: {0} belongs to somebody else, or everybody can write there.", packed);
}

/// What is wrong with the program's own files, without which the player would see a black screen or a silent title; empty if nothing is.
Text FindDamage() {
    const Log::Capture log;
    BuildSettings::Get();
    const auto need = [](const auto& asset, const char* path) {
        if (!asset) Log::Error(Format("There is no {0}.", path));
    };
    for (const char* scene : {"Scene/Splash", "Scene/Title"}) need(BuiltIn::Load<Scene>(scene), scene);
    for (const char* layout : {"GUI/Common/PermanentControl", "GUI/Common/AlertWnd", "GUI/Loading/SettingLoadScreen",
                               "GUI/Loading/BundleLoadScreen", "GUI/ServerStatusDetect/ServerStatusDetectOverlay"}) {
        need(BuiltIn::Load<Template>(layout), layout);
    }
    const Array<LogLine> lines = log.Lines();
    const auto fault = std::ranges::find(lines, engine::LogLevel::Error, &LogLine::Level);
    return fault == lines.end() ? Text("") : fault->Message;
}

void StartForGood(Routine routine) {
    Handle<SceneObject> host = World::Make("Host");
    host->KeepAcrossScenes();
    host->Add<Panel>()->Start(std::move(routine));
}

void LoadFirstScene() {
    if (!StartToolScene(OptionOf("--scene"))) World::LoadScene("Scene/Splash");
    if (HasOption("--time-start")) return StartForGood(StartTimer::Run());
    if (!engine::Window::Get()) StartForGood(TakeScreenshot());
}

}  // namespace

int main() {
    const Array<Text>& args = CommandLineArgs::Environment().Args();
    if (args.Contains("--help")) {
        PrintHelp();
        return 0;
    }
    if (Text mistake = FindMistake(args); !mistake.IsEmpty()) {
        std::cerr << mistake << '\n';
        return 2;
    }

    // The program's own files are packed ones too: content/ holds only the sources of their pictures and sounds.
    const Text packed = HasOption("--serve") ? OptionOf("--serve") : Platform::ShippedData();
    // Where neither is set, a window could still open on the text console.
    const bool hasDisplay = !(Text(std::getenv("DISPLAY")) + Text(std::getenv("WAYLAND_DISPLAY"))).IsEmpty();
    const bool isShown = !HasOption("--screenshot") && !HasOption("--time-start") && (hasDisplay || !HasOption("--or-picture"));
    if (const Text reason = FindWhyUnreadable(packed); !reason.IsEmpty()) {
        SystemMessage("", isShown).Tell(SystemMessage::ProgramDamaged, reason);
        return 2;
    }
    Platform::Settings().ProgramData = packed;
    Game::NxLogger::Init();  // first, since the servers log too

    const SystemMessage message(packed, isShown);
    if (const Text damage = FindDamage(); !damage.IsEmpty()) {
        message.Tell(SystemMessage::ProgramDamaged, damage);
        return 1;
    }
    std::optional<server::Deployment> deployment;
    if (!Prepare(deployment, packed, message)) return 1;

    ConnectDoors();
    Application::BeforeFirstScene(&Game::BeforeSceneLoad);
    const float width = NumberOf("--width", 1280.0f), height = NumberOf("--height", 720.0f);
    const RunOptions options {
        .Title = "Lindenhall", .Size = {width, height}, .IsShown = isShown, .NeedsWindow = !HasOption("--or-picture")};
    const bool hasRun = Guard("Lindenhall", "Run", [&] { Run(options, &LoadFirstScene); });

    QTMHelper::Instance = {};
    Browser::Instead = {};
    Game::Clear();
    if (const Text failure = Application::Failure(); !failure.IsEmpty()) {
        message.Tell(SystemMessage::ProgramDamaged, failure);
        return 1;
    }
    return !hasRun || hasNoPicture || StartTimer::HasFailed;
}
