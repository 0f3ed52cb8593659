#include "ui/guild/checkin/GuildCheckInSeatObj.h"

#include "core/Widgets.h"
#include "engine/skeleton/RigView.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(GuildCheckInSeatObj, _sdObj, _seat, _seatSelect, _btn)

void GuildCheckInSeatObj::OnCreated() {
    _btn->Click.Add({this, [this] { Click(); }});
    _sdObj->SkeletonLoadEndAction = {this, [](const Handle<RigView>& model) { model->hit = true; }};
}

void GuildCheckInSeatObj::SetData(const GuildManager::Seat& seat, bool showsEmptySeat) {
    SetSelect(false);
    _seat->Show(!seat.IsTaken && showsEmptySeat);
    _btn->Show(seat.IsTaken || showsEmptySeat);
    _sdObj->Show(seat.IsTaken);
    if (!seat.IsTaken) return _sdObj->Clear();
    if (seat.Member) return _sdObj->SetData(seat.Member->MainHeroBookId, {});
    _sdObj->SetSkeleton("de01", 1);  // the member who sat here has left the guild
    _sdObj->SetShadow(true);
}

void GuildCheckInSeatObj::PlayVicToWait() {
    if (_sdObj->SkeletonModel()) _sdObj->PlayAniToWait(0, "vic");
}

}  // namespace game
