#pragma once

#include "core/Window.h"
#include "protocol/records/Account.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class HeroPicObjForMainAni;

/// Edits the layout of one display set: who stands in its slots, where, and how large. It sends nothing.
class MainWndAniSetEditShowWnd final : public AnswerWindow<Ref<MainWndAniSetData>> {
    COMPONENT(MainWndAniSetEditShowWnd)

public:
    /// The button of one slot. It keeps the slot's picture in step with the record.
    class HeroSeletObj final : public Component {
        COMPONENT(HeroSeletObj)

    public:
        Ref<MainWndAniSetHeroData> Data;

        void Init(Ref<MainWndAniSetHeroData> slot, const Handle<HeroPicObjForMainAni>& picture, Action<> click);
        void UpdateIcon();
        /// With both false, another slot is selected, and this picture is dimmed.
        void SetSelect(bool noSelect, bool select);
        void UpdatePicData();

    private:
        Asset<SpriteAtlas> _heroAtlas;
        Handle<Button> _btn;
        Handle<Image> _icon;
        Handle<SceneObject> _selectObj;
        Handle<HeroPicObjForMainAni> _picture;
    };

    static const WindowSetup Setup;
    /// Changes `copy` itself. `updateBack` gets it when the player confirms.
    static void Create(Ref<MainWndAniSetData> copy, Action<Ref<MainWndAniSetData>> updateBack);
    void SetData(const Ref<MainWndAniSetData>& copy);

protected:
    void OnCreated() override;

private:
    float _maxSize = 2, _minSize = 0.5f;
    Handle<HeroPicObjForMainAni> _picTemplate;
    Handle<HeroSeletObj> _selectorTemplate;
    Handle<SceneObject> _picTrans, _dragArea, _changeBtnMask, _addBtn, _subBtn;
    Handle<Button> _sureBtn, _recoveryBtn, _changeBtn;
    Handle<Slider> _slider;
    Handle<Switch> _noSetAniBtn;

    Ref<MainWndAniSetData> _set;
    RecycleList<HeroSeletObj> _selectors;
    Array<Handle<SceneObject>> _pictures;  // in the order of the slots
    int32_t _selectNum = 0;                // 0 for none
    Handle<HeroSeletObj> _dragTarget;
    bool _holdLock = false;
    RoutineHandle _hold;

    /// Empty when no slot has the number.
    Handle<HeroSeletObj> SelectorOf(int32_t setNum) const;
    void Select(int32_t setNum);
    void UpdateShow();
    void StackPictures();

    void HeroSeletObjClick(int32_t setNum);
    void No_Set_Ani_BtnClick(bool close);
    void ChangeBtnClick();
    void SelectHeroBack(int32_t setNum, uint32_t heroId, bool animated);
    void RecoveryBtnClick();
    void BtnDrag(const PointerEvent& event);

    void SliderChange(float value);
    void BindSizeButton(SceneObject& button, float step);
    bool IsAtLimit(float step) const;
    void SetSizeChange(float step);
    Routine PlayChangeNum(float step);
};

}  // namespace game
