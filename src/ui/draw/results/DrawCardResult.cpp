#include "ui/draw/results/DrawCardResult.h"

#include "core/Widgets.h"
#include "ui/draw/perform/DrawCardPerform.h"

namespace game {

COMPONENT_FIELDS(DrawCardResult)
const WindowSetup DrawCardResult::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardResult", .On = Layer::Front};

void DrawCardResult::Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> endBack,
                            Handle<DrawCardPerform> perform) {
    Open<DrawCardResult>(AfterClosing(perform, endBack), protocol, getSelectXml, callBack, perform);
}

}  // namespace game
