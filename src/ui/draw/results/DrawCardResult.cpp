#include "ui/draw/results/DrawCardResult.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(DrawCardResult)
const WindowSetup DrawCardResult::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardResult", .On = Layer::Front};

}  // namespace game
