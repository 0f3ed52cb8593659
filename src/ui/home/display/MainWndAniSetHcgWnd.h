#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"

namespace engine {
class Camera;
class RigView;
}  // namespace engine

namespace game {

/// Shows a CG in full, and asks which of its actions the home window is to play; -1 is none. Closing it answers -1, too.
class MainWndAniSetHcgWnd final : public AnswerWindow<Text, int32_t> {
    COMPONENT(MainWndAniSetHcgWnd)

public:
    static const WindowSetup Setup;
    /// `createFinBack` runs once the window exists.
    static void Create(const Text& name, int32_t actionIndex, Action<> createFinBack, Action<Text, int32_t> callBack);
    void SetData(const Text& name, const Asset<Template>& cg, const AssetHold& hold, int32_t selectIndex, const Action<>& createFinBack);
    void CloseWnd() override;

    /// Empty for none.
    static Text ActionName(int32_t index);

protected:
    void OnDestroyed() override;

private:
    Handle<Camera> _preMosaicCamera, _mosaicCamera;
    Handle<SceneObject> _cgTrans;
    Handle<Button> _actionBtnTemplate, _sureBtn;

    Text _name;
    Handle<RigView> _cg;
    AssetHold _cgHold;
    Array<Text> _actionNames;
    int32_t _index = -1;
    RecycleList<Button> _selectBtns;

    static Routine LoadWnd(Text name, int32_t actionIndex, Action<> createFinBack, Action<Text, int32_t> callBack);
    void InsertCameras();
    void SetCGAction(int32_t index);
    void ActionNameBtnClick(int32_t index);
};

}  // namespace game
