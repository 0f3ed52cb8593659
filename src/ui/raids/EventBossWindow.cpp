/*
 * Shows the bosses of an event as a list of difficulties, with the chosen one in full beside it. A
 * click on an unlocked row goes to ChooseBoss, while ShowBoss stores the chosen id and redraws the
 * list, picture, costs, heroes and buffs from it. The rows read that stored id to mark themselves,
 * so it has to be set before the list is updated.
 */
#include "ui/shared/bosses/EventBossWindow.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/shops/ShopRows.h"
#include "ui/shared/bosses/BossHints.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/costs/ItemCost.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(BossDifficultObj, _lockArea, _selectMark, _difficultObjs, _btn, _name, _lockText, _cost, _selectBtnPos, _unselectBtnPos)
COMPONENT_FIELDS(EventBossWindow, _bgObj, _bgPic, _boss, _difficultScroller, _difficultTemplate, _exchangeItem, _costItem, _fightCost,
                 _recommendHeros, _eventBuffs, _enemyInfoBtn, _fightBtn)

void BossDifficultObj::SetData(const EventBoss& boss, bool isSelected) {
    _name->text = boss.Name;
    ShowOnly(_difficultObjs, boss.Difficulty);
    _cost->SetData(boss.CostItemId, boss.CostAmount);
    _lockArea->Show(!boss.Lock.IsEmpty());
    _lockText->text = boss.Lock;
    _selectMark->Show(isSelected);
    // The button has one place for the chosen row and another for the rest, so both cases must be
    // set when a cell is used again for another boss.
    _btn->Object().SetPosition(isSelected ? _selectBtnPos : _unselectBtnPos);
}

void BossDifficultObj::OnClick(Action<> click) {
    _btn->Click.Add(std::move(click));
}

void EventBossWindow::OnCreated() {
    _difficulties.OnClick = {this, [this](const EventBoss& boss, BossDifficultObj&) {
        // An empty Lock text means that the boss is open; a locked row ignores the click.
        if (boss.Lock.IsEmpty()) ChooseBoss(boss.Id);
    }};
    _difficulties.Init(_difficultScroller, _difficultTemplate,
                       {this, [this](const EventBoss& boss, BossDifficultObj& cell) { cell.SetData(boss, boss.Id == _bossId); }});
    _enemyInfoBtn->Click.Add({this, [this] { ClickEnemies(_bgObj); }});
    _fightBtn->Click.Add({this, [this] { ClickFight(); }});
}

void EventBossWindow::AddPicture(Array<Text>& paths, const Text& name) {
    const Text path = PicturePath(name);
    // Bosses may share a picture, so a path goes in once, and a name without a path adds nothing.
    if (!path.IsEmpty() && !paths.Contains(path)) paths.Add(path);
}

void EventBossWindow::ShowBoss(Row<ArriveSetting> arriveXml, const Array<EventBoss>& bosses, uint32_t bossId) {
    // Both flags compare with the former id and must be taken before it is overwritten. An id of 0
    // counts as no boss shown yet.
    const bool isFirst = _bossId == 0;
    const bool isOther = _bossId != bossId;
    _bossId = bossId;
    _difficulties.Update(bosses);
    const auto boss = std::ranges::find(bosses, bossId, &EventBoss::Id);
    // If the id is not in the list, the rows are still refreshed, but the details keep what they
    // showed.
    if (boss == bosses.end()) return;
    // The list jumps to the chosen row only the first time, so later choices and refreshes leave
    // the player's scrolling alone.
    if (isFirst) _difficulties.JumpTo(static_cast<int>(boss - bosses.begin()));
    _bgPic->sprite = Loaded<Sprite>(PicturePath(boss->Background));
    _bgPic->Show(bool(_bgPic->sprite));
    _boss->SetStage(boss->StageId);
    ShowExchange(arriveXml, boss->Half);
    _costItem->ShowItem(Tables().Item.Find(boss->CostItemId));
    _fightCost->SetData(boss->CostItemId, boss->CostAmount);
    _recommendHeros->SetData(boss->RecommendHeros, boss->Half);
    _eventBuffs->SetData(arriveXml, boss->Half);
    // A refresh of the same boss ends here, so its entrance does not play again.
    if (!isOther) return;
    _entrance.Stop();
    _entrance = Start(_boss->PlayEntrance());
}

void EventBossWindow::ShowExchange(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half) {
    const Row<ShopTabSetting> tab = arriveXml ? arriveXml->ShopTab(Tables(), half) : nullptr;
    const bool isThere = tab && Tables().Item.Find(tab->TarItemId);
    _exchangeItem->Show(isThere);
    if (!isThere) return;
    // The click comes after this method has returned, so the action keeps its own copy of the
    // tab's id instead of the local row.
    _exchangeItem->SetData(tab->TarItemId, {this, [this, id = tab->Id] { ShopWnd::Create(id, WayBack()); }}, ResShowObj::BtnType::Exchange);
}

}  // namespace game
