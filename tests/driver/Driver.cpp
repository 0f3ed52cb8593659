#include "tests/driver/Driver.h"

#include "core/Doors.h"
#include "core/GData.h"
#include "core/Game.h"
#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/assets/AssetLoader.h"
#include "core/language/LanguageController.h"
#include "core/platform/BrowserSocketProtocolClient.h"
#include "core/platform/PlatformNative.h"
#include "core/platform/QTMHelper.h"
#include "core/screen/ScreenExtension.h"
#include "engine/assets/AssetFiles.h"
#include "engine/input/InputQueue.h"
#include "engine/log/ErrorCalls.h"
#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Screen.h"
#include "engine/prefs/Prefs.h"
#include "engine/render/Atmosphere.h"
#include "engine/scroll/ScrollArea.h"
#include "engine/scroll/ScrollList.h"
#include "engine/template/FieldBinder.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Probability.h"
#include "libs/utilities/WorkerPool.h"
#include "settings/GameSettingContext.h"
#include "state/PurchaserExtensions.h"
#include "tests/driver/SampleContent.h"
#include "tests/driver/Sight.h"
#include "tests/driver/Statics.h"

namespace game {

namespace {

constexpr double kFrame = 1.0 / 30;
constexpr double kPatience = 3;  // seconds that a player waits for a thing to appear

Text NameOf(const Aim& aim) {
    if (aim.Object) return Sight::PathOf(*aim.Object);
    return aim.Name.IsEmpty() ? Text("An object that is not there") : "\"" + aim.Name + "\"";
}

struct Reached {
    Handle<SceneObject> Object;
    Vector2 Pixel;  // from the left bottom corner
};

std::optional<Reached> TryReach(const Aim& aim, Gesture gesture) {
    const Sight sight;
    Handle<SceneObject> object = aim.Object;
    if (!aim.Name.IsEmpty()) {
        Array<Target> found = sight.Find(aim.Name);
        if (found.Count() > 1) found.RemoveIf([&](const Target& it) { return !(gesture == Gesture::Drag ? it.TakesDrag : it.TakesPress); });
        if (found.Count() > 1) throw Unable(aim.From, Format("{0} could be {1} or {2}.", NameOf(aim), found[0].Name, found[1].Name));
        if (!found.IsEmpty()) object = found[0].Object;
    }
    std::optional<Vector2> place = object ? sight.Reach(*object, gesture) : std::nullopt;
    if (!place) return std::nullopt;
    return Reached {object, {place->X, Screen::Size().Y - place->Y}};
}

/// The errors that were logged before: they mostly say why a thing is not there.
Text ErrorsSoFar(const Driver& driver) {
    Text errors;
    for (const LogLine& line : driver.Engine.LogSoFar()) {
        if (line.Level == engine::LogLevel::Error) errors += "\n" + line.Message + engine::CallsOf(line.Message);
    }
    return errors;
}

Reached Reach(Driver& driver, const Aim& aim, Gesture gesture = Gesture::Press) {
    driver.Settle();
    std::optional<Reached> reached;
    const auto isReached = [&] {
        reached = TryReach(aim, gesture);
        return reached && (gesture == Gesture::Drag || TakesPress(reached->Pixel));
    };
    if (!driver.PassUntil(isReached, kPatience)) {
        const char* why = gesture == Gesture::Drag ? " cannot be dragged." : " cannot be pressed.";
        throw Unable(aim.From, NameOf(aim) + why + ErrorsSoFar(driver));
    }
    return *reached;
}

}  // namespace

Unable::Unable(const Caller& from, const Text& why)
    : InvalidOperation(why + "\n" + Sight().Describe()), _whole(Format("{0}:{1}: {2}", from.file_name(), from.line(), Message())) {}

// Each static variable that a test can change needs a line here.
void ResetStatics() {
    GameSettingContext::TimeZone = 0;
    GData::SetServerTime(DateTime(0, DateTimeKind::Utc));
    GData::LocalSettings = {};
    GData::Arrival = {};
    GameDefine::IsR18 = false;
    QTMHelper::Instance = {};
    QTMHelper::MakeOwn = nullptr;
    LanguageController::InitLanguageForDialogTest("");
    AssetLoader::Mount({});
    AssetLoader::NowSceneUse = "";
    AssetLoader::NowSceneHold = {};
    const auto close = [](auto&... doors) { (doors.Connect(nullptr), ...); };
    close(Doors::Battle, Doors::Story, Doors::MainScene, Doors::Login, Doors::Beforehand, Doors::Help, Doors::ItemInfo, Doors::TreasureInfo,
          Doors::EquipInfo, Doors::StickerInfo, Doors::DesignationInfo, Doors::Warehouse, Doors::Shop, Doors::AddAP, Doors::AddBP,
          Doors::MainBarLocks);
    PlatformNative::ConnectInstead = {};
    SocketBridge::Page = std::make_shared<SocketBridge>();
    PurchaserExtensions::WaitConfirmPurchases = Empty;
    Browser::Instead = {};
    Browser::Failed = {};
    Fog::Current = {};
    Application::StayOpen();
    Prefs::Reload();
}

/// What only decorates the screen comes out the same on every run, too.
struct Driver::Chance {
    MersenneTwister Seeded {1};
    Probability::DrawFrom InUse {Seeded};
};

Driver::Driver(DateTime utc) : Engine(utc), _chance(std::make_unique<Chance>()), _platform(Platform::Settings()) {
    Game::NxLogger::Init();
    ResetStatics();
}

Driver::~Driver() {
    World::Clear();
    Game::Clear();
    Screen::Set(ScreenExtension::DefaultDisplayScreen);
    ScreenExtension::Start();
    ResetStatics();
    Platform::Settings() = _platform;
}

void Driver::SetStage() {
    // Open for good, so that nothing is decoded twice.
    static const Archive& builtIn = *new Archive(Archive::Open(SampleContent("Assets/Resources/")));
    static const Archive& bundles = *new Archive(Archive::Open(SampleContent("Assets/", "Assets/Resources/")));
    BuiltIn::Use(builtIn);
    AssetLoader::Mount(bundles, [this](const Text& path, bool all) { return NoteLoad(path, all); });
    World::Make("Options")->Add<ServerOption>();
    _stage = Template::Parse(R"(
        <Object name="Stage">
          <Canvas name="Main"/>
          <Object name="Permanent">
            <with><EscapeManager name="Escape"/><PermanentControl _escape="Escape" _alertCanvas="Alerts"/></with>
            <Canvas name="Alerts" sortLayer="Alert"/>
          </Object>
          <Object name="World"/>
        </Object>)");
    Handle<SceneObject> stage = Duplicate(_stage->Root());
    GData::MainCanvas = stage->Child("Main");
    GData::WorldParent = stage->Child("World");
    Engine.Step();
}

std::shared_ptr<const void> Driver::NoteLoad(const Text& path, bool all) {
    if (!all && !AssetFiles::FindAnywhere(nullptr, path)) Log::Warning(Format("There is no asset '{0}'.", path));
    _loadedUntil = Clock::FrameCount() + 2;
    auto hold = std::make_shared<const Text>(path);
    _holds.push_back(hold);
    return hold;
}

Array<Text> Driver::HeldAssets() const {
    Array<Text> paths;
    for (const auto& hold : _holds) {
        if (auto path = hold.lock()) paths.Add(*path);
    }
    return paths;
}

// Hands

void Driver::Hold(const Aim& aim, double seconds) {
    Engine.Press(Reach(*this, aim).Pixel);
    Pass(seconds);
    Engine.Release();
    Settle();
}

void Driver::Drag(const Aim& aim, Vector2 by) {
    const Vector2 from = Reach(*this, aim, Gesture::Drag).Pixel;
    Engine.Press(from);
    Engine.DragTo(from + by * (Screen::Size().Y / kCanvasHeight));
    Pass(0.2);  // a finger at rest flings nothing
    Engine.Release();
    Settle();
}

void Driver::DragTo(const Aim& aim, const Aim& goal) {
    const Vector2 from = Reach(*this, aim, Gesture::Drag).Pixel;
    const Vector2 to = Engine.PlaceOf(goal.Object ? goal.Object : Reach(*this, goal).Object);
    Drag(aim, (to - from) * (kCanvasHeight / Screen::Size().Y));
}

void Driver::Type(const Aim& input, const Text& text) {
    Handle<TextInput> field = Reach(*this, input).Object->Below<TextInput>();
    if (!field) throw Unable(input.From, NameOf(input) + " takes no text.");
    Press({field, input.From});
    field->SelectAll();
    if (text.IsEmpty()) {
        Engine.PressKey(Key::Backspace);
    } else {
        Engine.Type(text);
    }
    Engine.PressKey(Key::Enter);
    Settle();
}

void Driver::Choose(const Aim& dropDown, const Text& option) {
    Press(dropDown);
    Handle<SceneObject> entry;
    for (const Handle<Button>& button : World::FindAll<Button>()) {
        if (button->Object().Name() == option && Sight::WindowOf(button->Object()).Name() == "Options") entry = button;
    }
    if (!entry) throw Unable(dropDown.From, Format("{0} does not offer \"{1}\".", NameOf(dropDown), option));
    if (Handle<ScrollArea> list = entry->Above<ScrollArea>()) list->ShowChild(entry);
    Press({entry, dropDown.From});
}

void Driver::PressBack() {
    Settle();
    Engine.PressBack();
    Settle();
}

// Eyes

bool Driver::CanPress(const Aim& aim) {
    Settle();
    return aim.Object ? TryReach(aim, Gesture::Press).has_value() : std::ranges::any_of(Sight().Find(aim.Name), &Target::TakesPress);
}

testing::AssertionResult Driver::Sees(const Text& words) {
    Settle();
    testing::AssertionResult result = testing::AssertionFailure();
    for (const Text& text : Sight().Texts()) {
        if (text.Contains(words)) return testing::AssertionSuccess() << text;
        result << "\n  " << text;
    }
    return result;
}

void Driver::Screenshot(const Text& file) {
    Settle();
    const Asset<Font> font = Font::Default();
    Font::SetDefault({});  // real letters
    Step(0);
    Engine.Screenshot(file);
    Font::SetDefault(font);
}

Array<Text> Driver::TakeErrors() {
    Array<Text> errors;
    for (const LogLine& line : Engine.TakeLog()) {
        if (line.Level == engine::LogLevel::Error) errors.Add(line.Message);
    }
    return errors;
}

Text Driver::TakeError(const Caller& from) {
    const Array<Text> errors = TakeErrors();
    if (errors.Count() == 1) return errors[0];
    Text all = "One error was expected, but these came:";
    for (const Text& error : errors) all += "\n" + error;
    throw Unable(from, all);
}

Handle<Component> Driver::FindShown(const ComponentInfo& kind) {
    Settle();
    for (const Handle<Component>& component : World::FindAll<Component>()) {
        if (component->Info().IsA(kind)) return component;
    }
    return {};
}

Handle<Component> Driver::Require(const ComponentInfo& kind, const Caller& from) {
    Handle<Component> shown = FindShown(kind);
    if (!shown) throw Unable(from, kind.Name + " is not open." + ErrorsSoFar(*this));
    return shown;
}

Handle<SceneObject> Driver::Widget(const Handle<Component>& owner, std::string_view field, const Caller& from) {
    if (!owner->FindField(field)) {
        const Array<Handle<SceneObject>> named = FindForField(owner->Object(), field);
        if (!named.IsEmpty()) return named.First();
    }
    try {
        if (Handle<Component> component = FieldOf<Component>(owner, field)) return component;
        if (Handle<SceneObject> object = FieldOf<SceneObject>(owner, field)) return object;
    } catch (const KeyNotFound& unknown) {
        throw Unable(from, unknown.Message());
    }
    throw Unable(from, Format("{0}.{1} is empty.", owner->ClassName(), field));
}

Text Driver::TextOf(const Handle<Component>& owner, std::string_view field, const Caller& from) {
    Handle<Label> label = Widget(owner, field, from)->Below<Label>(true);
    if (!label) throw Unable(from, Format("{0}.{1} has no text.", owner->ClassName(), field));
    if (!PassUntil([&] { return label && Sight().CanRead(*label); }, kPatience)) throw Unable(from, Text(field) + " cannot be read.");
    return label->text;
}

Handle<Component> Driver::CellOf(const Handle<SceneObject>& object, int index, const Caller& from) {
    Settle();
    Handle<ScrollList> list = object->Below<ScrollList>();
    if (!list || index < 0 || index >= list->CellCount())
        throw Unable(from, Format("{0} shows no entry {1}.", Sight::PathOf(*object), index));
    if (index <= list->FirstVisible() || index >= list->LastVisible()) list->JumpTo(index, 0.5f, 0.5f);
    Settle();
    return list->CellOnScreen(index);
}

// Time

void Driver::Step(double seconds) {
    // How fast the workers are must not decide in which frame their results come.
    WorkerPool::Instance().WaitUntilIdle();
    Engine.Step(1, seconds);
}

void Driver::Settle() {
    constexpr int kMostFrames = 1000, kUsualOpening = 30;
    Step(kFrame);
    for (int frame = 0; frame < kMostFrames; ++frame) {
        if (IsWaiting() || Clock::FrameCount() < _loadedUntil) {
            Step(0);
        } else if (GData::PermanentControl && GData::PermanentControl->IsWndOpening) {
            // The opening may wait for the player's answer, as after a resume that has timed out.
            if (frame > kUsualOpening && (World::FindFirst<AlertWnd>() || World::FindFirst<AlertYesNoWnd>())) return;
            Step(kFrame);
        } else {
            return;
        }
    }
    throw InvalidOperation("The screen does not come to rest.\n" + Sight().Describe());
}

void Driver::Pass(double seconds) {
    PassUntil([] { return false; }, seconds);
}

bool Driver::PassUntil(const std::function<bool()>& isSo, double seconds) {
    for (double passed = 0; !isSo(); passed += kFrame) {
        if (Clock::HasPassed(seconds, passed)) return false;
        Step(kFrame);
    }
    return true;
}

RoutineOutcome Driver::Await(Routine routine) {
    RoutineHandle run = GData::StartRoutine(std::move(routine));
    PassUntil([&] { return !run.IsRunning(); }, 30);
    return run.Outcome();
}

}  // namespace game
