#include "protocol/Heroes.h"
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
    player.GrantHeroExp(*hero, HeroStrengthenKind::Favorability, gain);
}

const Rules rules {HeroMainFavorability};

}  // namespace
}  // namespace server
