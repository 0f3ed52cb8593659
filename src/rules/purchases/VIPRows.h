#pragma once

#include "protocol/SharedKeys.h"
#include "settings/Prelude.h"

namespace game {

/// Given at once, daily, or with each renewal.
enum class VIPProcessType : int32_t { 直接, 每日, 續費 };
ENUM(VIPProcessType)

enum class VIPArticleType : int32_t {
    None,
    無償點數,
    遊戲幣 = 3,
    道具,
    每日關卡次數增加,
    主線關卡掉落物增加倍數,
    主線關卡玩家EXP增加倍數,
    主線關卡角色EXP增加倍數,
    AP上限擴充
};
ENUM(VIPArticleType)

/// A benefit of the timed products that name its group.
struct VIPSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"vip.xml"}};

    uint32_t Id = 0, GroupId = 0;
    VIPProcessType ProcessType {};
    VIPArticleType ArticleType {};
    uint32_t _article_id = 0;
    float _article_amount = 0;

    /// Lasts as long as the product; the other benefits are things given.
    bool IsFuncType() const { return ArticleType >= VIPArticleType::每日關卡次數增加 && ArticleType <= VIPArticleType::AP上限擴充; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(VIPSetting)
};

}  // namespace game
