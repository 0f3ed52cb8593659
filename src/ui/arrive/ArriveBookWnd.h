#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "rules/arrive/ArriveBooks.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_FinishArriveBook;
}

namespace game {

class HeroPicObj;
class ItemObj;
class SkillObj;

/// A hero to collect, with the bonuses that the hero brings to the event.
class ArriveBookObj final : public Component {
    COMPONENT(ArriveBookObj)

public:
    void SetData(const CollectBook& collectBook);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Label> _nameText, _bonusItemText;
    Handle<SceneObject> _lockObj;
    Handle<SkillObj> _bonusSkill;
    Handle<Button> _bonusItemBtn;
    Handle<Image> _bonusItemIcon;
    uint32_t _bonusItemId = 0;

    void SetBonusSkill(uint32_t skillId, bool isOwned);
    void SetBonusItem(uint32_t itemId, uint32_t amount);
};

/// The album of a story event, with a reward for having all its heroes.
class ArriveBookWnd final : public Window {
    COMPONENT(ArriveBookWnd)

public:
    /// How far the player is with the heroes of the pages that are open now.
    struct Progress {
        size_t Collected = 0, Target = 0;
        bool IsClaimed = false;

        static Progress Of(const ArriveSetting& arriveXml);
        bool IsComplete() const { return Target != 0 && Collected == Target; }
        bool CanClaim() const { return IsComplete() && !IsClaimed; }
    };

    static const WindowSetup Setup;
    /// `onRefresh` runs when the reward was claimed. `background` may be empty.
    static void Create(Row<ArriveSetting> arriveXml, Action<> onRefresh, Asset<Sprite> background);
    void SetData(Row<ArriveSetting> arriveXml, const Action<>& onRefresh, const Asset<Sprite>& background);

protected:
    void OnOutdated() override { UpdatePage(); }

private:
    Handle<Image> _bg, _progressBar;
    Handle<Label> _timeText, _progressText;
    Handle<SceneObject> _firstObj, _firstTag, _firstHeroes, _secondObj, _secondTag, _secondHeroes;
    Handle<SceneObject> _awards, _completeObj, _claimedObj, _claimLock, _claimHint;
    Handle<ArriveBookObj> _cellTemplate;
    Handle<ItemObj> _awardTemplate;
    Handle<Button> _claimBtn;

    Row<ArriveSetting> _arriveXml;
    Action<> _onRefresh;
    RecycleList<ItemObj> _awardObjs;
    RecycleList<ArriveBookObj> _firstCells, _secondCells;
    Busy _busy;

    void UpdatePage();
    void SetHero();
    void SetAward();
    void ClickClaim();
    void FinishArriveBookRecv(Ref<protocol::M2C_FinishArriveBook> reply);
};

}  // namespace game
