#pragma once

// Widgets that describe one piece of gear. Each has a layout of its name. Most windows want `EquipInfoPanel`, which contains the others.

#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class BattleEquip;
class EquipObj;
class SkillInfo;
class SkillInfoObj;
class StatLines;
struct EquipSetSetting;
struct EquipSetting;

/// Gives the id of the hero who wears gear with this row id; 0 for nobody.
using GetHeroEquiping = Func<uint32_t(uint32_t)>;

/// Shows picture, name, level, experience, tier and lock of a piece. 104 high.
class EquipInfoBlock final : public Component {
    COMPONENT(EquipInfoBlock)

public:
    /// Shows the lock button if there is a `lockAction`. That sends the request; call `RefreshLock` after the reply.
    void Initialize(Action<> lockAction);
    /// Null changes nothing.
    void SetBattleEquip(const Ref<BattleEquip>& equip);
    /// Shows only picture and name.
    void SetEquipSetting(Row<EquipSetting> equipXml);
    void RefreshLock(const Ref<BattleEquip>& equip);

private:
    Handle<EquipObj> _equipObj;
    Handle<Label> _equipName, _level, _maxLevel, _needExp, _maxRank, _rank;
    Handle<Image> _expBar;
    Handle<Button> _lockBtn;
    Handle<SceneObject> _growth, _unlockObj, _lockObj;  // the last two are named for what a press does

    void SetLevelAndExp(int32_t level, int32_t maxLevel, int64_t exp);
    void SetRank(int32_t rank, int32_t maxRank);
    void SetLock(bool isLock);
};

// The lists below are empty without a piece. In a column they are as high as their content.

class EquipStatusList final : public Component {
    COMPONENT(EquipStatusList)

public:
    void SetData(const Ref<BattleEquip>& equip);

private:
    Handle<StatLines> _statuses;
};

class EquipSkillList final : public Component {
    COMPONENT(EquipSkillList)

public:
    void SetData(const Ref<BattleEquip>& equip);
    void SetSkills(const Array<Ref<SkillInfo>>& skills);

private:
    Handle<SkillInfoObj> _skillInfoObjTemplate;
    RecycleList<SkillInfoObj> _skills;
};

/// A set of gear: its members, and what two and three of them give.
class EquipSetInfo final : public Component {
    COMPONENT(EquipSetInfo)

public:
    struct SetAdd {
        Handle<SceneObject> _obj;
        Handle<Label> _title;
        Handle<StatLines> _statusArea;
        Handle<EquipSkillList> _skillArea;

        void SetData(int32_t setCount, uint32_t setEffectId) const;
        RECORD(SetAdd)
    };

    /// Needed only to tell who wears each member of the set.
    void Initialize(GetHeroEquiping getHeroEquiping) { _getHeroEquiping = std::move(getHeroEquiping); }
    /// Shows only the effect `selectEffectId`, or all for 0.
    void SetData(Row<EquipSetSetting> equipSetSetting, uint32_t selectEffectId);

private:
    Handle<Label> _equipSetInfo;
    Array<SetAdd> _setAdds;
    GetHeroEquiping _getHeroEquiping;

    Text MemberLine(const EquipSetting& member) const;
    Text OwnerOf(uint32_t equipId) const;
};

/// The set that a piece belongs to, if there is one.
class EquipSetList final : public Component {
    COMPONENT(EquipSetList)

public:
    void Initialize(GetHeroEquiping getHeroEquiping) { _equipSetInfo->Initialize(std::move(getHeroEquiping)); }
    void SetData(const Ref<BattleEquip>& equip);
    bool HasSet() const { return bool(_equipSetXml); }

private:
    Handle<EquipSetInfo> _equipSetInfo;
    Row<EquipSetSetting> _equipSetXml;
};

/// An `EquipInfoBlock`, and below it the lists under tabs. A tab without content is hidden. The panel fills its parent, which should be at
/// least 500 wide: `<EquipInfoPanel name="_equipInfo" _hasDetailTab="true"/>`.
class EquipInfoPanel final : public Component {
    COMPONENT(EquipInfoPanel)

public:
    enum class TabType : uint8_t { Status, Skill, Detail, SetEffect };

    /// Call it once, before `SetData`.
    void Initialize(Action<> lockAction = {}, GetHeroEquiping getHeroEquiping = {});
    void SetData(const Ref<BattleEquip>& equip);
    void RefreshLock(const Ref<BattleEquip>& equip) { _infoBlock->RefreshLock(equip); }
    void ShowStatus() { _tabs.Select(TabType::Status); }
    /// Shows this line above the stats.
    void SetStatusTip(const Text& tip);
    bool HasSet() const { return _equipSetPage->HasSet(); }

private:
    Handle<EquipInfoBlock> _infoBlock;
    Array<Handle<TabButtonObj>> _infoTabBtns;
    Array<Handle<SceneObject>> _infoPages;
    Handle<EquipStatusList> _statusPage;
    Handle<EquipSkillList> _skillPage;
    Handle<EquipSetList> _equipSetPage;
    Handle<Label> _statusTip, _detail;
    bool _hasDetailTab = false, _hasSetTab = true;
    TabSet<TabType> _tabs;

    void UpdateTabAndPage(TabType tab);
};

}  // namespace game
