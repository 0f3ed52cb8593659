/*
 * Fills the monthly pass window on top of the shared PassWindow base. SetData gives the base its
 * text ids and the experience item, then adds the hero of the pass and the buttons. The repeating
 * reward has its own claim path: CanGetLoop both controls the black button object and guards the
 * press that sends the claim. The GetLoop flag of a reply then picks the window in which
 * ShowReward presents it.
 */
#include "ui/passes/season/MonthlyActivityWnd.h"

#include "core/Widgets.h"
#include "protocol/MonthlyActivities.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "settings/ParameterSetting.h"
#include "ui/heroes/info/HeroInfoWnd.h"
#include "ui/passes/season/PassResultWnd.h"
#include "ui/passes/season/PassTiersWnd.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(MonthlyActivityWnd, _commonAtlas, _heroRare, _heroArms, _heroElement, _heroName, _heroInfoBtn, _getBonusOnlyBtn,
                 _detailBtn, _getBonusOnlyBtnBlack)
const WindowSetup MonthlyActivityWnd::Setup {.Template = "Assets/Bundles/GUI/MonthlyActivityWnd/MonthlyActivityWnd", .On = Layer::Main};

void MonthlyActivityWnd::Create(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back) {
    OpenOnTodaysLogin(OpenInLine<MonthlyActivityWnd>(xml, back));
}

void MonthlyActivityWnd::SetData(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back) {
    ShowPass(xml, {.LevelText = 23016, .ExpText = 23017, .TopLevelText = 23018, .EndTimeText = 23019, .EndDateFormat = 23020},
             GetParameter<uint32_t>(ParameterDefine::ItemShow_MonthlyActivityItemId), std::move(back));
    // ShowHero reads the row through Pass(), so ShowPass, which receives it, has to come first.
    ShowHero();
    _getBonusOnlyBtn->Click.Add({this, &MonthlyActivityWnd::ClickBonusGetOnly});
    _detailBtn->Click.Add({this, &MonthlyActivityWnd::ClickDetail});
    _bonusAwardItem->OnClick({this, &MonthlyActivityWnd::ClickDetail});
}

void MonthlyActivityWnd::ShowHero() {
    const uint32_t heroId = Pass().Xml()->HeroId;
    _heroInfoBtn->Click.Add({this, [heroId] { HeroInfoWnd::Create(heroId); }});
    // Either row may be missing: without a hero row the rarity and arms icons stay untouched, and
    // without a book row the name becomes empty.
    if (const Row<HeroSetting> hero = Tables().Hero.Find(heroId)) {
        SetNativeRareSprite(_heroRare, _commonAtlas, hero->Rare, "01");
        SetArmsSprite(_heroArms, _commonAtlas, hero->Arms);
    }
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    if (book) SetElementSprite(_heroElement, _commonAtlas, book->Element);
    _heroName->text = book ? book->Name : Text();
}

void MonthlyActivityWnd::OpenBuyConfirm() {
    MonthlyActivityBuyConfirmWnd::Create(Pass().Xml());
}

void MonthlyActivityWnd::ShowReward(const Ref<M2C_GetMonthlyActivityReward>& reply, Action<> onBuy) {
    // A reply for the repeating reward has no locked tiers to sell, so onBuy goes unused here.
    if (reply->GetLoop) return ShowRresultToShow::ShowWndWithCheckOne(reply->BaseResults);
    MonthlyActivityResultWnd::Create(Pass().Xml(), reply, std::move(onBuy));
}

// The reward that repeats.

bool MonthlyActivityWnd::CanGetLoop() const {
    return Pass().LoopAmount() > 0 && Pass().Xml()->IsOpen(GData::ServerTime());
}

void MonthlyActivityWnd::OnUpdated() {
    _getBonusOnlyBtnBlack->Show(!CanGetLoop());
}

void MonthlyActivityWnd::ClickBonusGetOnly() {
    // The black object changes only in OnUpdated, and the pass may have ended since, so the press
    // checks again.
    if (Pass().CheckOpen() && CanGetLoop()) SendGetReward(/*onlyGetLoopReward=*/true);
}

void MonthlyActivityWnd::ClickDetail() {
    using enum MutiShowInfoWnd::CommonShowType;
    const Row<ItemSetting> item = Tables().Item.Find(Pass().Xml()->LoopItemId);
    if (!item) return;
    // AllGetTeasure makes isAll true and picks the first heading, SelectTeasure picks the second.
    // Any other feature leaves through ShowTipInfo, because Parameter1 is used as a key into
    // Treasures for these two alone.
    const bool isAll = item->ItemFeature == ItemFeature::AllGetTeasure;
    if (!isAll && item->ItemFeature != ItemFeature::SelectTeasure) return ShowTipInfo::ShowWnd(item);
    MutiShowInfoWnd::Create(isAll ? 未取得顯示_全部取得以下物品 : 未取得物品_選擇取得以下物品,
                            SuperIcon::CreateData(Tables().Treasures.Find(item->Parameter1)));
}

}  // namespace game
