#include "core/Doors.h"
#include "core/EngineLogWriter.h"
#include "core/GameDefine.h"
#include "core/extensions/Colors.h"
#include "core/extensions/EngineExtension.h"
#include "core/extensions/GUIExtensions.h"
#include "core/extensions/RoutineEx.h"
#include "engine/platform/Application.h"
#include "engine/ui/Image.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

struct Named {
    virtual ~Named() = default;
    int Number = 1;
};
struct Counter : Owner, Named {};
const AutoInjectService<Counter, Named> counter;

}  // namespace

TEST_F(BareClient, AServiceIsOneObjectUnderAllItsTypes) {
    Counter& one = Service<Counter>();
    EXPECT_EQ(&Service<Named>(), static_cast<Named*>(&one));
    EXPECT_EQ(Game::GetServices<Named>().size(), 1u);
    EXPECT_EQ(Game::GetService<BareClient>(), nullptr);
    EXPECT_THROW(Service<BareClient>(), InvalidOperation);
    one.Number = 2;
    Game::Clear();
    EXPECT_EQ(Service<Counter>().Number, 1);
}

TEST_F(BareClient, LibraryRecordsReachTheEngineLogByTheirLevels) {
    using engine::LogLevel;
    Engine.TakeLog();
    for (int level : {2, 3, 4, 8, 16}) Game::NxLogger::CallBack(LogRecord(NX::LogLevel(level), "x", {}));
    EXPECT_EQ(Engine.TakeLog(),
              (Array<LogLine> {{LogLevel::Info, "x"}, {LogLevel::Warning, "x"}, {LogLevel::Error, "x"}, {LogLevel::Error, "x"}}));

    EngineLogWriter writer;
    writer.Write("a");
    writer.Write("b\n");
    writer.Log(LogRecord(NX::LogLevel::Warning, "low memory", {}));
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Info, "ab\n"}, {LogLevel::Warning, "[Warning]: low memory"}}));
}

TEST_F(BareClient, TheServersClockRunsOnRealTime) {
    DateTime sent(2024, 3, 1, 12, 0, 0, DateTimeKind::Utc);
    GData::SetServerTime(sent);
    Engine.Advance(0, 2.5);
    Engine.SetUtc(DateTime(2030, 1, 1));
    EXPECT_EQ(GData::ServerTime(), sent.AddSeconds(2.5));
}

TEST(GameDefine, FindsTheTierPicturesOfAnArenaByTheirName) {
    EXPECT_EQ(GameDefine::PVPRankAtlasPath("gold"), "Assets/Bundles/LoadData/PVPRankAtlas/gold/gold.spriteatlas");
}

TEST_F(BareClient, ADoorThatIsNotConnectedOnlyRunsItsCallback) {
    Door<int, Action<>> door("The garden");
    static int way = 0;
    door(1, [] { way += 10; });
    EXPECT_EQ(way, 10);
    door.Connect([](int number, Action<>) { way += number; });
    door(1, [] { way += 10; });
    EXPECT_EQ(way, 11);
}

static Routine WaitASecond() {
    co_await Seconds {1};
}

static Routine WaitFor(RoutineEx other) {
    co_await other;
}

static Routine Fail() {
    throw InvalidOperation("Nothing works.");
    co_return;
}

TEST_F(BareClient, AStoppedHostLeavesARoutineUnfinished) {
    Handle<Image> host = World::Make("Host", GData::MainCanvas)->Add<Image>();
    RoutineEx ends(host, WaitASecond()), stopped(host, WaitASecond());
    RoutineEx waits(host, WaitFor(stopped));
    stopped.Stop();
    EXPECT_TRUE(stopped.terminated());
    EXPECT_TRUE(RoutineEx().terminated());
    EXPECT_TRUE(RoutineEx(host, Fail()).terminated());  // or its owner would wait for ever
    EXPECT_EQ(TakeErrors(), Array<Text> {"Image.Routine: Nothing works."});
    EXPECT_FALSE(ends.terminated());
    Engine.Step(2, 0.6);
    EXPECT_TRUE(ends.terminated());
    EXPECT_TRUE(waits.terminated());
    RoutineEx lost(host, WaitASecond());
    host->Hide();
    EXPECT_FALSE(lost.terminated());
}

TEST_F(BareClient, FadesEndExactlyAndWithoutTheirPicture) {
    Handle<Image> image = World::Make("Picture", GData::MainCanvas)->Add<Image>();
    Owner caller;
    int ends = 0;
    Action<> end {&caller, [&] { ++ends; }};
    GData::StartRoutine(EngineExtension::TweenColor({image}, Color::Black, Color::White, 1, end));
    GData::StartRoutine(EngineExtension::FillAni(image, 0, 1, 1, end));
    Engine.Step(15);
    EXPECT_NEAR(image->color.R, 0.5f, 0.05f);
    EXPECT_NEAR(image->fill, 0.5f, 0.05f);
    Engine.Step(17);
    EXPECT_EQ(image->color, Color::White);
    EXPECT_EQ(ends, 2);
    GData::StartRoutine(EngineExtension::TweenColor({image}, Color::Black, 1, end));
    image->Object().Destroy();
    Engine.Step(2);
    EXPECT_EQ(ends, 3);
}

TEST(Colors, AreMadeFromNumbersHuesAndHexTexts) {
    EXPECT_EQ(Colors::ToUInt32({1, 0.5f, 0, 1}), 0xFFFF7F00);
    EXPECT_EQ(Colors::FromUInt32(0x80FF0000), (Color {1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(Colors::NewColor(120.0f, 1, 1, 0.5f), (Color {0, 1, 0, 0.5f}));
    EXPECT_EQ(Colors::NewColor(0.0f, 0, 0.4f, 0.5f), (Color {0.4f, 0.4f, 0.4f, 1}));
    EXPECT_EQ(GUIExtensions::HexColor("#80FF0000"), (Color {1, 0, 0, 128 / 255.0f}));
}

TEST(Extensions, ReadVectorsAndCountDown) {
    const std::tuple<const char*, bool, Vector3> cases[] {
        {"1,2,3", true, {1, 2, 3}}, {"1,2", false, {}}, {"1,x,3", false, {1, 0, 0}}, {"", false, {}}};
    for (const auto& [text, isGood, expected] : cases) {
        Vector3 v;
        EXPECT_EQ(EngineExtension::TryParse(text, v), isGood) << text;
        EXPECT_EQ(v, expected) << text;
    }
    auto count = [](int64_t seconds, const Text& days) {
        return GUIExtensions::ToCountFormat(TimeSpan::Seconds(seconds), days, "{0}h", "{0}m", "{0}s");
    };
    EXPECT_EQ(count(29 * 3600, "{0}d"), "1d");
    EXPECT_EQ(count(29 * 3600, ""), "29h");
    EXPECT_EQ(count(59, "{0}d"), "59s");
    EXPECT_EQ(count(0, ""), "0s");
}
