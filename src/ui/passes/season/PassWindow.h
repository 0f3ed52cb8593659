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

/// The base of the windows for the monthly pass and for those of events: the player's level, the rewards and quests, and the purchase of
/// levels and tiers.
class PassWindow : public ScreenWindow {
    COMPONENT(PassWindow)

public:
    using MonthlyActivityContent = game::MonthlyActivityContent;
    using CallBackWnd = ReturnTarget;
    using QuestPage = PassQuestPage;
    enum class TabType : int32_t { Award, Quest };

    static Array<Text> Assets(const Row<MonthlyActivitySetting>& xml, const Ref<ReturnTarget>& back);
    /// Updates everything, after the managers have changed.
    void UpdatePage();

protected:
    /// What differs between the two windows.
    struct Style {
        uint32_t LevelText = 0, ExpText = 0, TopLevelText = 0, EndTimeText = 0;
        /// The id of a text with the format of the end date, or 0 for the usual format.
        uint32_t EndDateFormat = 0;
        /// False: "claim all" sends nothing if the client sees no reward to claim.
        bool AlwaysAsksServer = false;
        /// False: the hero is always a still picture.
        bool MovesHero = false;
        PassQuestStyle Quests {};
    };

    Handle<HeroPicObj> _heroPicObj;
    Handle<PassAwardItem> _bonusAwardItem;

    /// Call it in `SetData`.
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
    /// Each is in one of the two layouts only. `_levelArea` gives way to the repeated reward; `_buyIapBlack` dims the button to buy tiers
    /// when the player owns both.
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
