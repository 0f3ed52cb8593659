#pragma once

#include "core/Window.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

/// What the player has of BP, the points that a raid takes, and when they come back.
struct BpFacts {
    int32_t Now = 0, Max = 0;
    /// Until the next point; nothing when none is on its way.
    std::optional<TimeSpan> Next;

    static BpFacts At(DateTime utcNow);
    Text AmountText() const;
    bool operator==(const BpFacts&) const = default;
};

/// Tells about the player's BP, second by second.
class CheckBpWnd final : public Window {
    COMPONENT(CheckBpWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData() { SetBP(); }

protected:
    void OnFrame() override;

private:
    Handle<Label> _bp, _info;
    Pulse _pulse {1};

    void SetBP();
};

}  // namespace game
