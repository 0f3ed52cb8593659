/*
 * Fills a window with the buffs of one unit. Initialize comes first, as it binds the list to its
 * cell template and the buttons to Close. Open then shows the window, keeps an escape entry in
 * _back until OnHidden drops it, and hands the buffs to the list, which fills each row through
 * BuffInfoObj::SetData.
 */
#include "ui/battle/commands/BuffInfoWnd.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/ui/Layout.h"
#include "rules/battle/BattleUnit.h"
#include "state/extensions/HeroExtensions.h"

namespace game {

COMPONENT_FIELDS(BuffInfoObj, _buffIconAtlas, _icon, _comment, _remainRound, _remainTimes)
COMPONENT_FIELDS(BuffInfoWnd, _cellTemplate, _maskBtn, _closeBtn, _unitName, _scroller, _noBuffTip)

static constexpr uint32_t kRoundsLeft = 113, kUsesLeft = 114;

void BuffInfoObj::SetData(const Buff_ForIcon& buff) {
    SetSprite(_icon, _buffIconAtlas, buff.BuffXml->Icon, {.NativeSize = true});
    _comment->text = HeroExtensions::ParseBuffComment(Tables(), buff.BuffBase);
    // The flag decides, not the number: with HaveRound set, a Round of 0 still gives the formatted
    // text.
    _remainRound->text = buff.HaveRound ? FormatString(kRoundsLeft, buff.Round) : Text("--");
    _remainTimes->text = buff.HaveTimes ? FormatString(kUsesLeft, buff.Times) : Text("--");
}

void BuffInfoWnd::Initialize() {
    _buffs.Init(_scroller, _cellTemplate, [](const Buff_ForIcon& buff, BuffInfoObj& cell) { cell.SetData(buff); });
    _buffs.WhenEmpty = _noBuffTip;
    _maskBtn->Click.Add({this, &BuffInfoWnd::Close});
    _closeBtn->Click.Add({this, &BuffInfoWnd::Close});
    Hide();
}

void BuffInfoWnd::Open(const Ref<BattleUnit>& unit) {
    Show();
    _back = EscapeManager::Entry({this, &BuffInfoWnd::Close});
    _unitName->text = unit ? unit->Name : Text();
    RebuildLayout(this);
    _buffs.Show(Buff_ForIcon::CalStackShow(unit ? unit->ShowIconBuffs() : nullptr));
}

}  // namespace game
