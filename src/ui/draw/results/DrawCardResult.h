#pragma once

#include "ui/draw/results/DrawResultWindow.h"

namespace game {

/// What a draw with several results has brought.
class DrawCardResult final : public DrawResultWindow {
    COMPONENT(DrawCardResult)

public:
    static const WindowSetup Setup;
};

}  // namespace game
