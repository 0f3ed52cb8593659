#include "ui/events/vote/VoteTargetPic.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/heroes/HeroBookExtention.h"
#include "settings/RowSearch.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(VoteTargetPic, _iconAtlas, _heroAtlas, _superIcon, _otherPic, _heroPic)

void VoteTargetPic::SetData(Row<VoteTargetSetting> target) {
    const VoteTargetType type = target ? target->TargetType : VoteTargetType::Other;
    if (type == VoteTargetType::None) return;
    const bool isLarge = type == VoteTargetType::Hero && _heroPic;
    _superIcon->Show(type != VoteTargetType::Other && !isLarge);
    _otherPic->Show(target && type == VoteTargetType::Other);
    if (_heroPic) _heroPic->Show(isLarge);
    if (!target) return;
    switch (type) {
        case VoteTargetType::Item: return _superIcon->SetItem(target->TargetTypeId, 0);
        case VoteTargetType::Equip:
            _superIcon->SetEquip(target->TargetTypeId, 0);
            if (_superIcon->equipObj()) _superIcon->equipObj()->SetKindActive(false);
            return;
        case VoteTargetType::Hero: return ShowHero(target->TargetTypeId);
        default: SetSprite(_otherPic, _iconAtlas, Format("{0}", target->TargetTypeId));
    }
}

void VoteTargetPic::ShowHero(uint32_t heroId) {
    if (_heroPic) {
        SetSprite(_heroPic, _heroAtlas, HeroBookExtention::GetHeroPic(Tables().HeroBook.Find(heroId)));
        return;
    }
    _superIcon->SetHero(heroId, 0);
    if (_superIcon->heroObj()) _superIcon->heroObj()->SetElemantActive(false);
}

Text VoteTargetPic::SubTitleOf(Row<VoteTargetSetting> target) {
    if (!target) return "";
    if (!target->SubTitle.Trim().IsEmpty()) return target->SubTitle;
    switch (target->TargetType) {
        case VoteTargetType::Item: return ItemName(target->TargetTypeId);
        case VoteTargetType::Equip: return RewardName(ShowGetType::Equip, target->TargetTypeId);
        case VoteTargetType::Hero: {
            const Row<HeroBookSetting> hero = Tables().HeroBook.Find(target->TargetTypeId);
            return hero ? hero->Name : Text("");
        }
        default: return target->SubTitle;
    }
}

Array<Row<VoteTargetSetting>> VoteTargetsOf(uint32_t setId) {
    return RowsWhere(Tables().VoteTargetSettings, [setId](Row<VoteTargetSetting> target) { return target->VoteSetId == setId; });
}

}  // namespace game
