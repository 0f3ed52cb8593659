#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Presses what a player would from the splash to the home window, prints what each stage has cost, and ends the program.
class StartTimer final : public Component {
    COMPONENT(StartTimer)

public:
    static inline bool HasFailed = false;

protected:
    Routine OnStart() override;

private:
    /// Agrees to every question meanwhile.
    Routine Reach(Text stage, std::function<bool()> isReached);
};

}  // namespace game
