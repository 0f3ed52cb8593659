#pragma once

#include "core/ReturnTarget.h"
#include "engine/scene/Component.h"

namespace protocol {
enum class BattleKind : uint8_t;
}

namespace game {

/// The panel after a loss, with the ways to grow stronger. Its owner sets the public fields before it starts. It stays open until the
/// battle's window is gone, since the next battle may be refused.
class BattleLoseShow final : public Component {
    COMPONENT(BattleLoseShow)

public:
    BattleKind Kind {};
    bool IsReplay = false;
    Action<Ref<ReturnTarget>> ToWndAction;
    Action<> BackAction, BattleAgainAction;

protected:
    Routine OnStart() override;

private:
    Handle<Button> _equipBtn, _heroBtn, _drawCardBtn, _backBtn, _battleAgainBtn;
    Handle<SceneObject> _tip;

    void BindWindow(const Handle<Button>& button, void (*open)());
};

}  // namespace game
