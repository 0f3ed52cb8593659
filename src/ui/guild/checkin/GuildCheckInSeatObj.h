#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "state/managers/GuildManager.h"

namespace game {

class HeroSDObj;

/// One seat of the check-in room, with whoever sits there today.
class GuildCheckInSeatObj final : public Component {
    COMPONENT(GuildCheckInSeatObj)

public:
    Action<> Click;

    void SetData(const GuildManager::Seat& seat, bool showsEmptySeat);
    void SetSelect(bool select) { _seatSelect->Show(select); }
    void PlayVicToWait();

protected:
    void OnCreated() override;

private:
    Handle<HeroSDObj> _sdObj;
    Handle<SceneObject> _seat, _seatSelect;
    Handle<Button> _btn;
};

}  // namespace game
