#pragma once

#include "timeline/MapInfo.h"
#include "ui/battle/loading/BattleLoadInfo.h"
#include "ui/battle/units/BattlePositionSetting.h"

namespace game {

class BattleModel;
class UnitControl;

/// The units on the map of a battle.
class BattleField final : public Component {
    COMPONENT(BattleField)

public:
    using Views = Array<Handle<UnitControl>>;

    /// Makes a view for each slot, also for the empty ones.
    void Initialize(const BattleModel& model, const std::shared_ptr<BattleLoadInfo>& loadInfo);
    /// Shows the model's present wave or team on this side.
    void BindUnits(const BattleModel& model, bool isLeft);
    void ReleaseResource();

    const Views& Units(bool isLeft) const { return isLeft ? _leftUnits : _rightUnits; }
    /// The left side first.
    Views AllUnits() const;
    /// Empty when nobody on the field has the id.
    Handle<UnitControl> GetUnitControl(const Guid& uniqueId) const;
    /// The first living boss on the right.
    Handle<UnitControl> NowBoss() const;
    /// The map on which they stand, for cameras and timelines.
    MapInfo& Map() const { return *Object().Get<MapInfo>(); }

protected:
    void OnFrame() override;

private:
    Handle<UnitControl> _unitControlTemplate;
    BattlePositionSetting _battlePositionSetting;
    float _fieldHalfWidth = 0, _viewSize = 0;
    Views _leftUnits, _rightUnits;
    BuffLoader _buffLoader;

    Views MakeUnits(const BattleModel& model, bool isLeft, const std::shared_ptr<BattleLoadInfo>& loadInfo);
};

}  // namespace game
