#pragma once

#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/passes/season/PassAwardPage.h"
#include "ui/passes/season/PassQuestPage.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct M2C_BuyMonthlyActivityLevel;
struct M2C_GetMonthlyActivityReward;
}  // namespace protocol

namespace game {

class HeroPicObj;

/// The base of the two windows of a pass: the player's level, its rewards and quests, and what buys levels and tiers. It shows what the
/// managers hold and keeps nothing of the player.
class PassWindow : public ScreenWindow {
    COMPONENT(PassWindow)

public:
    using MonthlyActivityContent = game::MonthlyActivityContent;
    using CallBackWnd = ReturnTarget;
    using QuestPage = PassQuestPage;
    enum class TabType : int32_t { Award, Quest };

    static Array<Text> Assets(const Row<MonthlyActivitySetting>& xml, const Ref<ReturnTarget>& back);
    /// Draws everything anew, after the managers have changed.
    void UpdatePage();

protected:
    /// In what the two differ.
    struct Style {
        uint32_t LevelText = 0, ExpText = 0, TopLevelText = 0, EndTimeText = 0;
        /// The text that holds the format of the end's date. 0 is the usual one.
        uint32_t EndDateFormat = 0;
        /// Off: a claim for which the client sees no reward is not sent.
        bool ServerKnowsBest = false;
        /// Off: the hero is always a picture.
        bool MovesHero = false;
        PassQuestStyle Quests {};
    };

    Handle<HeroPicObj> _heroPicObj;
    Handle<PassAwardItem> _bonusAwardItem;

    /// From `SetData`.
    void ShowPass(Row<MonthlyActivitySetting> xml, const Style& style, uint32_t expItemId, Ref<ReturnTarget> back);
    const MonthlyActivityContent& Pass() const { return *_monthlyActivity; }
    Asset<Sprite> Logo() const;
    void SendGetReward(bool onlyGetLoopReward);
    void ClickBuyIap();

    /// The pop-up that sells the tiers.
    virtual void OpenBuyConfirm() = 0;
    virtual void ShowReward(const Ref<M2C_GetMonthlyActivityReward>& reply, Action<> onBuy) = 0;
    virtual void OnUpdated() {}
    void OnOutdated() override {
        if (!_todaysLogin.Renew()) UpdatePage();
    }

private:
    Handle<Image> _bg, _expBar;
    Handle<Label> _backBtnText, _titleText, _timeText, _lvText, _expText, _bonusExpText;
    Handle<Button> _buyLvBtn, _getAllBtn, _buyIapBtn;
    Handle<SceneObject> _buyLvBlack, _getAllBtnBlack, _bonusArea;
    /// Where the repeated reward takes the place of the level, and where the button to buy tiers is dimmed for who has all.
    OptionalHandle<SceneObject> _levelArea, _buyIapBlack;
    OptionalHandle<Image> _bonusExpBar;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<PassAwardPage> _awardPage;
    Handle<PassQuestPage> _questPage;

    std::shared_ptr<MonthlyActivityContent> _monthlyActivity;
    Style _style;
    TabSet<TabType> _tabs;
    TodaysLogin _todaysLogin;
    Busy _busy;

    void ShowLevel();
    void ShowLoop();
    void UpdateBtn();
    void ClickGetAll();
    void GetRewardRecv(Ref<M2C_GetMonthlyActivityReward> reply);
    void ClickBuyLv();
    void BuyLevel(uint32_t level);
    void RecvBuyMonthlyActivityLevel(Ref<M2C_BuyMonthlyActivityLevel> reply);
};

}  // namespace game
