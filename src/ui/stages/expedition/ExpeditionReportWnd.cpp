/*
 * Shows the end of an expedition run as a window with the run's figures and the player's items,
 * and plays a short timed scene of the main hero and a monster. The report carries out no choice
 * itself: its buttons hand an action to the callback given at creation, some after closing the
 * window and some while it stays open. Both screens name their background in Assets and put the
 * loaded template in place in SetData. The item part also serves as the price display, so one rule
 * colours stock and cost alike.
 */
#include "ui/stages/expedition/ExpeditionReportWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/stages/StageRows.h"
#include "state/extensions/ItemExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/stages/expedition/ExpeditionGround.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/popups/HeroTipWnd.h"

namespace game {

// In the report's list, _xml and _callBack are missing because SetData fills them.
COMPONENT_FIELDS(ExpeditionItemObj, _itemAtlas, _icon, _amount, _enoughColor, _shortColor)
COMPONENT_FIELDS(ExpeditionBonusObj, _heroObj, _checkedObj)
COMPONENT_FIELDS(ExpeditionReportWnd, _bgTrans, _coinObj, _heroPicObj, _battleEndObjs, _noneBattleEndTAs, _noneBattleEndTPs, _titleText,
                 _content, _clearFloor, _treasureCount, _coins, _keys, _resets, _resetCost, _resetBtn, _endBtn, _goShopBtn, _selectSkipBtn)
COMPONENT_FIELDS(ExpeditionLeaveObj, _bgTrans, _heroSD, _monsterSD, _skeletons, _expeditionLeaveObjTime)
const WindowSetup ExpeditionReportWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionReportWnd"};
// The back key is inert during this show; EndInTime brings it to its end.
const WindowSetup ExpeditionLeaveObj::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionLeaveObj", .Back = BackKey::Inert};

// Passes the owned amount as the cost, so the comparison in SetCost is between equal numbers and
// the text gets the enough colour.
void ExpeditionItemObj::SetOwned(uint32_t itemId) {
    SetCost(itemId, Service<ItemManager>().GetItemAmount(itemId));
}

void ExpeditionItemObj::SetCost(uint32_t itemId, uint32_t amount) {
    Row<ItemSetting> item = Tables().Item.Find(itemId);
    // Set before the early return, so an id without a row hides the part and a later valid id
    // shows it again.
    Show(static_cast<bool>(item));
    if (!item) return;
    ItemExtensions::SetIcon(item->Icon, _icon, _itemAtlas);
    _amount->text = Format("{0}", amount);
    // Owning exactly the amount is enough: with a cost of 5, owning 5 gives the enough colour and
    // owning 4 the short one.
    _amount->color = Service<ItemManager>().GetItemAmount(itemId) < amount ? _shortColor : _enoughColor;
}

void ExpeditionBonusObj::SetData(Row<HeroSetting> heroXml, bool isChecked) {
    _heroObj->Initialize([](HeroObj& icon, HeroObj::ActionType type) {
        // An icon without a hero row ignores the click.
        if (type == HeroObj::ActionType::Click && icon.Xml) HeroTipWnd::Create(icon.Xml, 0);
    });
    _heroObj->SetData(heroXml);
    // Masks a hero the player does not own, and also an empty slot. The null test has to come
    // first, as the id is read from the row.
    _heroObj->SetMaskActive(!heroXml || !Service<HeroManager>().GetHero(heroXml->Id));
    _checkedObj->Show(isChecked);
}

// Opens nothing for an unknown expedition. Assets and SetData rely on this, since they use the row
// without a test.
void ExpeditionReportWnd::Create(const Ref<ExpeditionData>& runData, CallBack callBack, bool battleBack) {
    if (Tables().Expedition.Find(runData->ExpeditionId)) Open<ExpeditionReportWnd>(runData, callBack, battleBack);
}

Array<Text> ExpeditionReportWnd::Assets(const Ref<ExpeditionData>& runData, const CallBack&, bool) {
    return {WndPreLoadTheme::ReportBgPath(*Tables().Expedition.Find(runData->ExpeditionId))};
}

void ExpeditionReportWnd::SetData(const Ref<ExpeditionData>& runData, const CallBack& callBack, bool battleBack) {
    _xml = Tables().Expedition.Find(runData->ExpeditionId);
    _callBack = callBack;
    // Reset and the route choice call back with the window still open; the other two go through
    // CloseWith.
    _resetBtn->Click.Add({this, [this] { _callBack(ActionType::Reset, this); }});
    _selectSkipBtn->Click.Add({this, [this] { _callBack(ActionType::SkipSelect, {}); }});
    _endBtn->Click.Add({this, [this] { CloseWith(ActionType::End); }});
    _goShopBtn->Click.Add({this, [this] { CloseWith(ActionType::GoShop); }});

    // This row may be missing, and the floor then reads 0.
    Row<ExpeditionStageSetting> stage = Tables().ExpeditionStage.Find(runData->ExpeditionStageId);
    // The path must be the one Assets returns, as Loaded fetches what was named there.
    Duplicate<SceneObject>(Loaded<Template>(WndPreLoadTheme::ReportBgPath(*_xml)), _bgTrans);
    PlayEntry(battleBack);
    ShowMainHero();
    _titleText->text = _xml->ExpeditionName;
    _content->text = _xml->ExpeditionReportContent;
    _clearFloor->text = Format("{0}", stage ? stage->Floor : 0);
    _treasureCount->text = ExpeditionFacts::TreasureText(*runData);
    _selectSkipBtn->Show(ExpeditionFacts::HasRoute(runData));
    ShowItems();
    // A repeat of the route spends items while the report stays open.
    Service<ItemManager>().UpdateAction.Add({this, &ExpeditionReportWnd::ShowItems});
}

// Closes directly and not through CloseWith, so no action reaches the callback.
void ExpeditionReportWnd::OnOutdated() {
    if (!ExpeditionFacts::IsOver(*_xml)) Close();
}

// Copies the callback first, so the call does not depend on a member of a window that is already
// closed. The action runs after Close, so whatever it opens comes after the report has gone.
void ExpeditionReportWnd::CloseWith(ActionType action) {
    const CallBack callBack = _callBack;
    Close();
    callBack(action, {});
}

// After a battle the template is left as it is. Otherwise the battle-end objects are hidden and
// both groups of tweens start again from the beginning, without their delay.
void ExpeditionReportWnd::PlayEntry(bool battleBack) {
    if (battleBack) return;
    for (const Handle<SceneObject>& object : _battleEndObjs) object->Hide();
    for (const auto& tweens : {_noneBattleEndTAs, _noneBattleEndTPs}) {
        for (const Handle<Tween>& tween : tweens) tween->Restart(/*forward=*/true, /*withDelay=*/false);
    }
}

// The hero record may be null, and the face mask is then off.
void ExpeditionReportWnd::ShowMainHero() {
    const uint32_t bookId = Service<Character>().MainHeroBookId();
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(bookId);
    _heroPicObj->UseFaceMask = hero && hero->FaceMaskUse;
    _heroPicObj->SetFacePic(GameDefine::HeroPicFace_041_樂);
    _heroPicObj->SetData(bookId, /*useSkeleton=*/false);
}

// Runs once at opening and again after item updates. Stock and price of the reset item are
// separate parts: with 2 owned and a price of 3, the first shows 2 and the second shows 3 in the
// short colour.
void ExpeditionReportWnd::ShowItems() {
    _coinObj->Show(_xml->ActivityCoinItemId != 0);
    _coins->SetOwned(_xml->ActivityCoinItemId);
    _keys->SetOwned(_xml->ActivityKeyItemId);
    _resets->SetOwned(_xml->ActivityResetItemId);
    _resetCost->SetCost(_xml->ActivityResetItemId, _xml->ActivityResetItemAmount);
}

Routine ExpeditionLeaveObj::PreloadToPlay(Row<ExpeditionSetting> expeditionXml) {
    return PlayInLine<ExpeditionLeaveObj>(expeditionXml);
}

Array<Text> ExpeditionLeaveObj::Assets(Row<ExpeditionSetting> expeditionXml) {
    return {WndPreLoadTheme::ReportBgPath(*expeditionXml)};
}

void ExpeditionLeaveObj::SetData(Row<ExpeditionSetting> expeditionXml) {
    Duplicate<SceneObject>(Loaded<Template>(WndPreLoadTheme::ReportBgPath(*expeditionXml)), _bgTrans);
    _monsterSD->SetData(Tables().Monster.Find(expeditionXml->LeaveAniMonsterId), {.Shadow = false});
    _heroSD->SetData(Service<Character>().MainHeroBookId(), {.Shadow = false});
}

// Gives both skeletons to one controller under the keys its events use, so the figures must have
// been filled by SetData before. The timer starts here, so loading does not eat into the show's
// time.
void ExpeditionLeaveObj::OnReady() {
    constexpr int32_t kHeroKey = 1, kMonsterKey = 2;  // in the events of the show's controller
    _skeletons->SetSkeletonAnimationMuti(kHeroKey, _heroSD->SkeletonModel());
    _skeletons->SetSkeletonAnimationMuti(kMonsterKey, _monsterSD->SkeletonModel());
    Start(EndInTime());
}

// Waits for a fixed time, 2 seconds by default, and does not watch the animation. A longer
// animation needs a longer time in the field.
Routine ExpeditionLeaveObj::EndInTime() {
    co_await Seconds {_expeditionLeaveObjTime};
    AnimationEnd();
}

}  // namespace game
