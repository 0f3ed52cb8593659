#pragma once

#include "ui/draw/results/DrawResultWindow.h"

namespace game {

/// What a draw with several results has brought.
class DrawCardResult final : public DrawResultWindow {
    COMPONENT(DrawCardResult)

public:
    static const WindowSetup Setup;
    /// With a banner and `callBack` it offers to draw again. It closes the performance when it closes.
    static void Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> endBack,
                       Handle<DrawCardPerform> perform);
};

}  // namespace game
