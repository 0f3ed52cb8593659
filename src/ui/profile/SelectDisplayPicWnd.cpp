// The pickers of a display picture and of a hero, and the note on a sticker.

#include "ui/profile/SelectDisplayPicWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "rules/battle/BattleUnit.h"
#include "rules/guilds/GuildRows.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/profile/StikerInfoWnd.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/heroes/HeroSortBtn.h"

namespace game {

static constexpr uint32_t kSwapFromHeroes = 4712, kSwapFromStickers = 4713, kHeroes = 4714, kStickers = 4715;
static const ResultTexts<M2C_SetMainStickers> kSetMainStickers {Run(M2C_SetMainStickers::ResultType::Load_Db_Fail, 4831, 5)};

COMPONENT_FIELDS(SelectDisplayPicObj, _heroAtlas, _icon, _select)

void SelectDisplayPicObj::SetData(DisplayPic pic, const Asset<SpriteAtlas>& guildSticker, bool isSelected) {
    _icon->sprite = pic.Picture(_heroAtlas, guildSticker);
    _select->Show(isSelected);
}

COMPONENT_FIELDS(SelectDisplayPicWnd, _sureBtn, _changeDisplayBtn, _scolerTitle1, _scolerTitle2, _changeDisplayBtnText, _scolerTrans1,
                 _scolerTrans2, _slotTemplate)
const WindowSetup SelectDisplayPicWnd::Setup {.Template = "Assets/Bundles/GUI/SelectDisplayPicWnd/SelectDisplayPicWnd",
                                              .Assets = {GameDefine::GuildStickerAtlasPath}};

void SelectDisplayPicWnd::Create(Action<> updateBack) {
    Open<SelectDisplayPicWnd>(updateBack);
}

void SelectDisplayPicWnd::SetData() {
    _showHeroBase = DisplayPic::OwnedHeroes();
    _showStickersBase = DisplayPic::UsableStickers();
    const DisplayPic present = DisplayPic::FromCode(Service<Character>().MainStickersId());
    if (_showHeroBase.Contains(present) || _showStickersBase.Contains(present)) _selected = present;

    InitGrid(_first, _scolerTrans1);
    InitGrid(_second, _scolerTrans2);
    SetShow();
    _sureBtn->Click.Add({this, &SelectDisplayPicWnd::Send});
    _changeDisplayBtn->Click.Add({this, [this] {
                                      _heroFirst = !_heroFirst;
                                      SetShow();
                                  }});
}

void SelectDisplayPicWnd::InitGrid(PicGrid& grid, const Handle<ScrollList>& scroller) {
    grid.Init(scroller, _slotTemplate, {this, [this](const DisplayPic& pic, SelectDisplayPicObj& slot) {
                                            slot.SetData(pic, Loaded<SpriteAtlas>(GameDefine::GuildStickerAtlasPath), pic == _selected);
                                        }});
    grid.OnClick = {this, [this](const DisplayPic& pic, SelectDisplayPicObj&) { Select(pic); }};
}

void SelectDisplayPicWnd::SetShow() {
    _changeDisplayBtnText->text = GetString(_heroFirst ? kSwapFromHeroes : kSwapFromStickers);
    _scolerTitle1->text = GetString(_heroFirst ? kHeroes : kStickers);
    _scolerTitle2->text = GetString(_heroFirst ? kStickers : kHeroes);
    (_heroFirst ? _first : _second).Show(_showHeroBase);
    (_heroFirst ? _second : _first).Show(_showStickersBase);
}

void SelectDisplayPicWnd::Select(DisplayPic pic) {
    _selected = pic;
    _first.Refresh();
    _second.Refresh();
}

void SelectDisplayPicWnd::Send() {
    using enum C2M_SetMainStickers::StickersType;
    if (!_selected) return;
    if (_selected->Code() == Service<Character>().MainStickersId()) return Close();
    Ask(this, New<C2M_SetMainStickers>({.TarType = _selected->IsSticker ? Stickers : Hero, .TarId = _selected->Id}),
        &SelectDisplayPicWnd::SetMainStickersRecv, _busy);
}

void SelectDisplayPicWnd::SetMainStickersRecv(Ref<M2C_SetMainStickers> reply) {
    if (!kSetMainStickers.ShowError(reply)) AnswerFirst();
}

COMPONENT_FIELDS(SelectHeroMediumWnd, _sureBtn, _heroSortBtn, _scroller, _heroMediumObj)
const WindowSetup SelectHeroMediumWnd::Setup {.Template = "Assets/Bundles/GUI/SelectHeroMedium/SelectHeroMediumWnd"};

void SelectHeroMediumWnd::Create(HeroSortFilterData::WndUseType wndUseType, Guid defaultSelect, Action<Ref<BattleUnit>> selectHeroBack) {
    Open<SelectHeroMediumWnd>(selectHeroBack, wndUseType, defaultSelect);
}

void SelectHeroMediumWnd::CreateForMainHero(Action<Ref<BattleUnit>> chosen) {
    const Ref<HeroData> now = Service<HeroManager>().GetHero(Service<Character>().MainHeroBookId());
    Create(HeroSortUse::PlayerInfoWnd, now ? now->UniqueId : Guid(),
           Action<Ref<BattleUnit>>::Around(chosen, [chosen](Ref<BattleUnit> hero) {
               if (!hero) return Log::Info("Select Hero is null.");
               if (hero->PicId == Service<Character>().MainHeroBookId()) return Log::Info("Select Hero and Now Hero is same.");
               chosen(hero);
           }));
}

void SelectHeroMediumWnd::SetData(HeroSortFilterData::WndUseType wndUseType, Guid defaultSelect) {
    _heros.Init(_scroller, _heroMediumObj, {this, [this](const Ref<BattleUnit>& hero, HeroMediumObj& card) {
                                                card.SetData(hero, _heroSortBtn->Sort().SortType);
                                                card.SetSelect(_selectHero);
                                            }});
    _heros.OnNew = [](HeroMediumObj& card) { card.Initialize(); };
    _heros.OnClick = {this, [this](const Ref<BattleUnit>& hero, HeroMediumObj&) {
                          _selectHero = hero;
                          _heros.Refresh();
                      }};
    _heroSortBtn->Init(HeroSortFilterData(wndUseType), {this, [this] { UpdateData(_selectHero ? _selectHero->UniqueId : Guid()); }});
    _sureBtn->Click.Add({this, [this] { AnswerFirst(_selectHero); }});

    UpdateData(defaultSelect);
}

void SelectHeroMediumWnd::SetSort(HeroSortFilterData sortFilterData) {
    _heroSortBtn->SetSort(sortFilterData);
}

void SelectHeroMediumWnd::UpdateData(Guid selectId) {
    Array<Ref<BattleUnit>> units = Arranged(OwnedHeroUnits(), _heroSortBtn->Sort());
    auto selected = std::ranges::find(units, selectId, [](const Ref<BattleUnit>& unit) { return unit->UniqueId; });
    _selectHero = selected == units.end() ? nullptr : *selected;
    _heros.Show(std::move(units));
}

COMPONENT_FIELDS(StikerInfoWnd, _icon, _name, _comment)
const WindowSetup StikerInfoWnd::Setup {.Template = "Assets/Bundles/GUI/StikerInfoWnd/StikerInfoWnd",
                                        .Assets = {GameDefine::GuildStickerAtlasPath}};

void StikerInfoWnd::Create(Row<GuildStickersSetting> xml) {
    Open<StikerInfoWnd>(xml);
}

void StikerInfoWnd::SetData(Row<GuildStickersSetting> xml) {
    const auto atlas = Loaded<SpriteAtlas>(GameDefine::GuildStickerAtlasPath);
    _icon->sprite = atlas ? atlas->Find(xml->Icon) : nullptr;
    _name->text = xml->ShowName;
    _comment->text = xml->Directions;
}

}  // namespace game
