#include "ui/titles/GuildDesignationGetWnd.h"

#include "core/Tables.h"
#include "rules/account/AccountRows.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/titles/AddBadge.h"

namespace game {

COMPONENT_FIELDS(GuildDesignationGetWnd, _cellTemplate)
const WindowSetup GuildDesignationGetWnd::Setup {.Template = "Assets/Bundles/GUI/SelectDesignationWnd/GuildDesignationGetWnd"};

void GuildDesignationGetWnd::Create(Array<uint32_t> showIds) {
    Open<GuildDesignationGetWnd>(showIds);
}

void GuildDesignationGetWnd::SetData(const Array<uint32_t>& showIds) {
    for (Row<DesignationSetting> title : Tables().Designations) {
        if (showIds.Contains(title->Id)) AddBadge(_cellTemplate, title);
    }
}

}  // namespace game
