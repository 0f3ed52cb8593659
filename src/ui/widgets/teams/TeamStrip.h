#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "libs/utilities/Guid.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct EquipData;
struct HeroData;
}  // namespace protocol

namespace game {

class BattleUnit;
class HeroLargeObj;
class HeroMediumObj;
class HeroObj;
class TeamEquipObj;

/// What one place of a team shows.
struct TeamPlace {
    /// What a hero has left after an earlier battle.
    struct KeptState {
        int64_t Hp = 0;
        int32_t St = 0;
    };

    /// Its values include the gear. Null for an empty place.
    Ref<BattleUnit> Unit;
    Ref<HeroData> Hero;
    std::array<Ref<EquipData>, 3> Equips;
    std::optional<KeptState> Kept;
    /// True if another player does not show who it is.
    bool IsHidden = false;
    bool IsBanned = false;
    /// An event's factor for what the hero's skills learn.
    float ExpRatio = 1;

    /// Empty for null, or for a hero whose levels are impossible.
    static TeamPlace Of(const Ref<HeroData>& hero, const std::array<Ref<EquipData>, 3>& equips = {});
    /// A hero and gear of the player, by their unique ids.
    static TeamPlace Own(const Guid& heroId, const std::array<Guid, 3>& equipIds);
    int64_t BattlePower() const;
};

/// One place of a `TeamStrip`. Its layout has one of the three cards.
class TeamSlot final : public Component {
    COMPONENT(TeamSlot)

public:
    void SetData(const TeamPlace& place, Action<> click);

protected:
    void OnCreated() override;

private:
    OptionalHandle<HeroObj> _heroObj;
    OptionalHandle<HeroMediumObj> _heroMediumObj;
    OptionalHandle<HeroLargeObj> _heroLargeObj;
    OptionalHandle<Label> _power;  // for a card that does not show it
    Array<OptionalHandle<TeamEquipObj>> _equip;
    Handle<SceneObject> _hideObj, _banObj, _deadObj, _stateObj, _addObj;
    Handle<Image> _hp, _st;
    Handle<Button> _action;
    Action<> _click;

    void ShowHero(const TeamPlace& place);
    void ShowMarks(const TeamPlace& place);
};

/// The places of a team, or of one of its waves, side by side. Looks: `small` icons, and `large` cards.
///
///     Array<TeamPlace> places = _team->OwnPlaces(team->Members);
///     for (TeamPlace& place : places) place.IsBanned = place.Unit && !MayEnter(*place.Unit);
///     _team->SetData(places);
class TeamStrip final : public Component {
    COMPONENT(TeamStrip)

public:
    /// Runs with the position, from 1, of the pressed place, even if that is empty. Set it before `SetData`.
    Action<int32_t> OnClick;

    /// For each position the place that `placeOf` makes of the first member there; empty without one.
    Array<TeamPlace> Places(const auto& members, auto placeOf) const {
        Array<TeamPlace> places = Empty;
        for (int32_t position = 1; position <= _placeCount; ++position) {
            auto member = std::ranges::find_if(members, [&](const auto& member) { return member && member->Position == position; });
            places.Add(member == members.end() ? TeamPlace() : placeOf(**member));
        }
        return places;
    }
    /// The places of the player's own team, in any mode.
    Array<TeamPlace> OwnPlaces(const auto& members) const {
        return Places(members, [](const auto& m) { return TeamPlace::Own(m.HeroId, {m.EquipId1, m.EquipId2, m.EquipId3}); });
    }

    /// Missing places are shown as empty.
    void SetData(Array<TeamPlace> places);
    /// The power of all heroes, also of the hidden ones.
    int64_t BattlePower() const { return _battlePower; }

private:
    int32_t _placeCount = 5;
    Handle<TeamSlot> _slotTemplate;
    RecycleList<TeamSlot> _slots;
    int64_t _battlePower = 0;
};

}  // namespace game
