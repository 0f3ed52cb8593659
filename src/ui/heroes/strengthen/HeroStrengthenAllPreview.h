#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/heroes/strengthen/StrengthenAllPlan.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_HeroStrengthen;
}

namespace game {

class GrowthBar;
class ItemObj;
class SkillObj;

/// An item: how many the player has, and how many the plan takes.
class HeroStrengthenCostItem final : public Component {
    COMPONENT(HeroStrengthenCostItem)

public:
    void SetData(const HeroStrengthenCostItemData& data);

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _cost;
};

/// Plans all that the player can afford for a hero in the kinds that are switched on, and sends it as one request.
class HeroStrengthenAllPreview : public Window {
    COMPONENT(HeroStrengthenAllPreview)

public:
    struct OpenInfo {
        Ref<BattleUnit> Hero;
        std::shared_ptr<const HeroStrengthenAddCal> HeroGrowSpCalCheck;
        Action<Ref<BattleUnit>> UpdateAction {};
        Array<HeroStrengthenKind> DefaultKinds {HeroStrengthenKind::Level, HeroStrengthenKind::Rank, HeroStrengthenKind::Skill,
                                                HeroStrengthenKind::Favorability};
    };
    struct ToggleBtn {
        HeroStrengthenKind _kind {};
        Handle<Switch> _toggle;
        Handle<SceneObject> _lock;
        RECORD(ToggleBtn)
    };

    static const WindowSetup Setup;
    static void Create(const OpenInfo& info);
    void SetData(const OpenInfo& info);

protected:
    std::optional<StrengthenAllPlan> _plan;

    static bool HasHero(const OpenInfo& info);
    virtual StrengthenAllPlan::Limits Limits() const { return StrengthenAllPlan::Limits::None; }
    virtual void UpdateData();
    /// Refused during a request, since its reply updates the window below.
    bool CanClose() override { return !_busy; }
    void OnOutdated() override {
        _plan->Renew();
        UpdateData();
    }

private:
    Array<ToggleBtn> _toggleBtns;
    Handle<HeroStrengthenCostItem> _costTemplate;
    Handle<SceneObject> _costParent, _sureMask, _growUpTip;
    Handle<Button> _sureBtn;
    RecycleList<HeroStrengthenCostItem> _costItems;
    OpenInfo _info;
    Busy _busy;

    void BindSwitch(const ToggleBtn& button);
    void ClickSureBtn();
    void StrengthenCallBack(Ref<M2C_HeroStrengthen> reply);
};

/// A skill, and whether it takes part in the plan.
class SkillPlaceObj final : public Component {
    COMPONENT(SkillPlaceObj)

public:
    Action<Ref<SkillInfo>> ClickAction;

    void SetData(const Ref<SkillInfo>& skill, StrengthenAllPlan::SkillChoice choice);

protected:
    void OnCreated() override;

private:
    Handle<SkillObj> _skillObj;
    Handle<Button> Btn;
    Handle<SceneObject> SelectMask, NoSelectMask, MaxMask;
};

/// The panel in which the player also sets how far each kind goes and which skills take part.
class HeroStrengthenAllPreview2 final : public HeroStrengthenAllPreview {
    COMPONENT(HeroStrengthenAllPreview2)

public:
    struct AmountArea {
        HeroStrengthenKind _kind {};
        Array<Handle<Button>> _setAmountBtns;  // in the order of `ActioType`
        Handle<SceneObject> _lockCover;
        OptionalHandle<GrowthBar> _growthBar;  // skills have none
        RECORD(AmountArea)
    };

    static const WindowSetup Setup;
    static void Create(const OpenInfo& info);

private:
    Array<AmountArea> _areas;
    Handle<Label> _skillLv, _skillMaxLv;
    Handle<SkillPlaceObj> _skillTemplate;
    Handle<SceneObject> _skillParent, _aceParent;
    RecycleList<SkillPlaceObj> _skills, _aceSkills;

    void OnPlaced() override;
    StrengthenAllPlan::Limits Limits() const override { return StrengthenAllPlan::Limits::Chosen; }
    void UpdateData() override;
    void UpdateSkillList();
    void ClickSkill(Ref<SkillInfo> skill);
};

}  // namespace game
