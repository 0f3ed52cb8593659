#include "ui/residents/ResidentSDObj.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "ui/widgets/buttons/ButtonMotions.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(ResidentSDObj, _sdSortingOrder, _emoticonsAtlas, _heroSDObj, _emoticons, _eventEffect, _btn, _btnScale, _animator)

void ResidentSDObj::Init(Action<uint32_t> clickBack, Action<> loadFinBack) {
    _heroSDObj->SetSortingOrder(_sdSortingOrder);
    _heroSDObj->SkeletonLoadEndAction = {this, [loadFinBack](const Handle<RigView>&) { loadFinBack(); }};
    _btn->Click.Add({this, [this, clickBack] { BtnClick(clickBack); }});
}

void ResidentSDObj::SetData(uint32_t heroId, const Text& emoticons, uint32_t dialogId) {
    HeroId = heroId;
    _emoticons->sprite = _emoticonsAtlas->Find(emoticons);
    _emoticons->Show(!emoticons.IsEmpty());
    _eventEffect->Hide();
    _dialogId = dialogId;
    _btn->Show(dialogId != 0);
    _btnScale->Enable(!emoticons.IsEmpty());
    _heroSDObj->SetData(heroId, {.Shadow = false});
    PlayAnimatior("Empty");
}

void ResidentSDObj::BtnClick(const Action<uint32_t>& clickBack) {
    clickBack(_dialogId);
    _emoticons->Hide();
    _eventEffect->Show();
}

float ResidentSDObj::PlayWin() {
    return _heroSDObj->PlayAniToWait(0, "vic");
}

void ResidentSDObj::PlayAniToWait(const Text& aniName) {
    _heroSDObj->PlayAniToWait(0, aniName);
}

void ResidentSDObj::PlayMove() {
    _heroSDObj->PlayMove();
}

void ResidentSDObj::PlayWait() {
    _heroSDObj->PlayWait();
}

void ResidentSDObj::PlayAnimatior(const Text& state) {
    _animator->Play(state);
}

void ResidentSDObj::SetSide(bool right) {
    _heroSDObj->Object().SetScale({right ? 1.0f : -1.0f, 1, 1});
}

}  // namespace game
