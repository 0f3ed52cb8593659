#pragma once

#include "core/Busy.h"
#include "core/Window.h"

namespace protocol {
struct M2C_ChangeBirthday;
}

namespace game {

/// Changes the player's birthday. It answers after a change.
class PlayerBirthdayChangeWnd final : public AnswerWindow<> {
    COMPONENT(PlayerBirthdayChangeWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> updateBack);
    void SetData();

protected:
    void OnOutdated() override;

private:
    Handle<Button> _sureBtn;
    Handle<SceneObject> _sureBtnMask;
    Handle<DropDown> _dropdownMonth, _dropdownDay;
    std::pair<uint32_t, uint32_t> _present;  // at the opening
    Busy _busy;

    /// Month and day; nothing while a list has no selection.
    std::optional<std::pair<uint32_t, uint32_t>> Chosen() const;
    void MonthChanged(int32_t index);
    void UpdateSureBtn();
    void Send();
    void ChangeBirthdayRecv(Ref<M2C_ChangeBirthday> reply);
    void Finish();
};

}  // namespace game
