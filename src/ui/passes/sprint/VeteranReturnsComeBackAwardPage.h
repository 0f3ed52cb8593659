/*
 * Declares the page for the award of a returning player and the icon it repeats. The badge and the
 * "claim all" button follow the same flag, so both go out once the award is claimed.
 */
#pragma once

#include "core/Busy.h"
#include "ui/passes/sprint/SprintWindow.h"

namespace protocol {
struct M2C_GetVeteranReturnsAward;
}

namespace game {

class SuperIcon;

class AwardObj final : public Component {
    COMPONENT(AwardObj)

public:
    // The handles are public because the page fills and toggles them directly.
    Handle<SuperIcon> Icon;
    Handle<SceneObject> ClearTag, CanGetTag;
};

/// The page with the one-time award for a player who has come back.
class VeteranReturnsComeBackAwardPage final : public SprintPage {
    COMPONENT(VeteranReturnsComeBackAwardPage)

public:
    void UpdatePage() override;
    bool HaveTip() const override { return !IsAwardGet(); }
    bool CanGetAll() const override { return !IsAwardGet(); }
    void AllGetBtnClick() override;
    // Static, since it reads the account's state and nothing of the page, so it can be asked
    // without one.
    static bool IsAwardGet();

protected:
    void Init() override;

private:
    Array<Handle<AwardObj>> _showIcons;
    Busy _busy;

    void GetVeteranReturnsAwardRecv(Ref<M2C_GetVeteranReturnsAward> reply);
};

}  // namespace game
