#pragma once

// What tells about one piece of gear. Each is a widget with a layout of its name; most windows want `EquipInfoPanel`, which has them all.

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

/// The hero who wears a piece of this row of the table; 0 for none.
using GetHeroEquiping = Func<uint32_t(uint32_t)>;

/// The head of a piece: picture, name, level, experience, tier and lock. 104 high.
class EquipInfoBlock final : public Component {
    COMPONENT(EquipInfoBlock)

public:
    /// Once, for an owner that lets the player lock. It sends the request, and calls `RefreshLock` after the reply.
    void Initialize(Action<> lockAction);
    /// Without a piece it stays as it is.
    void SetBattleEquip(const Ref<BattleEquip>& equip);
    /// Picture and name alone.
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

// The three lists are as high as they need in a column, and empty without a piece.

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

    /// Only where heroes are dressed.
    void Initialize(GetHeroEquiping getHeroEquiping) { _getHeroEquiping = std::move(getHeroEquiping); }
    /// With that effect alone, or with all for 0.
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
    /// Of the piece that it was last given.
    bool HasSet() const { return bool(_equipSetXml); }

private:
    Handle<EquipSetInfo> _equipSetInfo;
    Row<EquipSetSetting> _equipSetXml;
};

/// The head, and below it the lists under tabs. A tab that the piece has nothing for is hidden, and the stats take its place. It fills
/// its parent, and wants a width of 500 or more: `<EquipInfoPanel name="_equipInfo" _hasDetailTab="true"/>`.
class EquipInfoPanel final : public Component {
    COMPONENT(EquipInfoPanel)

public:
    enum class TabType : uint8_t { Status, Skill, Detail, SetEffect };

    /// Once, before the first piece.
    void Initialize(Action<> lockAction = {}, GetHeroEquiping getHeroEquiping = {});
    void SetData(const Ref<BattleEquip>& equip);
    void RefreshLock(const Ref<BattleEquip>& equip) { _infoBlock->RefreshLock(equip); }
    void ShowStatus() { _tabs.Select(TabType::Status); }
    /// A line above the stats.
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
