#include "ui/shared/quests/QuestObj.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/Widgets.h"
#include "rules/guilds/GuildRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/ParameterSetting.h"
#include "state/extensions/QuestExtensions.h"
#include "state/quests/QuestCal.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/rewards/ShowTipInfo.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

RECORD_FIELDS("QuestObj.SpecialIcon", QuestObj::SpecialIcon, _icon, _iconBtn)
COMPONENT_FIELDS(QuestObj, _designationKindIconAtlas, _guildSticker, _itemObjs, _specialIcon, _specialIcon2, _titlePics, _contentText,
                 _progressText, _progressBar, _getAwardBtn, _goBtn, _completeTag, _getAwardLock, _isGetTag)
COMPONENT_FIELDS(HeroQuestObj)

static uint32_t DailyCountItemId() {
    return GetParameter<uint32_t>(ParameterDefine::ItemShow_QuestDailyCountItemId);
}

/// The item for points of the event that calls players together; 0 for other quests.
static uint32_t CallPointItemId(QuestPlaceType place) {
    using enum ParameterDefine;
    if (place == QuestPlaceType::NewReturnCall_New) return GetParameter<uint32_t>(ItemShow_NewReturnCall_NewPointItemId);
    if (place == QuestPlaceType::NewReturnCall_Return) return GetParameter<uint32_t>(ItemShow_NewReturnCall_ReturnPointItemId);
    return 0;
}

Text QuestCellState::Progress() const {
    return IsComplete() ? Text("") : Format("{0}/{1}", Count, Needed);
}

QuestCellState QuestStateOf(int32_t count, int32_t needed, bool claimed, bool canGo) {
    const bool isUnderWay = !claimed && count < needed;
    const bool goes = isUnderWay && canGo;
    return {.Go = goes,
            .Claim = !claimed && !goes,
            .ClaimLocked = isUnderWay && !canGo,
            .Claimed = claimed,
            .Count = count,
            .Needed = needed,
            .Fill = ShareOf(count, needed)};
}

QuestCellState QuestStateOf(Row<QuestSetting> quest, bool canGo) {
    const QuestCal& quests = Service<QuestCal>();
    const DateTime now = GData::ServerTime();
    QuestCal::Memo memo;
    return QuestStateOf(quests.GetQuestFinCount(quest, now, memo), quest->FinishNum, quests.QuestIsGetAward(quest, now), canGo);
}

void QuestObj::SpecialIcon::Init(Action<IconType> clickBack) {
    _iconBtn->Click.Add(Action<>::Around(clickBack, [this, clickBack] { clickBack(_callBackType); }));
}

void QuestObj::SpecialIcon::SetDesignation(const Asset<SpriteAtlas>& designationKindIconAtlas, Row<QuestSetting> xml) {
    _callBackType = IconType::DesignationKind;
    const bool grants = xml->QuestType == QuestType::Achievement;
    _icon->Object().Parent()->Show(grants);
    if (grants) _icon->sprite = designationKindIconAtlas->Find(QuestExtensions::GetDesignationKindIconName(xml));
}

void QuestObj::SpecialIcon::SetGuildStickers(const Asset<SpriteAtlas>& guildStickersAtlas, Row<QuestSetting> xml) {
    _callBackType = IconType::GuildStickers;
    _icon->Object().Parent()->Show(xml->GuildStickersGet != 0);
    Row<GuildStickersSetting> sticker = Tables().GuildStickers.Find(xml->GuildStickersGet);
    _icon->sprite = sticker && guildStickersAtlas ? guildStickersAtlas->Find(sticker->Icon) : nullptr;
}

void QuestObj::Initialize(Func<bool(Row<QuestSetting>)> checkCanGoWnd, Action<ActionType, Row<QuestSetting>> callBack) {
    _checkCanGoWnd = std::move(checkCanGoWnd);
    _callBack = std::move(callBack);
    for (const Handle<ItemObj>& icon : _itemObjs) {
        icon->Initialize({this, [this](Icon::ActionType type, ItemObj& item) {
            if (type != Icon::ActionType::Click) return;
            ShowTipInfo::ShowWnd(item.ItemXml, !ShowsDailyCount() || item.ItemXml->Id != DailyCountItemId());
        }});
    }
    for (SpecialIcon* badge : {&_specialIcon, &_specialIcon2}) badge->Init({this, &QuestObj::SpecialIconClick});
    _getAwardBtn->Click.Add({this, [this] { _callBack(ActionType::GetAward, _xml); }});
    if (_goBtn) _goBtn->Click.Add({this, [this] { _callBack(ActionType::GoWnd, _xml); }});
}

void QuestObj::SetData(Row<QuestSetting> xml) {
    _xml = xml;
    SetShow();
}

void QuestObj::SetShow() {
    ShowRewards();
    const bool isFund = _xml->PlaceType == QuestPlaceType::GrowthFund;
    _titlePics[0]->Show(!isFund);
    _titlePics[1]->Show(isFund);
    _contentText->text = QuestExtensions::GetContentShow(Tables(), _xml);
    ShowState(QuestStateOf(_xml, _checkCanGoWnd && _checkCanGoWnd(_xml)));
    _specialIcon.SetDesignation(_designationKindIconAtlas, _xml);
    _specialIcon2.SetGuildStickers(_guildSticker, _xml);
}

void QuestObj::ShowRewards() {
    Array<std::pair<uint32_t, uint32_t>> rewards;
    for (const QuestGetItem& item : _xml->QuestGetItems) rewards.Add({item.ItemId, item.Amount});
    if (ShowsDailyCount() && _xml->FinishType == QuestFinishType::DayRefresh && _xml->PlaceType == QuestPlaceType::Normal)
        rewards.Add({DailyCountItemId(), 1});
    if (const uint32_t points = CallPointItemId(_xml->PlaceType); points != 0 && _xml->NewReturnPoint > 0)
        rewards.Add({points, _xml->NewReturnPoint});
    for (size_t i = 0; i < _itemObjs.Count(); ++i) {
        _itemObjs[i]->Show(i < rewards.Count());
        if (i >= rewards.Count()) continue;
        _itemObjs[i]->SetData(rewards[i].first);
        _itemObjs[i]->SetAmount(rewards[i].second, /*isZeroShow=*/true);
    }
}

void QuestObj::ShowState(const QuestCellState& state) {
    _progressText->text = state.Progress();
    _progressBar->fill = state.Fill;
    _completeTag->Show(state.IsComplete());
    if (_goBtn) _goBtn->Show(state.Go);
    _getAwardBtn->Show(state.Claim);
    _getAwardLock->Show(state.ClaimLocked);
    _isGetTag->Show(state.Claimed);
}

void QuestObj::SpecialIconClick(SpecialIcon::IconType type) {
    if (type == SpecialIcon::IconType::DesignationKind) return ShowTipInfo::ShowWnd(_xml);
    if (Row<GuildStickersSetting> sticker = Tables().GuildStickers.Find(_xml->GuildStickersGet)) ShowTipInfo::ShowWnd(sticker);
}

void HeroQuestObj::SpecialIconClick(SpecialIcon::IconType type) {
    if (type == SpecialIcon::IconType::DesignationKind) QuestObj::SpecialIconClick(type);
}

}  // namespace game
