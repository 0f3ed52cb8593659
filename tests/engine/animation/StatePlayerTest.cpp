#include "engine/animation/StatePlayer.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/ParseAsset.h"

namespace {

using namespace engine;

class Listener final : public Component {
    COMPONENT(Listener)
public:
    std::string Seen;
    std::function<void()> React;  // runs once, during the next call

    void Say(const Text& text) {
        Seen += std::string(text) + " ";
        if (React) std::exchange(React, nullptr)();
    }
    std::string Take() { return std::exchange(Seen, {}); }
};
COMPONENT_FIELDS(Listener)
COMPONENT_OPERATIONS(Listener, Say)

class StatePlayerTest : public testing::Test {
protected:
    TestEngine Engine;
    Handle<SceneObject> Object = World::Make("object"), Box = World::Make("Box", Object);
    Handle<Listener> Heard = Object->Add<Listener>();
    Handle<StatePlayer> Player = Object->Add<StatePlayer>();

    void Load(std::string_view xml) {
        Player->file = ParseAsset<Controller>(xml);
        Object->Hide();
        Object->Show();
    }
};

constexpr std::string_view opening = R"(
<controller start="In">
  <state name="In" seconds="0.1">
    <event at="0" call="Say" text="in"/>  <event at="end" call="Say" text="full" when="p7 = 1"/>  <event at="0.05" call="Say" text="half"/>
    <go to="Out" when="p7 = 1"/>  <go to="Stay" when="skip" now="true"/>
    <track object="Box" pos="0 0 0; 0.1 30 10"/>  <track object="Box" active="0 false; 0.05 true"/>  <track object="Missing" alpha="0 1"/>
  </state>
  <state name="Out" seconds="0.1"><event at="0" call="Say" text="out"/></state>
  <state name="Stay" seconds="0"/>
  <layer start="Turn"><state name="Turn" seconds="0.1" loop="true"><event at="end" call="Say" text="turn"/></state></layer>
</controller>)";

TEST_F(StatePlayerTest, AStateMovesObjectsRaisesItsEventsAndLeadsToTheNext) {
    Player->SetInt("p7", 1);
    Load(opening);
    EXPECT_FALSE(Box->IsShown());
    Engine.Step();
    EXPECT_EQ(Heard->Take(), "in ");
    EXPECT_NEAR(Box->AnchorPosition().X, 10, 1e-3);
    Engine.Step(2);
    EXPECT_EQ(Heard->Take(), "half full out turn ");
    EXPECT_EQ(Player->State(), "Out");
    EXPECT_TRUE(Box->IsShown());
    Engine.Step(4);
    EXPECT_EQ(Player->Progress(), 1) << "without a way on it holds the last frame";
    EXPECT_EQ(Heard->Take(), "turn ");

    Player->Enable(false);
    Engine.Step(9);
    EXPECT_EQ(Heard->Take(), "");
    Object->Hide();
    Object->Show();
    EXPECT_EQ(Player->State(), "In");
}

TEST_F(StatePlayerTest, FinishRaisesEachRemainingEventOnce) {
    Load(opening);
    Player->SetInt("p7", 1);
    Engine.Step();
    Heard->Take();
    Player->Finish("In");
    Player->Finish("In");
    EXPECT_EQ(Heard->Take(), "half full ");
    EXPECT_EQ(Player->State(), "In");
    Engine.Step();
    EXPECT_EQ(Player->State(), "Out");
    Player->Play("Missing");
    Player->Finish("Missing");
    EXPECT_EQ(Player->State(), "Out");
}

TEST_F(StatePlayerTest, ATriggerWorksOnce) {
    Load(opening);
    Player->Fire("skip");
    Engine.Step();
    EXPECT_EQ(Player->State(), "Stay");
    Player->Play("In");
    Engine.Step();
    EXPECT_EQ(Player->State(), "In");
}

TEST_F(StatePlayerTest, AnEventMayShowThePlayerAnewOrDestroyIt) {
    Load(opening);
    Heard->React = [&] { Object->Hide(), Object->Show(); };
    Engine.Step();
    EXPECT_EQ(Heard->Take(), "in ");
    Heard->React = [&] { Object->Destroy(); };
    Player->Finish();
    EXPECT_FALSE(Player);
    Engine.Step();
}

TEST_F(StatePlayerTest, BadFilesSayWhatIsWrong) {
    for (auto [xml, message] : {std::pair("<controller>\n<state name='a'/>\n<state><go to='b'/></state></controller>",
                                          "line 3, column 9: there is no state \"b\"."),
                                std::pair("<controller/>", "line 1, column 2: there is no state."),
                                std::pair("<controller><state><track size='0 1'/></state></controller>", "a track cannot set \"size\"."),
                                std::pair("<controller><state><track pos='0'/></state></controller>", "is no list of times and values"),
                                std::pair("<controller><state loop='yes'/></controller>", "\"yes\" is no value for loop."),
                                std::pair("<controller><state secnds='1'/></controller>", "<state> has no attribute \"secnds\"."),
                                std::pair("<rig/>", "<controller>"), std::pair("<controller>", "test, line 1, column ")}) {
        try {
            ParseAsset<Controller>(xml);
            ADD_FAILURE() << xml;
        } catch (const FormatError& error) {
            EXPECT_TRUE(error.Message().Contains(message)) << error.Message();
        }
    }
}

}  // namespace
