#include "protocol/Heroes.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "server/Rule.h"

namespace server {
namespace {

void HeroMainFavorability(Player& player, const C2M_HeroMainFavorability& request, M2C_HeroMainFavorability& reply) {
    using enum M2C_HeroMainFavorability::ResultType;
    Ref<HeroData> hero = Require(player.Hero(request.HeroId), Hero_Not_Find);
    const auto highest = player.Parameter<int32_t>(ParameterDefine::Hero_Max_Favorability_Level);
    Require(hero->FavorabilityLevel < highest, Favorability_Level_Max);
    AccountExtensionData& account = player.Extension();
    if (player.HasReset(account.MainTouchDailyUpdateTime))
        account.MainTouchDailyAmount = player.Parameter<int32_t>(ParameterDefine::Main_Touch_Amount);
    Require(account.MainTouchDailyAmount > 0, AmountNotEnough);
    --account.MainTouchDailyAmount;
    account.MainTouchDailyUpdateTime = player.Now;

    reply.OldFavorabilityLevel = hero->FavorabilityLevel;
    reply.SpTouch = request.SpTouch;
    const auto gain =
        player.Parameter(request.SpTouch ? ParameterDefine::Main_Touch_Favorability_Add_2 : ParameterDefine::Main_Touch_Favorability_Add_1);
    const LevelExp grown = HeroProcess::HeroAddFavorabilityExp(player.Tables.Hero.Find(hero->HeroId)->IsExHero(), player.Tables, gain,
                                                               highest, {hero->FavorabilityLevel, hero->FavorabilityExp});
    if (grown.Level > hero->FavorabilityLevel)
        player.Count(QuestTargetType::HeroFavorabilityLevelUpTimes, grown.Level - hero->FavorabilityLevel, {hero->HeroId});
    hero->FavorabilityLevel = grown.Level;
    hero->FavorabilityExp = grown.Exp;
}

const Rules rules {HeroMainFavorability};

}  // namespace
}  // namespace server
