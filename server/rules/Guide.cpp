/*
 * Keeps track of the steps of the main tutorial that the player has done, as bits of one flag, and
 * grants what two of them bring: the heroes of the first draw and the reward of the guide hero's
 * first story. The request may repeat old steps, but only bits that weren't stored before lead to
 * a grant.
 */
#include "protocol/Guides.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "server/Rule.h"
#include "settings/RowSearch.h"

namespace server {

namespace {

/// The client has drawn these heroes. Refuses what the tutorial's banner can't give.
void GrantFirstDraw(Player& player, const Array<uint32_t>& heroIds) {
    using enum M2C_SetMainGuide::ResultType;
    Require(!heroIds.IsEmpty(), DrawResultEmpty);
    const DrawCardSetting& banner = *Require(player.Tables.DrawCard.Find(player.Parameter(ParameterDefine::GuideDrawId)), DrawXmlNull);
    const uint32_t topAmount = player.Parameter(ParameterDefine::GuideDrawSSRAmount);
    // The larger number counts: a banner that draws 10 with 1 SSR hero due needs 10 ids, and one
    // that draws 1 with 2 due needs 2.
    Require(heroIds.Count() == std::max(banner.Draw_1_Amount, topAmount), DrawResultAmountError);
    const auto pool = Require(player.Tables.Treasures.Find(banner.Draw_1_Treasure_Id), TreasureXmlNull);
    uint32_t top = 0;
    for (uint32_t id : heroIds) {
        // Ids are only compared within heroes, since a row for another type of article could carry
        // the same number.
        auto isHero = [&](Row<TreasureSetting> row) { return row->ArticleType == ArticleType::Hero && row->ArticleId == id; };
        Require(std::ranges::any_of(pool, isHero), DrawResultNotInTreasure);
        const Row<HeroSetting> hero = Require(player.Tables.Hero.Find(id), DrawResultHeroNull);
        if (hero->Rare == RareType::SSR) ++top;
        player.GrantHero(id);
        // Counted once for each hero, so a draw of ten adds ten to both quest targets.
        player.Count(QuestTargetType::DrawCradTimes, 1, {banner.Id});
        player.Count(QuestTargetType::DrawCradHeroTimes, 1, {banner.Id});
    }
    // The number must match exactly; too many SSR heroes are refused as well as too few.
    Require(top == topAmount, DrawResultSSRAmountError);
}

/// Grants the reward of the guide hero's first story, which the tutorial has shown.
void CreditFirstStory(Player& player) {
    auto isShown = [&](Row<HeroDialogSetting> story) {
        return story->HeroId == player.Parameter(ParameterDefine::GuideHero) && story->SpDialog == Solution::No;
    };
    const Row<HeroDialogSetting> story = FirstRowWhere(player.Tables.HeroDialog, isShown);
    // Nothing is refused here: without such a story or without the hero, the step still counts as
    // done, but brings no reward.
    if (!story || !player.Hero(story->HeroId)) return;
    player.GrantItem(story->GetItem, story->GetAmount);
    player.FindOrAdd(player.Get<M2C_LoadHero>()->HeroGetDialogAwards, &HeroGetDialogAwardData::HeroDialogId, story->Id)->IsRead = true;
}

/// Only new steps bring something, so a client may ask again after a lost reply.
void SetMainGuide(Player& player, const C2M_SetMainGuide& request, M2C_SetMainGuide& reply) {
    using enum MainGuideFlagType;
    const Ref<GuideData> guide = player.Get<M2C_LoadGuide>()->GuideData;
    // With steps 0b011 stored and 0b110 sent, `added` is 0b100 and the stored flag becomes 0b111.
    // It has to be worked out before the stored flag changes, or nothing would be new.
    const MainGuideFlagType added = request.MainGuideFlag & ~guide->MainGuideFlag;
    guide->MainGuideFlag |= request.MainGuideFlag;
    reply.UpdateGuide = guide;
    // The draw goes before the story, because `CreditFirstStory` grants nothing unless the player
    // has the guide hero, who may come from this draw.
    if ((added & DrawCard) != None) GrantFirstDraw(player, request.DrawResults);
    if ((added & HeroBook) != None) CreditFirstStory(player);
}

const Rules rules {SetMainGuide};

}  // namespace
}  // namespace server
