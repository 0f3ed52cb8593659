#include "ui/widgets/teams/TeamStrip.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "rules/equips/EquipRows.h"
#include "state/SoundLevels.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/cards/HeroLargeObj.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/TeamEquipObj.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(TeamSlot, _heroObj, _heroMediumObj, _heroLargeObj, _power, _equip, _hideObj, _banObj, _deadObj, _stateObj, _addObj, _hp,
                 _st, _action)
COMPONENT_FIELDS(TeamStrip, _placeCount, _slotTemplate)

TeamPlace TeamPlace::Of(const Ref<HeroData>& hero, const std::array<Ref<EquipData>, 3>& equips) {
    if (!hero || !HasSoundLevels(*hero)) return {};
    Array<Ref<EquipData>> worn = Empty;
    for (const Ref<EquipData>& equip : equips) {
        if (equip && HasSoundLevels(*equip)) worn.Add(equip);
    }
    Ref<BattleUnit> unit = New(BattleUnit(Tables(), hero));
    unit->InitializeEquip(Tables(), worn);
    unit->InitializeBattlePower();
    return {.Unit = unit, .Hero = hero, .Equips = equips};
}

TeamPlace TeamPlace::Own(const Guid& heroId, const std::array<Guid, 3>& equipIds) {
    std::array<Ref<EquipData>, 3> equips;
    std::ranges::transform(equipIds, equips.begin(), [](const Guid& id) { return Service<EquipManager>().GetData(id); });
    return Of(Service<HeroManager>().GetHero(heroId), equips);
}

void TeamSlot::OnCreated() {
    _action->Click.Add({this, [this] { _click(); }});
}

void TeamSlot::SetData(const TeamPlace& place, Action<> click) {
    _action->Show(bool(click));
    _addObj->Show(click && !place.Unit && !place.IsHidden);
    _click = std::move(click);
    _hideObj->Show(place.IsHidden);
    const TeamPlace seen = place.IsHidden ? TeamPlace() : place;
    ShowHero(seen);
    ShowMarks(seen);
}

void TeamSlot::ShowHero(const TeamPlace& place) {
    if (_heroObj) {
        _heroObj->SetData(place.Hero);
        _heroObj->SetLvActive(true);
    }
    auto fill = [&](const auto& card) {
        if (!card) return;
        card->SetData(place.Unit, HeroSortType::BattlePower);
        card->SetSkillExpRadio(place.ExpRatio);
    };
    fill(_heroMediumObj);
    fill(_heroLargeObj);
    if (_power) _power->text = place.Unit ? Format("{0}", place.Unit->BattlePower) : Text();
    auto idOf = [&](uint32_t i) { return place.Equips.at(i) ? place.Equips.at(i)->EquipId : 0; };
    const EquipManager::SetInfo set = EquipManager::GetEquipSetInfo(idOf(0), idOf(1), idOf(2));
    for (uint32_t i = 0; i < _equip.Count(); ++i) {
        _equip[i]->SetData(Tables().Equip.Find(idOf(i)));
        _equip[i]->SetEquipSetTag(set.SetEquipIds.Contains(idOf(i)));
    }
}

void TeamSlot::ShowMarks(const TeamPlace& place) {
    const bool hasState = place.Unit && place.Kept;
    const bool isDead = hasState && place.Kept->Hp <= 0;
    _deadObj->Show(isDead);
    _banObj->Show(place.Unit && place.IsBanned && !isDead);
    _stateObj->Show(hasState);
    if (!hasState) return;
    _hp->fill = ShareOf(place.Kept->Hp, place.Unit->MaxHP());
    _st->fill = ShareOf(place.Kept->St, place.Unit->MaxST);
}

void TeamStrip::SetData(Array<TeamPlace> places) {
    places.Resize(static_cast<uint32_t>(_placeCount));
    _battlePower = 0;
    int32_t position = 0;
    _slots.Fill(places, _slotTemplate, Object(), [&](const TeamPlace& place, TeamSlot& slot) {
        ++position;
        if (place.Unit) _battlePower += place.Unit->BattlePower;
        slot.SetData(place, OnClick ? Action<>(this, [this, position] { OnClick(position); }) : nullptr);
    });
}

}  // namespace game
