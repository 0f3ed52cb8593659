#include "ui/profile/SelectDisplayPicWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "state/managers/Character.h"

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
    _wornCode = Service<Character>().MainStickersId();
    const DisplayPic present = DisplayPic::FromCode(_wornCode);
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

void SelectDisplayPicWnd::OnOutdated() {
    if (Service<Character>().MainStickersId() != _wornCode) AnswerFirst();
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
    if (_selected->Code() == _wornCode) return Close();
    Ask(this, New<C2M_SetMainStickers>({.TarType = _selected->IsSticker ? Stickers : Hero, .TarId = _selected->Id}),
        &SelectDisplayPicWnd::SetMainStickersRecv, _busy);
}

void SelectDisplayPicWnd::SetMainStickersRecv(Ref<M2C_SetMainStickers> reply) {
    if (!kSetMainStickers.ShowError(reply)) AnswerFirst();
}

}  // namespace game
