#pragma once

#include "ui/team/suggest/EditTeamSuggestData.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Asks how teams are to be suggested. Both of its buttons save the choices; `_sureToEditBtn` also answers with them.
class EditTeamSuggestWnd final : public EditCopy<EditTeamSuggestData> {
    COMPONENT(EditTeamSuggestWnd)

public:
    static const WindowSetup Setup;
    static void Create(const EditTeamSuggestData& data, Action<EditTeamSuggestData> callBack);
    void SetData(EditTeamSuggestData data);

protected:
    void OnPlaced() override;

private:
    Handle<SceneObject> _heroElements, _heroValues, _equipArmsValues, _equipAccessoryValues, _equipAmuletValues;
    Handle<Button> _sureBtn, _sureToEditBtn;
    Handle<Button> _equipArms_Sugges_Atk_Btn, _equipArms_Sugges_Cri_Btn, _equipAccessory_Sugges_Hp_Btn, _equipAccessory_Sugges_St_Btn,
        _equipAccessory_Sugges_Def_Btn, _equipAmulet_Sugges_St_Btn;

    void BindChoices();
    void BindPresets();
    template <class E>
    void BindPreset(const Handle<Button>& button, E EditTeamSuggestData::* choice, std::initializer_list<E> stats);
};

}  // namespace game
