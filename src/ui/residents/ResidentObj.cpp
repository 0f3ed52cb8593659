/*
 * Fills a room with its heroes and keeps its button, sign and claim tip up to date. `InitObj`
 * makes one figure for each place in the room, and `SetData` later hands them the heroes of the
 * current stay, so `InitObj` has to come first. Events and work places are partly drawn by chance,
 * which is why `Renew` goes through `SetData` only if the heroes have changed.
 */
#include "ui/residents/ResidentObj.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "engine/scene/Duplicate.h"
#include "libs/utilities/Probability.h"
#include "rules/residents/ResidentProcess.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ResidentManager.h"
#include "ui/residents/ResidentTitle.h"

namespace game {

COMPONENT_FIELDS(ResidentObjFunc, _label, _roomBtn, _sign, _getAwardTip)
COMPONENT_FIELDS(ResidentObj, _settingId, _fullScale, _haveMainHero, _moveAreas, _workPosAniSets, _onObjs, _offObjs)

namespace {

/// The rows of the heroes who stay there and whom the player still has.
Array<uint32_t> HeroesIn(const Ref<ResidentData>& stay) {
    Array<uint32_t> heroes;
    if (!stay) return heroes;
    for (const Guid& id : stay->HeroIds) {
        if (const Ref<HeroData> hero = Service<HeroManager>().GetHero(id)) heroes.Add(hero->HeroId);
    }
    return heroes;
}

// Whole minutes, rounded down: 150 seconds give 2. A start that still lies ahead gives 0, not a
// negative number.
int64_t RunMinutes(const Ref<ResidentData>& stay) {
    if (!ResidentFacts::IsRunning(stay)) return 0;
    return std::max<int64_t>((GData::ServerTime() - stay->StartTime).Ticks / TimeSpan::TicksPerMinute, 0);
}

// The edge that lies farther from the origin: place 300 with size 200 gives 400, and -300 gives
// -400. A room exactly at 0 has no farther side and gives 0.
float Boundary(float place, float size) {
    return place == 0 ? 0 : place + std::copysign(size / 2, place);
}

}  // namespace

// Call it once, as each call adds another click handler. `_xml` must be set before `SetData` and
// the tip use it.
void ResidentObjFunc::InitObj(Row<ResidentSetting> xml, Action<> callClick) {
    _xml = xml;
    _roomBtn->Click.Add(std::move(callClick));
    SetData();
}

void ResidentObjFunc::SetData() {
    _label->SetData(_xml);
    ShowTip();
}

void ResidentObjFunc::SetBtnAndLabeleActive(bool active) {
    _roomBtn->Show(active);
    _sign->Show(active);
}

void ResidentObjFunc::OnFrame() {
    if (_pulse.Beats()) ShowTip();
}

void ResidentObjFunc::ShowTip() {
    ObjBtnCDTimeSet timer;
    timer.SetTimeText(_xml, GData::ServerTime());
    _getAwardTip->Show(timer.CanGetAward);
}

void ResidentObj::InitObj(const Handle<SdAniSet>& sdTemplate, const Handle<ResidentObjFunc>& funcTemplate) {
    Xml = Tables().Resident.Find(_settingId);
    // `Xml` stays null for an unknown id, and `SetData` then does nothing.
    if (!Xml) return Hide();
    for (uint32_t i = 0; i < Xml->InAmount; ++i) {
        const Handle<SdAniSet> hero = _sdAniSets.Emplace(Duplicate(sdTemplate, this));
        hero->SDClick = {this, [this](SdAniSet& clicked, uint32_t dialogId) { SDClick(clicked, dialogId); }};
    }
    if (_haveMainHero) _sdAniMainSet = Duplicate(sdTemplate, this);
    _residentObjFunc = Duplicate(funcTemplate, this);
    _residentObjFunc->Show();
    _residentObjFunc->InitObj(Xml, {this, [this] { ObjClick(*this); }});
}

void ResidentObj::SetData() {
    if (!Xml) return;
    if (!Xml->Open) return Hide();
    ObjOpenUse = true;
    _residentObjFunc->SetData();

    // Every work place starts out free again, so nothing is left over from the heroes shown
    // before.
    Array<Handle<WorkPosAniSet>> free;
    for (const Handle<WorkPosAniSet>& work : _workPosAniSets) {
        work->SetWorking(false);
        work->SetLeftFree(false);
        free.Add(work);
    }
    const Ref<ResidentData> stay = Service<ResidentManager>().GetData(Xml->Id);
    const Array<uint32_t> heroes = HeroesIn(stay);
    // Remembered for the comparison in `Renew`.
    _heroes = heroes;
    for (uint32_t i = 0; i < _sdAniSets.Count(); ++i) {
        SdAniSet& slot = *_sdAniSets[i];
        // There are as many figures as the room has places; those without a hero are hidden.
        if (i >= heroes.Count()) {
            slot.SetHide();
            continue;
        }
        const HeroEvent event = ResidentProcess::DrawEvent(Tables(), Xml->ShowType, heroes[i], heroes, RunMinutes(stay));
        slot.SetData(heroes[i], event.Emoticons, event.DialogId);
        slot.RunMoveAndPos(_moveAreas, TakeWork(free), Xml);
    }
    // True if at least one hero took a place: with 3 places and 2 left over, the room is working,
    // and those 2 are marked as left free. If nobody works, no place gets that mark and `_offObjs`
    // are shown.
    const bool working = free.Count() < _workPosAniSets.Count();
    for (const Handle<WorkPosAniSet>& work : free) work->SetLeftFree(working);
    for (const Handle<SceneObject>& object : _onObjs) object->Show(working);
    for (const Handle<SceneObject>& object : _offObjs) object->Show(!working);
    if (!_sdAniMainSet) return;
    // The main hero is not shown twice.
    const uint32_t mainHero = Service<Character>().MainHeroBookId();
    if (heroes.Contains(mainHero)) return _sdAniMainSet->SetHide();
    _sdAniMainSet->SetData(mainHero, "", 0);
    // The main hero is given no work place, so the places are settled by the heroes who stay here.
    _sdAniMainSet->RunMoveAndPos(_moveAreas, {}, Xml);
}

// The order counts as well: the same heroes in another order are shown anew.
void ResidentObj::Renew() {
    if (HeroesIn(Service<ResidentManager>().GetData(Xml->Id)) != _heroes) SetData();
}

Handle<WorkPosAniSet> ResidentObj::TakeWork(Array<Handle<WorkPosAniSet>>& free) {
    if (free.IsEmpty()) return {};
    // A hero may go without work even while places are free.
    const bool works = Probability::GetRandomInt(0, 1) == 1;
    if (!works) return {};
    const int place = Probability::GetRandomInt(0, static_cast<int>(free.Count()) - 1);
    const Handle<WorkPosAniSet> work = free[place];
    // Removed from the caller's list, so that no later hero gets the same place.
    free.RemoveAt(place);
    return work;
}

// Place and size are those of the parent object, not of this one.
Vector2 ResidentObj::LocalPos() const {
    return Object().Parent()->Position().XY();
}

Vector2 ResidentObj::Size() const {
    return Object().Parent()->Size();
}

Vector2 ResidentObj::BoundaryValue() const {
    const Vector2 place = LocalPos(), size = Size();
    return {Boundary(place.X, size.X), Boundary(place.Y, size.Y)};
}

}  // namespace game
