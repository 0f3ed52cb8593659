#include "ui/platform/ShowLawWnd.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(ShowLawWnd, _titleText, _contentText)
const WindowSetup ShowLawWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShowLawWnd", .On = Layer::Front};

void ShowLawWnd::Create(OpenType openType) {
    Open<ShowLawWnd>(openType);
}

void ShowLawWnd::SetData(OpenType openType) {
    struct Notice {
        OpenType Type;
        uint32_t Title, Content;
    };
    constexpr Notice kNotices[] {
        {OpenType::資金結算法, 8081, 8082}, {OpenType::特定商業交易法, 8083, 8084}, {OpenType::投票規則, 35003, 35004}};
    auto notice = std::ranges::find(kNotices, openType, &Notice::Type);
    if (notice == std::end(kNotices)) return;
    _titleText->text = GetString(notice->Title);
    _contentText->text = GetString(notice->Content);
}

}  // namespace game
