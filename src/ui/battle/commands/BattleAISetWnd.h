#pragma once

#include "core/Window.h"
#include "protocol/records/Battles.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/selectors/ChoiceGroup.h"

namespace game {

class BattleUnit;
class HeroTabBtn1;

/// Sets how each hero plays automatically. It edits copies, and answers with those of all heroes, changed or not. The battle is paused
/// meanwhile.
class BattleAISetWnd final : public AnswerWindow<Array<Ref<SetHeroCommandCustom>>> {
    COMPONENT(BattleAISetWnd)

public:
    struct UnitSettings {
        Ref<BattleUnit> Unit;
        Ref<BattleUnitCommandCustom> CommandCustom;  // may be null
    };

    static const WindowSetup Setup;
    static void Create(Array<UnitSettings> units, Action<Array<Ref<SetHeroCommandCustom>>> onSetUnitCommandCustom);
    void SetData(Array<UnitSettings> units);

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Handle<HeroTabBtn1> _heroTabTemplate;
    Handle<SceneObject> _heroTabRect;
    Handle<Button> _sureBtn;
    Handle<SceneObject> _useCustomRect, _useOrderRect, _targetPositionOrderRect, _targetTypeOrderRect, _targetHPOrderRect, _noUseTypeRect,
        _skillOrderRect, _hpAddTypeRect, _stAddTypeRect;

    RecycleList<HeroTabBtn1> _heroTabBtns;
    Array<Ref<SetHeroCommandCustom>> _datas = Empty;  // in the order of the tabs
    Ref<BattleUnitCommandCustom> _currentCommandCustom;
    double _originTimeScale = 1;

    /// The buttons of one setting, and what reads its value.
    struct OptionRect {
        ChoiceGroup<int32_t> Btns;
        std::function<int32_t(const BattleUnitCommandCustom&)> Read;
    };
    std::list<OptionRect> _options;

    /// For a setting whose value is the number of its button, from 0.
    template <class T>
    void AddOption(const Handle<SceneObject>& rect, T BattleUnitCommandCustom::* setting);
    void AddNoUseTypes();
    void ClickHeroTab(HeroTabBtn1& tab);
    void UpdateOption();
    void SureBtnClick() { AnswerFirst(_datas); }
};

}  // namespace game
