/*
 * Shows a tower's daily rewards and announces a newly opened EX floor. Each window starts at its
 * static Create, whose arguments come back in SetData, where the widgets are filled. The reward
 * list uses one fill function for both its summary and its rows, so the two cannot differ in how
 * they show a floor. The announcement works in two steps: SetData chooses the monster, and OnReady
 * hands its skeleton to the animation control.
 */
#include "ui/stages/tower/TowerPopups.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/towers/TowerFloors.h"
#include "state/managers/TowerManager.h"
#include "ui/stages/hp/Encounter.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(TowerRewardObj, _selfTag, _floor, _rewardItems)
COMPONENT_FIELDS(TowerRewardWnd, _summary, _cellTemplate, _scroller)
COMPONENT_FIELDS(TowerDailyAwardWnd, _floorText, _sureBtn, _iconObj)
COMPONENT_FIELDS(UnlockExBossShow, _floorPic, _sdTrasn, _skeletons, _goBtn)
const WindowSetup TowerRewardWnd::Setup {.Template = "Assets/Bundles/GUI/TowerWnd/TowerRewardWnd"};
const WindowSetup TowerDailyAwardWnd::Setup {.Template = "Assets/Bundles/GUI/TowerWnd/TowerDailyAwardWnd"};
const WindowSetup UnlockExBossShow::Setup {.Template = "Assets/Bundles/GUI/TowerWnd/UnlockExBossShow", .On = Layer::Front};

namespace {

constexpr uint32_t kFloor = 11083, kRewardOfFloor = 11087;
constexpr int32_t kBossKey = 1;  // in the events of the show's controller

}  // namespace

void TowerRewardObj::SetData(Row<TowerStageSetting> floor, int32_t nowFloor) {
    const int32_t number = TowerFloors::NumberOf(Tables(), *floor);
    // The caller passes the cleared count plus one. With 3 floors cleared, the row numbered 4 gets
    // the tag.
    _selfTag->Show(number == nowFloor);
    _floor->text = FormatString(kFloor, number);
    const Array<AwardItem>& awards = floor->FloorDailyAwards;
    // Runs over the icon slots, not the awards: surplus slots are hidden, and awards beyond the
    // last slot are not shown. The index test must come before awards[i] is read.
    for (size_t i = 0; i < _rewardItems.Count(); ++i) {
        const bool isThere = i < awards.Count() && Tables().Item.Find(awards[i].ItemId);
        _rewardItems[i]->Show(isThere);
        if (isThere) _rewardItems[i]->SetItem(awards[i].ItemId, awards[i].Amount);
    }
}

void TowerRewardWnd::Create(uint32_t towerId) {
    Open<TowerRewardWnd>(towerId);
}

void TowerRewardWnd::SetData(uint32_t towerId) {
    const int32_t cleared = Service<TowerManager>().GetTowerFloor(towerId);
    // Captures the count by value, because the list holds on to this function after SetData has
    // returned.
    auto fill = [cleared](const Row<TowerStageSetting>& floor, TowerRewardObj& cell) { cell.SetData(floor, cleared + 1); };
    Array<Row<TowerStageSetting>> floors = TowerFloors::Of(Tables(), towerId, DifficultType::Normal);
    _summary->Show(!floors.IsEmpty());
    if (!floors.IsEmpty()) fill(TowerFloors::Reached(floors, cleared), *_summary);
    // Reached works on the table order, so the reversal that puts the highest floor on top has to
    // come after it.
    std::ranges::reverse(floors);
    _list.Init(_scroller, _cellTemplate, {this, fill});
    _list.Show(floors);
}

void TowerDailyAwardWnd::Create(int32_t floor, const Array<Ref<ShowGetResult>>& showResult) {
    Open<TowerDailyAwardWnd>(floor, showResult);
}

void TowerDailyAwardWnd::SetData(int32_t floor, const Array<Ref<ShowGetResult>>& showResult) {
    _sureBtn->Click.Add({this, &TowerDailyAwardWnd::CloseWnd});
    _floorText->text = FormatString(kRewardOfFloor, floor);
    _icons.Fill(showResult, _iconObj, _iconObj->Object().Parent(),
                [](const Ref<ShowGetResult>& reward, SuperIcon& icon) { icon.SetData(reward); });
}

void UnlockExBossShow::Create(Asset<Sprite> floorPicSp, Row<TowerStageSetting> openTowerStageExXml, Action<> callBack) {
    Open<UnlockExBossShow>(floorPicSp, openTowerStageExXml, callBack);
}

void UnlockExBossShow::SetData(Asset<Sprite> floorPicSp, Row<TowerStageSetting> floor, Action<> callBack) {
    _callBack = std::move(callBack);
    _goBtn->Click.Add({this, &UnlockExBossShow::GoBtnClick});
    _floorPic->sprite = floorPicSp;
    const Encounter::Monsters monsters = Encounter::Of(floor).FirstWave();
    // With an empty first wave, id 0 is looked up instead of reading monsters[0].
    _sdTrasn->SetData(Tables().Monster.Find(monsters.IsEmpty() ? 0 : monsters[0]->MonsterId), {});
}

void UnlockExBossShow::OnReady() {
    // There may be no model to animate, so the control is given one only if it exists.
    if (_sdTrasn->SkeletonModel()) _skeletons->SetSkeletonAnimationMuti(kBossKey, _sdTrasn->SkeletonModel());
}

// This is the one place that runs the callback; closing the window in another way leaves it
// unused.
void UnlockExBossShow::GoBtnClick() {
    Close();
    _callBack();
}

}  // namespace game
