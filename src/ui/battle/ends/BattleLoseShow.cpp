#include "ui/battle/ends/BattleLoseShow.h"

#include "core/Widgets.h"
#include "engine/input/Keys.h"
#include "protocol/records/Battles.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/heroes/HeroSelectWnd.h"

namespace game {

COMPONENT_FIELDS(BattleLoseShow, _equipBtn, _heroBtn, _drawCardBtn, _backBtn, _battleAgainBtn, _tip)

Routine BattleLoseShow::OnStart() {
    RestPresses();  // the last ones were meant for the battle
    _tip->Show(!IsReplay);
    BindWindow(_equipBtn, [] { EquipSelectWnd::Create(); });
    BindWindow(_heroBtn, [] { HeroSelectWnd::Create(); });
    BindWindow(_drawCardBtn, [] { DrawCardWnd::Create(); });
    _backBtn->Click.Add(BackAction);
    _battleAgainBtn->Show(Kind == BattleKind::Normal);
    _battleAgainBtn->Click.Add(BattleAgainAction);
    return {};
}

void BattleLoseShow::BindWindow(const Handle<Button>& button, void (*open)()) {
    button->Show(!IsReplay);
    button->Click.Add({this, [this, open] { ToWndAction(ReturnTo(open)); }});
}

}  // namespace game
