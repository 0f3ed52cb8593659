// The hero book: the stories of heroes and their rewards, and face masks.

#include "rules/heroes/HeroRows.h"
#include "server/Rule.h"
#include "server/Samples.h"

namespace server {
namespace {

template <class Result>
Row<HeroDialogSetting> EarnedDialog(Player& player, uint32_t id) {
    Row<HeroDialogSetting> dialog = Require(player.Tables.HeroDialog.Find(id), Result::HeroDialogXmlNull);
    Require(player.Hero(dialog->HeroId), Result::NoHero);
    auto isFond = [&](const Ref<HeroData>& hero) {
        return hero->HeroId == dialog->HeroId && std::cmp_greater_equal(hero->FavorabilityLevel, dialog->FavorabilityLevelOpen);
    };
    Require(std::ranges::any_of(player.Heroes(), isFond), Result::FavorabilityLevelNotReached);
    return dialog;
}

Ref<HeroGetDialogAwardData> RecordOf(Player& player, uint32_t dialogId) {
    return Find(player.Get<M2C_LoadHero>()->HeroGetDialogAwards, &HeroGetDialogAwardData::HeroDialogId, dialogId);
}

/// Grants the story's reward. The added record marks it as taken.
Ref<HeroGetDialogAwardData> Claim(Player& player, const HeroDialogSetting& dialog) {
    player.GrantItem(dialog.GetItem, dialog.GetAmount);
    return player.FindOrAdd(player.Get<M2C_LoadHero>()->HeroGetDialogAwards, &HeroGetDialogAwardData::HeroDialogId, dialog.Id);
}

void GetHeroDialogRead(Player& player, const C2M_GetHeroDialogRead& request, M2C_GetHeroDialogRead&) {
    using Result = M2C_GetHeroDialogRead::ResultType;
    Row<HeroDialogSetting> dialog = EarnedDialog<Result>(player, request.HeroDialogId);
    Ref<HeroGetDialogAwardData> record = RecordOf(player, dialog->Id);
    if (!record) record = Claim(player, *dialog);
    Require(!record->IsRead, Result::IsRead);
    record->IsRead = true;
}

void GetHeroDialogAward(Player& player, const C2M_GetHeroDialogAward& request, M2C_GetHeroDialogAward&) {
    using Result = M2C_GetHeroDialogAward::ResultType;
    Require(!request.HeroDialogIds.IsEmpty(), Result::DataError);
    for (uint32_t id : request.HeroDialogIds) {
        Require(!RecordOf(player, id), Result::DataError);
        Claim(player, *EarnedDialog<Result>(player, id));
    }
}

void HeroUseFaceMask(Player& player, const C2M_HeroUseFaceMask& request, M2C_HeroUseFaceMask&) {
    using enum M2C_HeroUseFaceMask::ResultType;
    const Ref<HeroData> hero = Require(player.Hero(request.HeroId), Hero_Not_Find);
    Row<HeroBookSetting> book = player.Tables.HeroBook.Find(hero->HeroId);
    Require(book && book->HaveFaceMask, DataError);
    hero->FaceMaskUse = request.UseFaceMask;
}

/// The late player has read every story that is open to it, and wears a guild title.
void AddPast(Player& player, Sample sample) {
    if (sample != Sample::Late) return;
    for (Row<HeroDialogSetting> dialog : player.Tables.HeroDialog) {
        const Ref<HeroData> hero = player.Hero(dialog->HeroId);
        if (!hero || std::cmp_less(hero->FavorabilityLevel, dialog->FavorabilityLevelOpen)) continue;
        player.FindOrAdd(player.Get<M2C_LoadHero>()->HeroGetDialogAwards, &HeroGetDialogAwardData::HeroDialogId, dialog->Id)->IsRead = true;
    }
    for (uint32_t title : {1, 2}) player.GrantGuildTitle(title);
    player.Account()->GuildDesignationId = 1;
}

const Rules rules {GetHeroDialogRead, GetHeroDialogAward, HeroUseFaceMask};
const OnSample onSample {AddPast};

}  // namespace
}  // namespace server
