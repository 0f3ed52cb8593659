#include "ui/draw/results/DrawCardResultOne.h"

#include "core/Widgets.h"
#include "ui/draw/perform/DrawCardPerform.h"

namespace game {

COMPONENT_FIELDS(DrawCardResultOne)
const WindowSetup DrawCardResultOne::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardResultOne", .On = Layer::Front};

void DrawCardResultOne::Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> endBack,
                               Handle<DrawCardPerform> perform) {
    Open<DrawCardResultOne>(AfterClosing(perform, endBack), protocol, getSelectXml, callBack, perform);
}

}  // namespace game
