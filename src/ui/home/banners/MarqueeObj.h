#pragma once

#include "protocol/records/Banners.h"
#include "ui/home/MainWnd.h"

namespace game {

/// The line in which the server's messages scroll by, one after the other.
class MainWnd::MarqueeObj final : public Component {
    COMPONENT(MarqueeObj)

public:
    /// Without messages the line is hidden, so `mono` hosts the wait for the next.
    void StartRun(const Handle<Component>& mono);

private:
    float _speed = 50;  // units a second
    Handle<Label> _content;
    Handle<PositionTween> _tp;

    Handle<Component> _mono;
    Array<Ref<MarqueeData>> _showDatas;
    uint32_t _runIndex = 0;
    RoutineHandle _waiting;

    void CalUpdate();
    Routine WaitForMessage();
    void Scroll(uint32_t index);
    void RunNext(Tween&);
};

}  // namespace game
