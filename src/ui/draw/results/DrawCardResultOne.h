#pragma once

#include "ui/draw/results/DrawResultWindow.h"

namespace game {

/// What a draw with one result has brought.
class DrawCardResultOne final : public DrawResultWindow {
    COMPONENT(DrawCardResultOne)

public:
    static const WindowSetup Setup;
};

}  // namespace game
