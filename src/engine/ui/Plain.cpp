/*
 * Lists the fields of six small UI components in one place; those named alone, such as Panel, have
 * none to list.
 */
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/ClickArea.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PressStop.h"
#include "engine/ui/Shape.h"

namespace engine {

COMPONENT_FIELDS(Panel)
COMPONENT_FIELDS(PressStop)
COMPONENT_FIELDS(AlphaGroup, alpha)
COMPONENT_FIELDS(ClipArea)
COMPONENT_FIELDS(ClickArea)
COMPONENT_FIELDS(Shape, sprite, leftBottom, leftTop, rightTop, rightBottom)

}  // namespace engine
