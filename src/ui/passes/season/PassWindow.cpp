/*
 * Runs a pass window: the level and its bar, the repeated reward, the tabs for rewards and quests,
 * and the buttons that claim rewards or buy levels and tiers. ShowPass has to come first, because
 * it creates the progress object that the window shares with both pages. Claims and level
 * purchases go to the server through Ask with a common _busy, and a successful reply leads to
 * UpdatePage, which renews the progress before redrawing. Derived windows supply texts and rules
 * in a Style and decide how rewards and the tier pop-up appear.
 */
#include "ui/passes/season/PassWindow.h"

#include "core/Ask.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/MonthlyActivities.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/Settings.h"
#include "ui/passes/season/MonthlyActivityBuyLvWnd.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(PassWindow, _heroPicObj, _bonusAwardItem, _bg, _expBar, _backBtnText, _titleText, _timeText, _lvText, _expText,
                 _bonusExpText, _buyLvBtn, _getAllBtn, _buyIapBtn, _buyLvBlack, _getAllBtnBlack, _bonusArea, _levelArea, _buyIapBlack,
                 _bonusExpBar, _tabBtns, _awardPage, _questPage)

namespace {

constexpr uint32_t kBack = 24032, kAlwaysOpen = 23078;
constexpr uint32_t kNoMoreLevels = 23042, kLevelsBought = 23043, kSaleBegins = 23056, kNotOnSale = 8130, kNoTiers = 23021;

using RewardResult = M2C_GetMonthlyActivityReward::ResultType;
const ResultTexts<M2C_GetMonthlyActivityReward> kGetReward {Others::Nothing,
                                                            {{RewardResult::NoData, 23024},
                                                             {RewardResult::AlreadyEnd, 23046},
                                                             {RewardResult::CurrentNoOpen, 23025},
                                                             {RewardResult::NoRewardData, 23026},
                                                             {RewardResult::NoReward, 23023},
                                                             {RewardResult::Load_Db_Fail, 1008},
                                                             {RewardResult::Account_Not_Find, 1008}}};

using LevelResult = M2C_BuyMonthlyActivityLevel::ResultType;
// ErrorLevel shares its text with the checks in ClickBuyLv, so the player reads the same words
// whether the client or the server finds that no level is left.
const ResultTexts<M2C_BuyMonthlyActivityLevel> kBuyLevel {Others::Nothing,
                                                          {{LevelResult::NoData, 23045, As::Toast},
                                                           {LevelResult::AlreadyEnd, 23046, As::Toast},
                                                           {LevelResult::CurrentNoOpen, 23025, As::Toast},
                                                           {LevelResult::ErrorLevel, kNoMoreLevels, As::Toast},
                                                           {LevelResult::NoTargetLevel, 23047, As::Toast},
                                                           {LevelResult::NoShopOpen, 23048, As::Toast},
                                                           {LevelResult::ShopCoinTypeNoSame, 23049, As::Toast},
                                                           {LevelResult::ShopCoinTypeError, 23049, As::Toast},
                                                           {LevelResult::NoEnoughPoint, 23050, As::Toast},
                                                           {LevelResult::NoEnoughChargePoint, 23051, As::Toast},
                                                           {LevelResult::NoEnoughMoney, 23052, As::Toast},
                                                           {LevelResult::NoEnoughBuyItems, 23053, As::Toast},
                                                           {LevelResult::Load_Db_Fail, 23044, As::Toast},
                                                           {LevelResult::Account_Not_Find, 23044, As::Toast}}};

}  // namespace

Array<Text> PassWindow::Assets(const Row<MonthlyActivitySetting>& xml, const Ref<ReturnTarget>&) {
    // These are the paths that ShowPass and Logo later pass to Loaded, so keep them in step.
    return {PicturePath(xml->Background), PicturePath(xml->Logo)};
}

Asset<Sprite> PassWindow::Logo() const {
    return Loaded<Sprite>(PicturePath(Pass().Xml()->Logo));
}

void PassWindow::ShowPass(Row<MonthlyActivitySetting> xml, const Style& style, uint32_t expItemId, Ref<ReturnTarget> back) {
    // Pass() dereferences this pointer, so it must be set before anything below that draws or
    // reads the level.
    _monthlyActivity = std::make_shared<MonthlyActivityContent>(xml);
    _monthlyActivity->UpdatePage();
    _style = style;
    SetWayBack(std::move(back));
    _bg->sprite = Loaded<Sprite>(PicturePath(xml->Background));
    _bg->Show(bool(_bg->sprite));
    // The hero moves only if the style allows it and the pass has HeroIdSkeleton set; either one
    // alone gives a still picture.
    _heroPicObj->SetData(xml->HeroId, style.MovesHero && xml->HeroIdSkeleton);
    _titleText->text = xml->Title;
    _backBtnText->text = GetString(kBack);
    const Text end =
        style.EndDateFormat == 0 ? GameTimeText(xml->EndTime) : Settings::UtcToGame(xml->EndTime).ToText(GetString(style.EndDateFormat));
    // A default DateTime as the end means that the pass has no end, and the text made above is
    // then not used.
    _timeText->text = xml->EndTime == DateTime() ? GetString(kAlwaysOpen) : FormatString(style.EndTimeText, end);
    _buyLvBtn->Click.Add({this, &PassWindow::ClickBuyLv});
    _getAllBtn->Click.Add({this, &PassWindow::ClickGetAll});
    _buyIapBtn->Click.Add({this, &PassWindow::ClickBuyIap});

    _awardPage->SetPass(_monthlyActivity);
    // The page gets the same progress object and two ways to report back: OnRefresh renews the
    // whole window, while UpdateWndBtn only sets the buttons again.
    _questPage->SetPass({.MonthlyActivity = _monthlyActivity,
                         .Style = style.Quests,
                         .ExpItemId = expItemId,
                         .Mono = this,
                         .OnRefresh = {this, &PassWindow::UpdatePage},
                         .UpdateWndBtn = {this, &PassWindow::UpdateBtn}});
    _tabs.Bind(_tabBtns, {{TabType::Award, _awardPage}, {TabType::Quest, _questPage}});
    // Set before Select below, so that the handler is already in place when the first tab opens.
    _tabs.OnShow = {this, [this](TabType) { UpdateBtn(); }};
    ShowLevel();
    _tabs.Select(TabType::Award);
}

// The order matters: the level and the tabs read the renewed progress, and UpdateBtn comes last
// because it asks the page on show whether anything is left to claim.
void PassWindow::UpdatePage() {
    _monthlyActivity->UpdatePage();
    ShowLevel();
    _tabs.Refresh();
    UpdateBtn();
}

void PassWindow::ShowLevel() {
    // Null at the top level. The text then changes to TopLevelText, the bar is full, and the
    // missing price below dims the button for buying levels.
    const Row<MonthlyActivityRewardSetting> next = Pass().NextLevel();
    const Row<ShopSetting> price = next ? Tables().Shop.Find(next->BuyShopId) : nullptr;
    const DateTime now = GData::ServerTime();
    _lvText->text = FormatString(_style.LevelText, Pass().Level());
    _expText->text = next ? FormatString(_style.ExpText, Pass().Activity(), next->Activity) : GetString(_style.TopLevelText);
    _expBar->fill = next ? ShareOf(Pass().Activity(), next->Activity) : 1;
    _buyLvBlack->Show(!Pass().Xml()->IsOpen(now) || !price || !price->OnSale(now));
    ShowLoop();
    OnUpdated();
}

void PassWindow::ShowLoop() {
    const MonthlyActivitySetting& xml = *Pass().Xml();
    _bonusArea->Show(Pass().HasLoop());
    // Only one of the layouts has this area. Where it exists, it and the bonus area take turns, so
    // exactly one of them is visible.
    if (_levelArea) _levelArea->Show(!Pass().HasLoop());
    if (!Pass().HasLoop()) return;
    // In place of the level, the icon shows what one round brings; beside the level, what can be claimed.
    auto item = New<BaseItem>();
    item->ItemId = xml.LoopItemId;
    // With LoopItemNum of 5 and a LoopAmount of 10, the layout with _levelArea shows 5 and the
    // other shows 10.
    item->Amount = _levelArea ? xml.LoopItemNum : Pass().LoopAmount();
    // After the pass has closed, the icon is no longer marked as claimable, even if LoopAmount is
    // above 0. The other two marks keep their default of false.
    _bonusAwardItem->SetItem(item, {.CanGet = Pass().LoopAmount() > 0 && xml.IsOpen(GData::ServerTime())});
    _bonusExpText->text = Format("{0}/{1}", Pass().Activity(), xml.LoopActivity);
    if (_bonusExpBar) _bonusExpBar->fill = ShareOf(Pass().Activity(), xml.LoopActivity);
}

void PassWindow::UpdateBtn() {
    // With no page on show there is nothing to claim, and testing for that first also avoids
    // calling CanGetAll on null.
    _getAllBtnBlack->Show(!_tabs.Shown() || !_tabs.Shown()->CanGetAll());
    _buyIapBtn->Show(_tabs.Selected() == TabType::Award);
    // Owning one of the two tiers is not enough to dim the button, as the other can still be
    // bought.
    if (_buyIapBlack) _buyIapBlack->Show(Pass().OwnsElder() && Pass().OwnsHigher());
}

// Rewards.

void PassWindow::ClickGetAll() {
    // On the quest tab the page handles the claim itself, and SendGetReward is not used.
    if (_tabs.Selected() == TabType::Quest) return _questPage->AllGetBtnClick();
    // AlwaysAsksServer skips only the client's search for rewards; CheckOpen applies to both
    // styles.
    if (Pass().CheckOpen() && (_style.AlwaysAsksServer || _awardPage->CanGetAll())) SendGetReward(/*onlyGetLoopReward=*/false);
}

void PassWindow::SendGetReward(bool onlyGetLoopReward) {
    Ask(this, New<C2M_GetMonthlyActivityReward>({.SettingId = Pass().Xml()->Id, .OnlyGetLoopReward = onlyGetLoopReward}),
        &PassWindow::GetRewardRecv, _busy);
}

void PassWindow::GetRewardRecv(Ref<M2C_GetMonthlyActivityReward> reply) {
    if (kGetReward.ShowError(reply)) return;
    // Comes before the pop-ups, so that the window behind them already shows the claimed state. An
    // error returns above and leaves the window as it was.
    UpdatePage();
    // Holds its own reference to the reply, since ShowGrant may run the action after this method
    // has returned. Without drawn cards the rewards appear at once; otherwise ShowGrant is given
    // the action to follow the cards.
    const Action<> showReward {this, [this, reply] { ShowReward(reply, {this, &PassWindow::ClickBuyIap}); }};
    if (reply->DrawCardResultDatas.IsEmpty()) return showReward();
    ShowGrant({.Drawn = reply->DrawCardResultDatas, .Offers = OffersOf(reply->CreateItemUpdateData)}, showReward);
}

void PassWindow::ClickBuyIap() {
    // Both tiers need a product. If either is missing, the pop-up stays shut and a message appears
    // instead.
    if (Pass().ElderIapXml() && Pass().HigherIapXml()) {
        OpenBuyConfirm();
    } else {
        AlertWnd::Create(kNoTiers);
    }
}

// Levels for points.

void PassWindow::ClickBuyLv() {
    if (!Pass().CheckOpen()) return;
    _monthlyActivity->UpdatePage();  // the pop-up also counts from the present level
    const uint32_t level = Pass().Level();
    // Rows are keyed by pass and level, so a player at level 7 is offered the price in the row of
    // level 8.
    const Row<MonthlyActivityRewardSetting> next = Tables().MonthlyActivityRewards.Find({Pass().Xml()->Id, level + 1});
    if (!next) return AlertMessage::Create(GetString(kNoMoreLevels));
    const Row<ShopSetting> price = Tables().Shop.Find(next->BuyShopId);
    if (!price) return;
    // Tested before OnSale so that a sale still to come is announced with its starting time. The
    // general message below is left for the other cases, such as a sale that is over.
    if (price->StartTime > GData::ServerTime()) return AlertMessage::Create(FormatString(kSaleBegins, GameTimeText(price->StartTime)));
    if (next->Activity == 0) return AlertMessage::Create(GetString(kNoMoreLevels));
    if (!price->OnSale(GData::ServerTime())) {
        AlertWnd::Create(kNotOnSale);
        return;
    }
    // The pop-up returns a number of levels, while the request names the level to reach: 3 levels
    // bought from level 7 send 10. The starting level is fixed when the pop-up opens, so the
    // target does not move if the player's level rises meanwhile.
    MonthlyActivityBuyLvWnd::Create(Pass().Xml(), {this, [this, level](int32_t count) { BuyLevel(level + static_cast<uint32_t>(count)); }});
}

void PassWindow::BuyLevel(uint32_t level) {
    Ask(this, New<C2M_BuyMonthlyActivityLevel>({.SettingId = Pass().Xml()->Id, .Level = level}), &PassWindow::RecvBuyMonthlyActivityLevel,
        _busy);
}

void PassWindow::RecvBuyMonthlyActivityLevel(Ref<M2C_BuyMonthlyActivityLevel> reply) {
    if (kBuyLevel.ShowError(reply)) return;
    UpdatePage();
    AlertMessage::Create(GetString(kLevelsBought));
}

}  // namespace game
