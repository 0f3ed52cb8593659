/*
 * Tests the windows for creating a player, reading rules and previewing a purchase. Input is typed
 * or chosen in the real widgets, and the checks cover the callback, the stored preferences and the
 * server's account. Refused input must leave the creation window open and its callback uncalled.
 */
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/TextInput.h"
#include "rules/purchases/IAPRows.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Alerts.h"
#include "ui/platform/CreatePlayerWnd.h"
#include "ui/platform/ShowLawWnd.h"
#include "ui/platform/web/QTMBuySimulationWnd.h"

using namespace game;

TEST_F(NewPlayer, ChoosesANameAndABirthday) {
    Owner tutorial;
    int created = 0;
    CreatePlayerWnd::Create({&tutorial, [&] { ++created; }});
    const Handle<DropDown> days = Widget<CreatePlayerWnd>("_dropdownDay")->Get<DropDown>();
    Choose("_dropdownDay", "30");
    Choose("_dropdownMonth", "3");
    EXPECT_EQ(days->SelectedText(), "30");
    // The 30th does not exist in month 2, so the selection falls back to 1. The list keeps 29 days
    // because no year is asked for.
    Choose("_dropdownMonth", "2");
    EXPECT_EQ(days->SelectedText(), "1");
    EXPECT_EQ(days->options.Count(), 29u);
    Choose("_dropdownDay", "29");
    Type("_inputName", "");
    EXPECT_FALSE(CanPress(Widget<CreatePlayerWnd>("_sureBtn")));

    const auto limit = GetParameter<uint32_t>(ParameterDefine::Player_Name_Max);
    const Text name = std::string(limit, 'n');
    // One character above the limit: the extra one is cut off, so the stored name has exactly the
    // permitted length.
    Type("_inputName", name + "n");
    Click<CreatePlayerWnd>("_sureBtn");
    EXPECT_EQ(created, 1);
    EXPECT_FALSE(Shown<CreatePlayerWnd>());
    EXPECT_EQ(PlayerPrefsManager::PlayerName.Get(), name);
    EXPECT_EQ(Server.Player().Account()->BirthdayDay, 29u);
}

TEST_F(NewPlayer, StaysAtARefusedName) {
    // The callback fails the test, because no attempt here may count as a created player.
    CreatePlayerWnd::Create([] { ADD_FAILURE(); });
    auto refusal = [&] {
        Click<CreatePlayerWnd>("_sureBtn");
        return TakeAlert(*this);
    };
    const Text offered = Widget<CreatePlayerWnd>("_inputName")->Get<TextInput>()->Text();
    EXPECT_EQ(offered, GetString(4148));
    Type("_inputName", "admin");
    EXPECT_EQ(refusal(), GetString(4154));
    // This name is refused by the client alone, before a request goes out.
    EXPECT_FALSE(Server.Last<C2M_CreateRole>());

    Type("_inputName", offered);
    // The name offered by the window passes the client's check, so this time the refusal comes
    // from the server.
    Server.Reply<C2M_CreateRole>({.Result = M2C_CreateRole::ResultType::NameLengthError});
    EXPECT_EQ(refusal(), FormatString(4155, GetParameter(ParameterDefine::Player_Name_Max)));
    // The player still has no name, so the back key must not close the window.
    PressBack();
    EXPECT_TRUE(Shown<CreatePlayerWnd>());
}

TEST_F(TestClient, ShowsTheRulesOfAVote) {
    ShowLawWnd::Create(ShowLawWnd::OpenType::投票規則);
    EXPECT_EQ(TextOf<ShowLawWnd>("_titleText"), GetString(35003));
    EXPECT_EQ(TextOf<ShowLawWnd>("_contentText"), GetString(35004));
    PressBack();
    EXPECT_FALSE(Shown<ShowLawWnd>());
}

TEST_F(TestClient, PreviewsAPurchaseInPoints) {
    // Three of these cost 12,000,000,000, above the 32-bit limit of 4,294,967,295, so the total
    // has to be computed in a wider type.
    const IAPSetting product {.Price = 4'000'000'000};
    Owner caller;
    int answers = 0;
    for (const char* button : {"QTMBuySimulationWnd/_maskBtn", "QTMBuySimulationWnd/_sureBtn"}) {
        QTMBuySimulationWnd::Create(&product, 3, {&caller, [&] { ++answers; }});
        EXPECT_TRUE(TextOf<QTMBuySimulationWnd>("_totalPrice").Contains(">12000000000 points"));
        // In the second round this also proves that pressing the mask closed the first window
        // without an answer; only the confirm button calls back.
        EXPECT_EQ(answers, 0);
        Press(button);
    }
    EXPECT_EQ(answers, 1);
}
