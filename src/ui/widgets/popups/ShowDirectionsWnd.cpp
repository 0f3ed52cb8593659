#include "ui/widgets/popups/ShowDirectionsWnd.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(ShowDirectionsWnd, _titleText, _contentText)
const WindowSetup ShowDirectionsWnd::Setup {.Template = "Assets/Bundles/GUI/Common/ShowDirectionsWnd"};

void ShowDirectionsWnd::Create(const Text& title, const Text& content) {
    Open<ShowDirectionsWnd>(title, content);
}

void ShowDirectionsWnd::SetData(const Text& title, const Text& content) {
    _titleText->text = title;
    _contentText->text = content;
}

}  // namespace game
