#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/AskToRetry.h"
#include "core/alerts/ResultTexts.h"
#include "engine/platform/Application.h"
#include "protocol/Arrives.h"
#include "protocol/Votes.h"
#include "settings/StringSetting.h"
#include "tests/driver/BareClient.h"
#include "tests/rules/Tables.h"

using namespace game;

namespace {

class Alerts : public BareClient {
protected:
    Alerts() {
        game::Fill(const_cast<GameSettingContext&>(Tables()).String,
                   {{{1002, "OK"}}, {{1004, "Notice"}}, {{35441, "No vote data"}}, {{7, "Clear {0} first"}}});
    }
    Owner Caller;
    Text Ran;
    Action<> Run(const char* name) {
        return {&Caller, [this, name] { Ran += name; }};
    }
};

}  // namespace

TEST_F(Alerts, OneButtonAlertShowsTheLatestRequestOnly) {
    AlertWnd::Create(35441, 0, Run("first"));
    AlertYesNoWnd::Create("Covered by the next request", {}, Run("no"));
    AlertWnd::Create({}, "Second", {}, Run("second"));
    EXPECT_EQ(TextOf<AlertWnd>("_titleText"), "Notice");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "Second");
    EXPECT_EQ(TextOf<AlertWnd>("_sureBtnText"), "OK");
    Engine.PressBack();
    EXPECT_EQ(Ran, "second");  // the one action also stands for leaving
    EXPECT_FALSE(Shown<AlertWnd>());

    AlertWnd::Create(1, 0, Run(" sure"), Run(" cancel"));
    Click<AlertWnd>("_sureBtn");
    AlertWnd::Create(1, 0, Run(" sure"), Run(" cancel"));
    Click<AlertWnd>("_maskBtn");
    EXPECT_EQ(Ran, "second sure cancel");
}

TEST_F(Alerts, AlertAskedForInsideAnActionStays) {
    AlertWnd::Create({}, "First", {}, [] { AlertWnd::Create({}, "Second"); });
    Click<AlertWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "Second");
    Engine.PressBack();
    EXPECT_FALSE(Shown<AlertWnd>());
}

TEST_F(Alerts, APressOnTheFormerTextIsNoAnswerToTheNext) {
    AlertWnd::Create({}, "First", {}, Run("first"));
    Pass(1);
    Engine.Press(Widget<AlertWnd>("_sureBtn"));
    AlertWnd::Create({}, "Second", {}, Run("second"));
    Pass(1);
    Engine.Release();
    EXPECT_EQ(Ran, "");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "Second");
}

TEST_F(Alerts, QuestionsStackAndTheBackKeyMeansNo) {
    AlertYesNoWnd::Create("Below", Run("yes1"), Run("no1"));
    auto above = AlertYesNoWnd::Create("", "Above", "Y", "N", Run("yes2"), Run("no2"), {});
    Engine.Step();
    above->MaskBtnClick();
    EXPECT_TRUE(above);
    Engine.PressBack();
    EXPECT_EQ(Ran, "no2");
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), "Below");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(Ran, "no2yes1");
}

TEST_F(Alerts, ADoubleClickIsNoAnswerToWhatItHasOpened) {
    const auto asked = AlertYesNoWnd::Create("Where?", {}, {});
    Engine.Step();
    const Vector2 onSure = Engine.PlaceOf(Widget(asked, "_sureBtn"));
    asked->Object().Destroy();
    Pass(1);
    const auto press = [&] {
        Engine.Press(onSure);
        Engine.Release();
    };
    press();
    const auto question = AlertYesNoWnd::Create("Sure?", Run("yes"), Run("no"));
    Engine.Step(5);
    press();
    // Presses during a long frame are only handled after it.
    Engine.Step(1, 5);
    press();
    EXPECT_TRUE(question);
    Pass(0.5);
    press();
    EXPECT_EQ(Ran, "yes");
}

TEST_F(Alerts, AskToRetryIgnoresMaskAndBackKeyAndQuitsWhenItCannotAsk) {
    auto ask = [] { return GData::StartRoutine(AskToRetry("Again?", "Yes", "Quit")); };
    const RoutineHandle first = ask();
    Click<AlertYesNoWnd>("_maskBtn");
    Engine.PressBack();
    EXPECT_FALSE(Application::IsQuitting());
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_FALSE(first.IsRunning());

    BuiltIn::Use({});  // so the question can't be shown
    const RoutineHandle second = ask();
    Engine.Step(2);
    EXPECT_TRUE(second.IsRunning());
    EXPECT_TRUE(Application::IsQuitting());
    EXPECT_FALSE(Application::Failure().IsEmpty());
}

TEST_F(Alerts, MessageFadesByItself) {
    AlertMessage::Create("Saved");
    EXPECT_EQ(TextOf<AlertMessage>("_messageText"), "Saved");
    Engine.PressBack();
    EXPECT_TRUE(Shown<AlertMessage>());
    Engine.Step(90);
    EXPECT_FALSE(Shown<AlertMessage>());
}

TEST_F(Alerts, ResultsShowTheirTexts) {
    using Result = M2C_VoteTarget::ResultType;
    static int instead = 0;
    const ResultTexts<M2C_VoteTarget> texts {game::Run(Result::Load_Db_Fail, 35441, 2), {Result::NoXml, [] { ++instead; }}};
    auto show = [&](Result result) { return texts.ShowError(New<M2C_VoteTarget>({.Result = result})); };
    EXPECT_FALSE(show(Result::Success));
    EXPECT_FALSE(AlertWnd::Instance);
    EXPECT_TRUE(show(Result::Load_Db_Fail));
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, "No vote data");
    EXPECT_TRUE(show(Result::Account_Not_Find));
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, "string#35442");
    EXPECT_TRUE(show(Result::NotOpen));
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, "NotOpen");
    EXPECT_TRUE(show(Result::NoXml));
    EXPECT_EQ(instead, 1);

    ResultTexts<M2C_VoteTarget>(Others::FormattedName, {}).Show(Result::NotOpen);
    EXPECT_TRUE(AlertWnd::Instance->CommentText()->text.Contains("1009"));
    EXPECT_TRUE(Engine.TakeLog().Last().Message.EndsWith(": NotOpen"));
}

TEST_F(Alerts, ResultTextsTakeArgumentsAndEitherSpellingOfTheField) {
    using Result = M2C_ArriveStory::ResultType;
    const ResultTexts<M2C_ArriveStory> texts {{Result::PreStage, 7}, {Result::PreBoss, [] { return FormatString(7, "the boss"); }}};
    EXPECT_FALSE(texts.ShowError(New<M2C_ArriveStory>({.result = Result::Success})));
    EXPECT_TRUE(texts.ShowError(New<M2C_ArriveStory>({.result = Result::PreStage}), 12));
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, "Clear 12 first");
    texts.Show(Result::PreBoss);
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, "Clear the boss first");
}
