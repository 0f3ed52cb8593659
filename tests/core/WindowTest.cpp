#include "core/Ask.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/assets/TextAsset.h"
#include "protocol/Votes.h"
#include "server/GameServer.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

/// Answers with the number that it was given.
class CountWnd final : public AnswerWindow<int> {
    COMPONENT(CountWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<int> answer, int number) { Open<CountWnd>(answer, number); }
    void SetData(int number) {
        if (number < 0) throw ArgumentError("A bad number.");
        HadStarted = HasStarted();
        _number = number;
    }
    void Take() { Answer(_number); }

    bool HadStarted = true;

private:
    Handle<Button> _maskBtn;
    int _number = 0;
};
COMPONENT_FIELDS(CountWnd, _maskBtn)
const WindowSetup CountWnd::Setup {.Template = "Assets/Bundles/CountWnd", .Assets = {"Assets/Bundles/words.txt"}};

class PlainWnd final : public Window {
    COMPONENT(PlainWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end) { Open<PlainWnd>(end); }
    Text Words() const { return Loaded<TextAsset>("Assets/Bundles/words.txt")->Text(); }

protected:
    bool CanClose() override { return ++Asked > 1; }

private:
    int Asked = 0;
};
COMPONENT_FIELDS(PlainWnd)
const WindowSetup PlainWnd::Setup {.Template = "Assets/Bundles/PlainWnd", .On = Layer::Main, .Assets = {"Assets/Bundles/words.txt"}};

class LostWnd final : public Window {
    COMPONENT(LostWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end) { Open<LostWnd>(end); }
};
COMPONENT_FIELDS(LostWnd)
const WindowSetup LostWnd::Setup {.Template = "Assets/Bundles/LostWnd"};

/// Notes whether its reply or its renewal comes first.
class AskingWnd final : public Window {
    COMPONENT(AskingWnd)

public:
    static const WindowSetup Setup;
    static void Create() { Open<AskingWnd>(); }
    Routine Vote() {
        co_await Ask(New<C2M_VoteTarget>());
        Notes += "reply ";
    }
    Text Notes = "";

protected:
    void OnOutdated() override { Notes += "renewed "; }
};
COMPONENT_FIELDS(AskingWnd)
const WindowSetup AskingWnd::Setup {.Template = "Assets/Bundles/AskingWnd"};

class WindowTest : public BareClient {
protected:
    WindowTest() {
        Text folder = Folder.Path + "/bundles";
        WriteFile(folder + "/CountWnd.xml",
                  AsBytes(R"(<CountWnd stretch="all" _maskBtn="Mask"><Button name="Mask" stretch="all"/></CountWnd>)"));
        WriteFile(folder + "/PlainWnd.xml", AsBytes("<PlainWnd/>"));
        WriteFile(folder + "/AskingWnd.xml", AsBytes("<AskingWnd/>"));
        WriteFile(folder + "/words.txt", AsBytes("hello"));
        Mount();
    }
    void Mount() { AssetLoader::Mount(Archive::OpenFolder(Folder.Path + "/bundles", "Assets/Bundles/")); }
    Owner Caller;
    int Ends = 0, Answered = 0;
    Action<> End {&Caller, [this] { ++Ends; }};
    Action<int> Take {&Caller, [this](int number) { Answered = number; }};
};

}  // namespace

TEST_F(WindowTest, AnswersOnceAndOnlyWhenThePlayerConfirms) {
    CountWnd::Create(Take, 5);
    EXPECT_TRUE(GData::EscapeManager->Lock);
    Handle<CountWnd> wnd = Shown<CountWnd>();
    EXPECT_FALSE(wnd->HadStarted);
    EXPECT_FALSE(GData::EscapeManager->Lock);
    wnd->Take();
    EXPECT_FALSE(wnd);
    EXPECT_EQ(Answered, 5);

    for (bool byKey : {true, false}) {
        CountWnd::Create(Take, 7);
        ASSERT_TRUE(Shown<CountWnd>());
        byKey ? Engine.PressBack() : Click<CountWnd>("_maskBtn");
        EXPECT_FALSE(Shown<CountWnd>());
        EXPECT_EQ(Answered, 5);
    }
}

TEST_F(WindowTest, RunsItsEndOnceWhateverHappens) {
    PlainWnd::Create(End);
    Handle<PlainWnd> wnd = Shown<PlainWnd>();
    EXPECT_EQ(wnd->Words(), "hello");
    EXPECT_EQ(wnd->Object().Parent(), GData::MainCanvas);
    wnd->CloseWnd();  // refused
    EXPECT_EQ(Ends, 0);
    wnd->CloseWnd();
    EXPECT_EQ(Ends, 1);

    PlainWnd::Create(End);
    Shown<PlainWnd>()->Object().Destroy();
    Engine.Step();
    EXPECT_EQ(Ends, 2);
}

TEST_F(WindowTest, OffersAnotherTryWhenItsTemplateIsMissing) {
    LostWnd::Create(End);
    Click<AlertYesNoWnd>("_sureBtn");
    Click<AlertYesNoWnd>("_maskBtn");
    EXPECT_EQ(Ends, 0);
    Click<AlertYesNoWnd>("_cancelBtn");
    EXPECT_EQ(Ends, 1);
    EXPECT_FALSE(GData::EscapeManager->Lock);

    LostWnd::Create(End);
    Settle();
    Engine.PressBack();
    Settle();
    EXPECT_EQ(Ends, 2);

    LostWnd::Create(End);
    WriteFile(Folder.Path + "/bundles/LostWnd.xml", AsBytes("<LostWnd/>"));
    Mount();
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(Shown<LostWnd>());
}

TEST_F(WindowTest, NothingFollowsItOnceTheTitleHasANewControl) {
    static int ends;
    LostWnd::Create([] { ++ends; });
    Settle();  // it asks whether to try again
    World::Make("Title")->Add<PermanentControl>();
    Engine.Step();
    EXPECT_EQ(ends, 0);
}

TEST_F(WindowTest, IsClosedWhenItsDataCannotBeSet) {
    CountWnd::Create(Take, -1);
    EXPECT_FALSE(Shown<CountWnd>());
    EXPECT_EQ(TakeErrors(), Array<Text> {"CountWnd.SetData: A bad number."});
    EXPECT_FALSE(GData::EscapeManager->Lock);
}

TEST_F(WindowTest, LeavesTheBackKeyToTheWindowAbove) {
    CountWnd::Create(Take, 1);
    Handle<CountWnd> below = Shown<CountWnd>();
    CountWnd::Create(Take, 2);
    Settle();
    below->CloseWnd();
    Engine.PressBack();
    EXPECT_FALSE(Shown<CountWnd>());
}

TEST_F(WindowTest, HandlesItsReplyBeforeItIsRenewed) {
    Server().Reply<C2M_VoteTarget>({});
    AskingWnd::Create();
    Handle<AskingWnd> wnd = Shown<AskingWnd>();
    Settle();
    wnd->Notes = "";
    wnd->Start(wnd->Vote());
    Window::Outdate();
    WaitUntil([&] { return wnd->Notes.Contains("renewed"); });
    EXPECT_EQ(wnd->Notes, "reply renewed ");
}

TEST_F(WindowTest, TheBackKeyDoesNothingWhileItIsLocked) {
    CountWnd::Create(Take, 1);
    ASSERT_TRUE(Shown<CountWnd>());
    for (bool* lock : {&GData::EscapeManager->Lock, &GData::EscapeManager->GuidwLock}) {
        *lock = true;
        Engine.PressBack();
        *lock = false;
        Engine.Step(2);  // nor is the press remembered
        EXPECT_TRUE(Shown<CountWnd>());
    }
}
