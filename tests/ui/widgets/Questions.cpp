/*
 * Lists the component fields of the two sample windows; SweepWnd adds none of its own.
 */
#include "tests/ui/widgets/Questions.h"

namespace game {

COMPONENT_FIELDS(SweepWnd)
COMPONENT_FIELDS(FilterWnd, _ranks, _elements, _orders)

}  // namespace game
