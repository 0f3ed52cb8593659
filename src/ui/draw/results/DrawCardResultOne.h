#pragma once

#include "ui/draw/results/DrawResultWindow.h"

namespace game {

/// What a draw with one result has brought. It is opened like `DrawCardResult`.
class DrawCardResultOne final : public DrawResultWindow {
    COMPONENT(DrawCardResultOne)

public:
    static const WindowSetup Setup;
    static void Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> endBack,
                       Handle<DrawCardPerform> perform);
};

}  // namespace game
