#pragma once

#include "ui/home/MainWnd.h"
#include "ui/home/hero/DisplaySets.h"

namespace game {

/// Shows the current display set in the home window. Two buttons switch to others.
class MainWnd::GroundAniSet final : public Component {
    COMPONENT(GroundAniSet)

public:
    void Init(std::shared_ptr<DisplaySets> sets, const Handle<HeroPicShowObj>& heroPicShowObj);
    /// The heroes slide in from the right with 1, from the left with -1, and not at all with 0.
    void UpdateObj(int32_t side);
    /// Shows the first set after new ones were saved.
    void ResetObj();
    void SetHCGObjActive(bool active);

private:
    Handle<Image> _bg;
    Handle<SceneObject> _hcgTrans;
    Handle<Button> _aniSetLastBtn, _aniSetNextBtn;
    Array<Handle<Button>> _changePicTypeBtns;

    std::shared_ptr<DisplaySets> _sets;
    Handle<HeroPicShowObj> _heroPicShowObj;
    Handle<SceneObject> _bgObj;
    Handle<RigView> _cgSkeleton;
    RoutineHandle _switching;

    void AniSetNext(int32_t add);
    Routine LoadNextAndUnload(int32_t side);
    void SetBg(const MainWndAniSetData& set);
    void SetHcg(const MainWndAniSetData& set);
    void ChangePicTypeBtnClick();
    void SetShangePicTypeBtn();
};

}  // namespace game
