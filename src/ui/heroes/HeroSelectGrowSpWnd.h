#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_SetHeroSelectGrowSp;
}

namespace game {

class HeroHead;
class HeroObj;
class HeroSkills;
struct HeroSelectGrowSpSetting;

/// Whether the hero may take part in this campaign of growth support.
bool CanBeSupported(uint32_t heroId, uint32_t groupId);
/// True when the present campaign has a free place and the player a hero who can take it.
bool CanSupportAnother();

/// A place for a hero in a campaign.
struct GrowSpSlot {
    enum class Status : uint8_t { Lock, IsUse, CanUse };

    Status NowStatus = Status::Lock;
    uint32_t HeroId = 0;                  // saved or just chosen; 0 for none
    std::optional<uint32_t> LevelNeeded;  // the player level that unlocks the place
};
/// In the order of the tiers. The saved heroes take the first open places, the chosen ones the next.
Array<GrowSpSlot> GrowSpSlots(const Array<Row<HeroSelectGrowSpSetting>>& tiers, int32_t playerLevel, const Array<uint32_t>& saved,
                              const Array<uint32_t>& chosen);

class HeroSelectGrowSpSlot final : public Component {
    COMPONENT(HeroSelectGrowSpSlot)

public:
    /// `click` gets the hero's id.
    void SetData(const GrowSpSlot& slot, Action<uint32_t> click);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> MaskObj, SelectMaskObj;
    Handle<Label> MaskText;
};

/// A hero who may take part.
class HeroSelectGrowSpCell final : public Component {
    COMPONENT(HeroSelectGrowSpCell)

public:
    /// `mask` is a text across the icon.
    void SetData(uint32_t heroId, bool isFullyGrown, const Text& mask);
    void SetSelect(bool select) { SelectObj->Show(select); }
    void OnClick(Action<> click);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> ChoseMask, MaxObj, SelectObj;
    Handle<Label> ChoseMaskText;
};

/// Asks before heroes are saved for good.
class HeroSelectGrowSpCheckWnd final : public AnswerWindow<> {
    COMPONENT(HeroSelectGrowSpCheckWnd)

public:
    static const WindowSetup Setup;
    static void Create(Array<uint32_t> heroIds, Action<> actionBack);
    void SetData(const Array<uint32_t>& heroIds);

protected:
    void OnOutdated() override { ShowHeroes(); }

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _iconTrans;
    Handle<Button> _sureBtn;
    Array<uint32_t> _heroIds;
    RecycleList<HeroObj> _heroes;

    void ShowHeroes();
};

/// Lets the player choose heroes who grow faster during a campaign. Once saved, a hero stays chosen.
class HeroSelectGrowSpWnd final : public Window {
    COMPONENT(HeroSelectGrowSpWnd)

public:
    static const WindowSetup Setup;
    /// Does nothing while no campaign is open. `actionBack` runs after each save.
    static void Create(Action<> actionBack);
    void SetData(uint32_t groupId, Action<> actionBack);

protected:
    void OnOutdated() override { UpdateWnd(); }

private:
    Asset<SpriteAtlas> _heroAtlas;
    Handle<Label> _title, _time;
    Handle<Button> _sureBtn, _heroJoinBtn, _heroNoJoinBtn;
    Handle<SceneObject> _sureBtnMask, _slotParent, _detail;
    Handle<HeroSelectGrowSpSlot> _slotTemplate;
    Handle<HeroSelectGrowSpCell> _cellTemplate;
    Handle<ScrollList> _scroller;
    Handle<Image> _selectHeroIcon;
    Handle<HeroHead> _head;
    Handle<HeroSkills> _skills;
    RecycleList<HeroSelectGrowSpSlot> _selectObjs;
    HeroPicker<Ref<BattleUnit>, HeroSelectGrowSpCell> _showDatas;

    uint32_t _groupId = 0;
    Array<Row<HeroSelectGrowSpSetting>> _heroSelectGrowSpSettings;
    Array<uint32_t> _useHeroes, _addHeroes;  // saved; chosen, but not yet saved
    Action<> _actionBack;
    Busy _busy;

    Array<GrowSpSlot> Slots() const;
    void ShowCampaign();
    /// Shows what the managers know now. Choices that are still possible stay.
    void UpdateWnd();
    void UpdateChoice();
    void SetInfo();
    void UpdateAddBtn();
    void FillCell(const BattleUnit& hero, HeroSelectGrowSpCell& cell) const;
    bool CanJoin(const BattleUnit& hero) const;
    void Join();
    void Leave(uint32_t heroId);
    void SureBtnClick();
    void SetHeroSelectGrowSpRecv(Ref<M2C_SetHeroSelectGrowSp> reply);
};

}  // namespace game
