#include "ui/draw/results/DrawCardResultOne.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(DrawCardResultOne)
const WindowSetup DrawCardResultOne::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardResultOne", .On = Layer::Front};

}  // namespace game
