#include "core/Ask.h"
#include "core/Tables.h"
#include "core/Window.h"
#include "core/alerts/AlertWnd.h"
#include "engine/scroll/ScrollList.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "protocol/Votes.h"
#include "server/GameServer.h"
#include "settings/StringSetting.h"
#include "state/LoginData.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Sight.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest-spi.h>

using namespace game;

namespace {

class NumberCell final : public ListCell {
    COMPONENT(NumberCell)

public:
    Handle<Button> _takeBtn;
    Handle<Label> _numberText;
};
COMPONENT_FIELDS(NumberCell, _takeBtn, _numberText)

class FormWnd final : public Window, public ListSource {
    COMPONENT(FormWnd)

public:
    static const WindowSetup Setup;
    static Handle<FormWnd> Create() {
        return OpenFrom(Template::Parse(R"(
            <FormWnd stretch="all" _voteBtn="Vote" _secretText="Secret" _nameInput="Name" _sizeDrop="Size" _slider="Amount" _list="List"
                     _cell="Cell">
              <Button name="Vote" pos="-400 200"><Label stretch="all" text="Send"/></Button>
              <Button name="Covered" pos="-400 0"/>
              <Image pos="-400 0"/>
              <Button name="Off" pos="-400 -200" interactable="false"/>
              <Label name="Secret" text="Hidden" hidden="true"/>
              <TextInput name="Name" pos="0 200" size="200 40"/>
              <DropDown name="Size" pos="0 100" size="200 40" options="Small,Large"/>
              <Slider name="Amount" pos="0 -200" size="200 40"/>
              <ScrollList name="List" pos="400 0" size="200 300"/>
              <NumberCell name="Cell" hidden="true" _takeBtn="Take" _numberText="Number">
                <Button name="Take"><Label name="Number" stretch="all"/></Button>
              </NumberCell>
            </FormWnd>)")
                            ->Root()
                            ->Get<FormWnd>());
    }

    Handle<Button> _voteBtn;
    Handle<Label> _secretText;
    Handle<TextInput> _nameInput;
    Handle<DropDown> _sizeDrop;
    Handle<Slider> _slider;
    Handle<ScrollList> _list;
    Handle<NumberCell> _cell;
    int Taken = -1;
    Ref<M2C_VoteTarget> Received;

private:
    Busy _busy;

    void OnCreated() override {
        _list->SetSource(this);
        _voteBtn->Click.Add({this, [this] { Ask(this, New<C2M_VoteTarget>({.Num = 7}), &FormWnd::VoteTargetRecv, _busy); }});
    }
    void VoteTargetRecv(Ref<M2C_VoteTarget> reply) { Received = reply; }

    int CellCount(ScrollList&) override { return 50; }
    float CellSize(ScrollList&, int) override { return 100; }
    Handle<ListCell> CellAt(ScrollList& list, int index) override {
        Handle<NumberCell> cell = list.Take(_cell);
        cell->_numberText->text = Format("No. {0}", index);
        if (!std::exchange(cell->Initialised, true)) cell->_takeBtn->Click.Add({this, [this, cell] { Taken = cell->DataIndex(); }});
        return cell;
    }
};
COMPONENT_FIELDS(FormWnd, _voteBtn, _secretText, _nameInput, _sizeDrop, _slider, _list, _cell)
const WindowSetup FormWnd::Setup {.Template = ""};

struct InnerTest final : TestClient {
    void TestBody() override {}
};

}  // namespace

TEST_F(TestClient, DoesOnlyWhatAPlayerCould) {
    FormWnd::Create();
    EXPECT_TRUE(CanPress("Send"));
    EXPECT_FALSE(CanPress("Off"));
    EXPECT_THROW(Press(World::FindNamed("Covered")), InvalidOperation);
    EXPECT_THROW(TextOf<FormWnd>("_secretText"), InvalidOperation);
    EXPECT_FALSE(Sees("Hidden"));
    EXPECT_THROW(Press("Take"), InvalidOperation);  // which one?
    AlertWnd::Create(1006);
    EXPECT_FALSE(CanPress("Send"));
}

TEST_F(TestClient, TypesChoosesDragsAndHolds) {
    Handle<FormWnd> wnd = FormWnd::Create();
    Type("Name", "Bea");
    Type(Widget<FormWnd>("_nameInput"), "Ann");
    EXPECT_EQ(wnd->_nameInput->Text(), "Ann");
    Choose("Size", "Large");
    EXPECT_EQ(wnd->_sizeDrop->Index(), 1);
    Drag("Amount", {50, 0});
    EXPECT_NEAR(wnd->_slider->Value(), 0.75f, 0.05f);

    double down = 0, up = 0;
    wnd->_slider->Object().Pointer(PointerKind::Down).Add({wnd.Get(), [&](const PointerEvent&) { down = Clock::Now(); }});
    wnd->_slider->Object().Pointer(PointerKind::Up).Add({wnd.Get(), [&](const PointerEvent&) { up = Clock::Now(); }});
    Hold("Amount", 2);
    EXPECT_NEAR(up - down, 2, 0.1);
}

TEST_F(TestClient, PressesInsideCells) {
    Handle<FormWnd> wnd = FormWnd::Create();
    Press("List/1/Take");
    EXPECT_EQ(wnd->Taken, 1);
    Drag("List", {0, 140});
    Press("No. 3");
    EXPECT_EQ(wnd->Taken, 3);
    EXPECT_EQ(TextOf(CellOf<FormWnd>("_list", 40), "_numberText"), "No. 40");
    Click(CellOf<FormWnd>("_list", 49), "_takeBtn");
    EXPECT_EQ(wnd->Taken, 49);

    const Sight sight;
    EXPECT_GE(sight.Targets().Count(), 8u);
    for (const Target& target : sight.Targets()) EXPECT_EQ(sight.Find(target.Name).Count(), 1u) << target.Name;
}

TEST_F(LatePlayer, IsLoggedIn) {
    EXPECT_TRUE(WaitToLoginDataReady().IsDone());
    EXPECT_GT(Service<Character>().Level(), 1);
    EXPECT_EQ(Service<Character>().Level(), Server.Player().Account()->Level);
}

TEST_F(LargePlayer, IsLoggedInWithAllItsHeroes) {
    EXPECT_EQ(Service<HeroManager>().Datas().Count(), 500u);
}

TEST_F(TestClient, ScriptsTheServer) {
    Handle<FormWnd> wnd = FormWnd::Create();
    Server.Reply<C2M_VoteTarget>({.Result = M2C_VoteTarget::ResultType::NotOpen});
    Click<FormWnd>("_voteBtn");
    EXPECT_EQ(Server.Last<C2M_VoteTarget>()->Num, 7);
    EXPECT_EQ(wnd->Received->Result, M2C_VoteTarget::ResultType::NotOpen);

    Server.Ignore<C2M_VoteTarget>();
    Click<FormWnd>("_voteBtn");
    EXPECT_FALSE(CanPress("Name"));
    Pass(10);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(1006));
}

TEST(TestClients, FailOnErrorsThatWereNotTaken) {
    auto pressAndThrow = [](bool takes) {
        InnerTest client;
        FormWnd::Create()->_slider->Changed.Add([](float) { throw InvalidOperation("Planted."); });
        client.Press("Amount");
        if (takes) EXPECT_TRUE(client.TakeError().EndsWith("Planted."));
    };
    pressAndThrow(true);
    EXPECT_NONFATAL_FAILURE(pressAndThrow(false), "Planted.");
}

TEST(TestClients, LeaveNothingToTheNext) {
    Text words;
    const GameSettingContext* tables;
    {
        SampleClient client;
        words = GetString(1006);
        tables = &Tables();
    }
    {
        SampleClient client;
        EXPECT_EQ(&Tables(), tables);
        game::Fill(Service<GameSettingContext>().String, {{{1006, "Changed"}}});
        GData::SetServerTime(server::kSampleTime.AddSeconds(1e6));
        GData::Arrival.IsFirsLogin = true;
        WriteFile(Platform::UserData() + "/note", AsBytes("left"));
    }
    SampleClient client({.Player = ""});
    EXPECT_EQ(GetString(1006), words);
    EXPECT_LT(GData::ServerTime(), server::kSampleTime.AddSeconds(10));
    EXPECT_FALSE(GData::Arrival.IsFirsLogin);
    EXPECT_TRUE(ReadFile(Platform::UserData() + "/note").IsNull());
}
