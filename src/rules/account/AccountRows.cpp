#include "rules/account/AccountRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/Rewards.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Characters.DesignationType", DesignationType, None, 公會戰分數最高, 公會戰擊殺次數最多, 公會戰資源點獲得最多,
           公會戰游擊次數最多, 公會戰探索次數最多, 得到當日貢獻MVP, 連續貢獻X天, 連續公會簽到, 得到幸運位X次, 公會留言版發言X次,
           擁有貼圖張數, 連續X天贈禮他人, 贈禮他人X次, 收到他人贈禮X次, 前X個順序進行公會簽到, 第X個順序進行公會簽到)

ROW_FIELDS("GameCore.Characters.DesignationSetting", DesignationSetting, Id, ShowText, Pic, DesignationType, DesignationTypePar,
           RewardContentText, ItemIds, ItemNums)
ROW_REFERENCES(DesignationSetting, {"ItemIds", "Item"}, {"Pic", "DirectLinkData/DesignationKind/DesignationKind.spriteatlas#{0}"})

bool DesignationSetting::IsRecordLog() const {
    return DesignationType < DesignationType::公會戰分數最高 || DesignationType > DesignationType::公會戰探索次數最多;
}

Ref<GuildWarPlayerScoreData> DesignationSetting::GetGuildDesignationPlayer(const Array<Ref<GuildWarPlayerScoreData>>& playerScores,
                                                                           game::DesignationType designationType) {
    using enum game::DesignationType;
    struct Score {
        int64_t Amount = 0;
        DateTime Since;
    };
    auto scoreOf = [&](const GuildWarPlayerScoreData& data) -> Score {
        switch (designationType) {
            case 公會戰分數最高: return {data.Score, data.ScoreTime};
            case 公會戰擊殺次數最多: return {data.Kills, data.KillTime};
            case 公會戰資源點獲得最多: return {data.TotalGetRes, data.TotalGetResTime};
            case 公會戰游擊次數最多: return {data.Guerrillas, data.GuerrillaTime};
            case 公會戰探索次數最多: return {data.Explores, data.ExploreTime};
            default: return {};
        }
    };
    Ref<GuildWarPlayerScoreData> winner;
    Score best;
    for (const auto& data : playerScores) {
        const Score score = scoreOf(*data);
        const bool isFirstOfEquals = score.Amount == best.Amount && score.Since < best.Since;
        if (score.Amount <= 0 || (winner && score.Amount <= best.Amount && !isFirstOfEquals)) continue;
        winner = data;
        best = score;
    }
    return winner;
}

bool DesignationSetting::OnLoadFinished() {
    if (Id == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(ItemIds), Given(ItemNums));
    return true;
}

}  // namespace game
