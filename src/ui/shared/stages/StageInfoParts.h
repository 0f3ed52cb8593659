#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "rules/items/RewardItems.h"
#include "ui/widgets/lists/RecycleList.h"

// The parts of which the information on a stage is made, in any mode. Their layouts lie in GUI/StageInfoWnd/.

namespace game {

class ActivityAddStageAdd;
class MonsterObj;
class SlotRow;
class StageBanBlock;
struct MonsterGroupSetting;
struct StageSetting;

/// What a stage costs, marked when an event lowers it and in another colour when the player cannot pay it.
class StageApCost final : public Component {
    COMPONENT(StageApCost)

public:
    void SetData(Row<StageSetting> stage, const ActivityAddStageAdd& stageAdd);

private:
    Handle<SceneObject> _apEvent;
    Array<Handle<Label>> _costAPs;  // enough, too little
};

/// The heroes that a stage requires, and those that it bars.
class StageHeroBanBlock final : public Component {
    COMPONENT(StageHeroBanBlock)

public:
    void SetData(Row<StageSetting> stageXml);
    static Text GetHeroNameStr(const Array<uint32_t>& heroIds);

private:
    Handle<SceneObject> _needHeroObjs, _noNeedHreos;
    Handle<Label> _needHerosValue, _noNeedHreosValue;
};

/// The recommended power and all rules of a stage. A layout adds further lines as children.
class StageFacts final : public Component {
    COMPONENT(StageFacts)

public:
    void SetData(Row<StageSetting> stageXml);

private:
    Handle<Label> _recommendPower;
    Handle<StageBanBlock> _stageBanBlock;
    Handle<StageHeroBanBlock> _stageHeroBanBlock;
};

/// A row of rewards under a caption.
class DorpItemSet final : public Component {
    COMPONENT(DorpItemSet)

public:
    /// `showClearTag` marks them as received.
    void SetData(const Array<DropItem>& drops, bool showClearTag, const Array<uint32_t>& eventBuffUpItems = Empty);

private:
    Handle<SlotRow> _slots;
    Handle<SceneObject> _firstPassClearTags;
};

/// The bosses of a group and its monsters that are not hidden. A click on one shows its information.
class StageMonsterRow final : public Component {
    COMPONENT(StageMonsterRow)

public:
    void SetData(uint32_t monsterGroup);
    /// Bosses get a place before all others, but stand last.
    static Array<Row<MonsterGroupSetting>> ChooseMonsters(uint32_t monsterGroup, uint32_t places);

private:
    uint32_t _places = 5;
    Handle<MonsterObj> _monsterTemplate;
    RecycleList<MonsterObj> _monsterObjs;
};

}  // namespace game
