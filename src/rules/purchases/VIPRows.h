#pragma once

#include "libs/utilities/Utility.h"
#include "settings/Prelude.h"

namespace game {

/// Given at once, daily, or with each renewal.
enum class VIPProcessType : int32_t { 直接, 每日, 續費 };
ENUM(VIPProcessType)

/// Points, coins, items; then the lasting benefits that `VIPPeriodAdd` sums.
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

    // The amount, named by the kind of benefit.
    uint32_t Article_FreePoint() const { return Amount(); }
    uint32_t Article_AP() const { return Amount(); }
    uint32_t Article_Money() const { return Amount(); }
    uint32_t Article_ItemId() const { return _article_id; }
    uint32_t Article_ItemAmount() const { return Amount(); }
    uint32_t Article_每日關卡次數增加() const { return Amount(); }
    float Article_主線關卡掉落物增加倍數() const { return _article_amount; }
    float Article_主線關卡玩家EXP增加倍數() const { return _article_amount; }
    float Article_主線關卡角色EXP增加倍數() const { return _article_amount; }
    uint32_t Article_AP上限擴充數量() const { return Amount(); }

    /// True for a benefit that lasts as long as the product. The others are given to the player.
    bool IsFuncType() const { return ArticleType >= VIPArticleType::每日關卡次數增加 && ArticleType <= VIPArticleType::AP上限擴充; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(VIPSetting)

private:
    uint32_t Amount() const { return Utility::Truncate<uint32_t>(_article_amount); }
};

}  // namespace game
