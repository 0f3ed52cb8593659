#include "ui/platform/ShowLawWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/platform/Device.h"

namespace game {

COMPONENT_FIELDS(ShowLawWnd, _titleText, _contentText)
const WindowSetup ShowLawWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShowLawWnd", .On = Layer::Front};

void ShowLawWnd::Create(OpenType openType) {
    Open<ShowLawWnd>(openType);
}

void ShowLawWnd::OpenCommerceLaw() {
    constexpr uint32_t kAddress = 8026, kAddressR18 = 8027;
    const Text address = GetString(GameDefine::IsR18 ? kAddressR18 : kAddress);
    if (!address.IsEmpty()) Device::OpenAddress(address);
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
