#include "ui/draw/results/DrawCardResultHeroSet.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "core/extensions/WordSprites.h"
#include "engine/tween/Tween.h"
#include "protocol/DrawCards.h"
#include "rules/heroes/HeroRows.h"
#include "settings/ParameterSetting.h"
#include "ui/draw/perform/DrawPhases.h"
#include "ui/heroes/info/HeroInfoWnd.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(DrawCardResultHeroSet, _drawAtlas, _heroElementAtlas, _heroRareAtlas, _equip_remove, _btn, _heroObj, _itemMask, _heroPic,
                 _superIcon, _items, _chainElemant, _elemant, _rare, _rare_pars, _moveTws)

static constexpr Text kChains[] {"招募_鎖鏈R", "招募_鎖鏈SR", "招募_鎖鏈SSR"};

void SetDrawnIcon(SuperIcon& icon, const DrawCardResultData& result, bool showsAutoSell) {
    switch (result.DataType) {
        case DrawCardResultDataType::Hero: return icon.SetHero(result.DataId, result.DataAmount);
        case DrawCardResultDataType::Item: return icon.SetItem(result.DataId, result.DataAmount);
        case DrawCardResultDataType::Equip: return icon.SetEquip(result.DataId, result.DataAmount, showsAutoSell && result.AutoSell);
    }
    icon.SetEmpty();
}

void DrawCardResultHeroSet::SetData(const Ref<DrawCardResultData>& result, const Asset<SpriteAtlas>& portraits) {
    Show(bool(result));
    if (!result) return;
    _heroObj->Show(IsHero(result));
    _superIcon->Show(!IsHero(result));
    if (IsHero(result)) return ShowHero(*result, portraits);
    SetDrawnIcon(*_superIcon, *result);
}

void DrawCardResultHeroSet::ShowHero(const DrawCardResultData& result, const Asset<SpriteAtlas>& portraits) {
    const Row<HeroSetting> hero = Tables().Hero.Find(result.DataId);
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(result.DataId);
    const RareType rare = hero ? hero->Rare : RareType {};
    _btn->Click.Add({this, [id = result.DataId] { HeroInfoWnd::Create(id); }});
    ShowConversions(result, hero);
    _heroPic->SetData(book, portraits);
    SetElementSprite(_elemant, _heroElementAtlas, book ? book->Element : ElementType {});
    SetSprite(_chainElemant, hero ? _drawAtlas : nullptr, kChains[RareIndex(rare)]);
    ShowOnly(_rare_pars, RareIndex(rare));
    SetRareSprite(_rare, _heroRareAtlas, rare, GameDefine::RarePicType_04);
    if (_moveTws.IsEmpty() || !_heroPic->HasFace()) return;
    _moveTws.First()->Stepped.Add({this, [this](Tween&) { PlayAudio(); }});
    _moveTws.First()->Finished.Add({this, [this](Tween&) { Smile(); }});
}

void DrawCardResultHeroSet::ShowConversions(const DrawCardResultData& result, Row<HeroSetting> hero) {
    const std::pair<uint32_t, uint32_t> conversions[] {
        {hero ? hero->RankUpItemId : 0, result.FragmentsAmount},
        {GetParameter<uint32_t>(ParameterDefine::Hero_Repeat_Transform_ItemId), result.TransItemAmount},
        {GetParameter<uint32_t>(ParameterDefine::Hero_MaxRank_Transform_ItemId), result.FragmentsTransItemAmount},
    };
    _itemMask->Show(!result.IsNew && std::ranges::any_of(conversions, [](const auto& item) { return item.first && item.second; }));
    for (size_t i = 0; i < std::size(conversions); ++i) {
        const auto [itemId, amount] = conversions[i];
        if (itemId && amount) {
            _items[i]->SetCount(itemId, amount);
        } else {
            _items[i]->Hide();
        }
    }
}

void DrawCardResultHeroSet::PlayAudio() {
    if (std::exchange(_isPlayAudio, true)) return;
    Service<AudioManager>().PlaySound(_equip_remove);
}

void DrawCardResultHeroSet::Smile() {
    if (_heroPic->HasFace()) _heroPic->SetFace(GameDefine::HeroPicFace_091_喜歡);
}

void DrawCardResultHeroSet::PlayEnd() {
    for (const Handle<PositionTween>& move : _moveTws) move->ToEnd();
    Smile();
}

}  // namespace game
