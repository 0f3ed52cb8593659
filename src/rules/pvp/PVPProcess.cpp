#include "rules/pvp/PVPProcess.h"

#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"

namespace game {

namespace {

uint32_t ScoreOf(Row<PVPScoreSetting> tier) {
    return tier ? tier->Score : 0;
}

struct BotHero {
    uint32_t PVPBotSetting::*Id, PVPBotSetting::*Lv, PVPBotSetting::*RankLv, PVPBotSetting::*FavorabilityLv;
};
#define HERO(n)                                                                                       \
    {&PVPBotSetting::Hero_##n##_Id, &PVPBotSetting::Hero_##n##_Lv, &PVPBotSetting::Hero_##n##_RankLv, \
     &PVPBotSetting::Hero_##n##_FavorabilityLv}
constexpr BotHero kWaves[3][5] {
    {HERO(1), HERO(2), HERO(3), HERO(4), HERO(5)},
    {HERO(6), HERO(7), HERO(8), HERO(9), HERO(10)},
    {HERO(11), HERO(12), HERO(13), HERO(14), HERO(15)},
};
#undef HERO

}  // namespace

Row<PVPScoreSetting> PVPProcess::GetNowScoreSetting(const GameSettingContext& settings, uint32_t setId, uint32_t score) {
    Row<PVPScoreSetting> now, lowest;
    for (Row<PVPScoreSetting> tier : settings.PVPScores.Find(setId)) {
        if (!lowest || tier->Score < lowest->Score) lowest = tier;
        if (tier->Score <= score && (!now || tier->Score > now->Score)) now = tier;
    }
    return now ? now : lowest;
}

uint32_t PVPProcess::PVPMaxTagScore(uint32_t setId, const GameSettingContext& settings) {
    return ScoreOf(GetNowScoreSetting(settings, setId, std::numeric_limits<uint32_t>::max()));
}

uint32_t PVPProcess::PVPMinTagScore(uint32_t setId, const GameSettingContext& settings) {
    return ScoreOf(GetNowScoreSetting(settings, setId, 0));
}

PVPProcess::ScoreAdd PVPProcess::GetAddScore(Row<PVPSetSetting> pvpSetXml, bool isWin, uint32_t score, uint32_t winingTimes) {
    if (!pvpSetXml) return {};
    const PVPSetSetting& set = *pvpSetXml;
    if (!isWin) return {std::cmp_less(score, set.LoseDistinguish) ? set.LoseScoreAdd_2 : set.LoseScoreAdd_1};
    const int32_t gain = std::cmp_less(score, set.WinDistinguish) ? set.WinScoreAdd_1 : set.WinScoreAdd_2;
    const int32_t bonus = std::cmp_less(winingTimes, set.WinningStreakDistinguish) ? 0 : set.WinningStreakScoreAdd;
    return {gain + bonus, bonus > 0};
}

Array<Ref<HeroData>> PVPProcess::CreateBotRivalHeros(const GameSettingContext& settings, Row<PVPBotSetting> pvpBotXml, int32_t wave) {
    Array<Ref<HeroData>> heros = Empty;
    if (!pvpBotXml || wave < 1 || wave > 3) return heros;
    const PVPBotSetting& bot = *pvpBotXml;
    for (const BotHero& member : kWaves[wave - 1]) {
        Ref<HeroData> hero = HeroProcess::CreateHero(settings.Hero.Find(bot.*member.Id), static_cast<int32_t>(bot.*member.Lv));
        if (hero) {
            hero->RankLevel = static_cast<int32_t>(bot.*member.RankLv);
            hero->FavorabilityLevel = static_cast<int32_t>(bot.*member.FavorabilityLv);
        }
        heros.Add(hero);
    }
    return heros;
}

Row<PVPOverweightSetting> PVPProcess::GetOverweightXml(const GameSettingContext& settings, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                       const PVPPlayerData& player) {
    struct DailyCount {
        PVPOverweightType Type;
        uint32_t Count;
        int32_t Index;  // of the compensation that is due next
    };
    bool isNewDay = HaveDailyReset(refreshTimeSpan, utcNow, player.OverweightUpdateTime);
    for (auto [type, count, index] :
         {DailyCount {PVPOverweightType::WinTimes, player.OverweightWinCount, player.OverweightWinCountIndex},
          DailyCount {PVPOverweightType::LoseTimes, player.OverweightLoseCount, player.OverweightLoseCountIndex}}) {
        if (isNewDay) {
            count = 0;
            index = 0;
        }
        auto rows = settings.PVPSettingRelation.GetPVPOverweightXmls(player.SetId, type);
        if (index >= 0 && std::cmp_less(index, rows.Count()) && count >= rows[index]->TypeNum) return rows[index];
    }
    return nullptr;
}

}  // namespace game
