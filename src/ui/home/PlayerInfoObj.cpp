#include "ui/home/PlayerInfoObj.h"

#include "core/Widgets.h"
#include "state/managers/Character.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(MainWnd::PlayerInfoObj, _heroAtlas, _playerLevel, _expValue, _heroIcon, _expBar, _playerInfoBtn, _hideBtn, _mainAniSetBtn,
                 _lvBtn, _expTipObj)

void MainWnd::PlayerInfoObj::OnCreated() {
    _playerInfoBtn->Click.Add({this, [this] { OpenAction(ActionType::OpenPlayerInfo); }});
    _hideBtn->Click.Add({this, [this] { OpenAction(ActionType::Hide); }});
    _mainAniSetBtn->Click.Add({this, [this] { OpenAction(ActionType::MainAniSet); }});
    _lvBtn->Click.Add({this, [this] { _expTipObj->Show(!_expTipObj->IsShown()); }});
}

void MainWnd::PlayerInfoObj::UpdatePlayerInfo() {
    const Character& player = Service<Character>();
    _playerLevel->text = Format("{0}", player.Level());
    _expValue->text = Format("{0}", player.GetLevelUpRemainsExp());
    _expBar->fill = player.ExpRate();
    _heroIcon->sprite = _heroAtlas->Find(HeroPicName(player.MainHeroBookId()));
}

}  // namespace game
