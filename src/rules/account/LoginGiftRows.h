#pragma once

#include "settings/Prelude.h"

namespace game {

/// What a login calendar gives on one day.
struct LoginGiftSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"login_gift.xml"}};

    uint32_t Id = 0, ItemXid = 0, Amount = 0, GroupId = 0;
    int32_t GetOrder = 0;

    uint32_t GroupKey() const { return GroupId; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(LoginGiftSetting)
};

}  // namespace game
