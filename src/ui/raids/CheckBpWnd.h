#pragma once

#include "core/Window.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

/// The player's BP, the points that raids cost, and when the next one comes back.
struct BpFacts {
    int32_t Now = 0, Max = 0;
    /// The time until the next point; not set when none is due.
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
