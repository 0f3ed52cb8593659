#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class GuildPlayerObj;

/// A card that tells about one member of the guild, until it is closed.
class GuildMemberCard final : public Component {
    COMPONENT(GuildMemberCard)

public:
    Action<> Closed;
    void SetData(const Guid& accountId);

protected:
    void OnCreated() override;

private:
    Handle<Button> _closeCardBtn;
    Handle<GuildPlayerObj> _player;
};

}  // namespace game
