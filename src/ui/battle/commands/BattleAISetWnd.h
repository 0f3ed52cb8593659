#pragma once

#include "core/Window.h"
#include "protocol/records/Battles.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class BattleUnit;
class HeroTabBtn1;

/// One choice of an `OptionRect`.
class OptionBtn final : public Component {
    COMPONENT(OptionBtn)

public:
    /// The value of the enumeration that it stands for.
    int32_t Index = 0;
    Handle<Button> Btn;
    Handle<SceneObject> SelectOn;
};

/// The choices for one setting.
class OptionRect final : public Component {
    COMPONENT(OptionRect)

public:
    bool CanMultiple = false;
    Array<Handle<OptionBtn>> Btns;

    /// `onClickOption` gets all that are chosen then.
    void Init(Action<const Array<int32_t>&> onClickOption);
    /// Where several may be chosen, it adds or removes this one.
    void SetCurrent(int32_t index);
    /// Only where several may be chosen.
    void SetCurrents(Array<int32_t> indices);

private:
    Array<int32_t> _currents;

    void ShowCurrents();
};

/// How each hero chooses when it plays automatically. It edits copies, and answers with those of all heroes, changed or not.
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

private:
    Handle<HeroTabBtn1> _heroTabTemplate;
    Handle<SceneObject> _heroTabRect;
    Handle<Button> _sureBtn;
    Handle<OptionRect> _useCustomRect, _useOrderRect, _targetPositionOrderRect, _targetTypeOrderRect, _targetHPOrderRect, _noUseTypeRect,
        _skillOrderRect, _hpAddTypeRect, _stAddTypeRect;

    RecycleList<HeroTabBtn1> _heroTabBtns;
    Array<Ref<SetHeroCommandCustom>> _datas = Empty;  // in the order of the tabs
    Ref<BattleUnitCommandCustom> _currentCommandCustom;

    /// Calls `run(group, field)` for each setting that has one choice.
    void ForEachChoice(auto run);
    void SetNoUseTypes(const Array<int32_t>& indices);
    void ClickHeroTab(HeroTabBtn1& tab);
    void UpdateOption();
    void SureBtnClick() { AnswerFirst(_datas); }
};

}  // namespace game
