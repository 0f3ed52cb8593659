#include "ui/events/monopoly/MonopolyWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/template/Template.h"
#include "protocol/Account.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/RowSearch.h"
#include "state/managers/Character.h"
#include "state/managers/ItemManager.h"
#include "state/quests/QuestCal.h"
#include "ui/events/PlayPrice.h"
#include "ui/events/monopoly/MonopolyPopups.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/quests/ArriveQuestWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

COMPONENT_FIELDS(MonopolyWnd, _mapArea, _board, _heroAnchor, _goNumArea, _cycleHint, _mainHeroSD, _nodeTemplate, _touchTemplate,
                 _bonusTemplate, _useItemTemplate, _bonusArea, _bonusList, _useItemArea, _useItemList, _goFaces, _goNum, _cycleHintText,
                 _price, _goBtn, _mainHeroBtn, _rewardBtn, _questBtn, _skipBtn, _endBtn, _skipFlag, _questHint, _mainHeroIcon,
                 _heroIconAtlas, _sdNodeAni, _goPerformDur, _nodeMoveDur, _nodeAniDur, _cycleHintDur, _touchAniDur, _touchIdleDelay)

const WindowSetup MonopolyWnd::Setup {.Template = "Assets/Bundles/GUI/MonopolyWnd/MonopolyWnd", .On = Layer::Main};
const EventDoor MonopolyWnd::Door {.Type = ActivityTargetType::Monopoly,
                                   .Story = EventDoor::ActivityDialogType::ActivityReward_Monopoly,
                                   .Help = WndGroupValueType::MonopolyWnd,
                                   .NotYet = 19617,
                                   .Over = 19618,
                                   .Period = 0,
                                   .BackToOpener = 19635,
                                   .BackHome = 19636,
                                   .TellsWhenClosed = true,
                                   .TrustsDeviceClock = true,
                                   .HasTheme = false,
                                   .MovesAtMaxRank = false};

namespace {

const ResultTexts<M2C_SetMainHero> kSetMainHero {Run(M2C_SetMainHero::ResultType::Load_Db_Fail, 4831, 4)};

Text MapPath(const ActivityRewardGroupSetting& event) {
    return event.MapObj.IsEmpty() ? Text() : GameDefine::LoadDataPath(event.MapObj);
}

Array<Row<ActivityRewardMonopolyNodeSetting>> SquaresOf(const ActivityRewardGroupSetting& event) {
    return Tables().ActivityRewardMonopolyNodeGroup.GetMonopolyNode(event.Parameter);
}

/// The heroes who make a roll cheaper, then those for whom a square holds something else. Each is listed once.
Array<Row<HeroSetting>> BonusHeroes(const ActivityRewardGroupSetting& event) {
    Array<uint32_t> ids = event.CostItemDiscountHeroIds;
    for (Row<ActivityRewardMonopolyNodeSetting> node : SquaresOf(event)) {
        for (uint32_t id : node->SpEventHeroIds) {
            if (!ids.Contains(id)) ids.Add(id);
        }
    }
    return RowsNamed(Tables().Hero, ids);
}

}  // namespace

void MonopolyWnd::Create(Row<ActivityRewardGroupSetting> xml, Ref<CallBackWnd> backWndObj) {
    if (xml) OpenEvent<MonopolyWnd>(xml->Id, std::move(backWndObj));
}

Array<Text> MonopolyWnd::Assets(const Visit& visit) {
    Array<Text> assets = EventWindow::Assets(visit);
    assets.Add(MapPath(*visit.Event));
    return assets;
}

void MonopolyWnd::GoRankingWnd() {
    RankingWnd::Create(RankingWnd::RankingType::Player, ReturnTo(&MonopolyWnd::Create, _rewardGroupXml, CameFrom()));
}

void MonopolyWnd::SetUp() {
    _goNumArea->Hide();
    _cycleHint->Hide();
    _goBtn->Click.Add({this, &MonopolyWnd::GoBtnClick});
    _rewardBtn->Click.Add({this, &MonopolyWnd::RewardBtnClick});
    _questBtn->Click.Add({this, &MonopolyWnd::QuestBtnClick});
    _skipBtn->Click.Add({this, &MonopolyWnd::SkipBtnClick});
    _mainHeroBtn->Click.Add({this, &MonopolyWnd::MainHeroBtnClick});
    _endBtn->Click.Add({this, [this] {
        _playing.Stop();
        RestSquares();
    }});
    _skipFlag->Hide();
    MakeBoard();
    UpdatePage();
}

void MonopolyWnd::MakeBoard() {
    // A map replaces the background picture.
    const Handle<SceneObject> map = Duplicate<SceneObject>(Loaded<Template>(MapPath(*_rewardGroupXml)), _mapArea);
    _bg->Show(!map);
    _nodeObjs.Fill(SquaresOf(*_rewardGroupXml), _nodeTemplate, _board,
                   [](Row<ActivityRewardMonopolyNodeSetting> xml, MonopolyNodeObj& node) { node.SetData(xml); });
    auto fillFigure = [this](Row<ActivityRewardMonopolyTouchSetting> xml, MonopolyTouchObj& figure) {
        figure.OnTouch = {this, &MonopolyWnd::ClickTouch};
        figure.SetData(xml);
    };
    const auto figures = Tables().ActivityRewardMonopolyTouchGroup.GetMonopolyTouch(_rewardGroupXml->Parameter);
    _touchObjs.Fill(figures, _touchTemplate, _board, fillFigure);
}

void MonopolyWnd::UpdatePage() {
    ShowHoldings();
    SetBonus();
    const Ref<ActivityRewardData> record = Record();
    for (const Handle<MonopolyNodeObj>& node : _nodeObjs.Cells()) node->UpdateData();
    const Array<Ref<ActivityRewardTouchData>> touches = record ? record->Touches : nullptr;
    for (const Handle<MonopolyTouchObj>& figure : _touchObjs.Cells())
        figure->UpdateData(FirstRowWhere(touches, [&](const auto& touch) { return touch->SerialNo == figure->Xml->SerialNo; }));
    SetSprite(_mainHeroIcon, _heroIconAtlas, Format("{0}", Service<Character>().MainHeroBookId()));
    const int32_t nodeBefore = _place.Node;
    _place = MonopolyPlace::Of(SquaresOf(*_rewardGroupXml), record);
    if (_place.Node != nodeBefore) RestSquares();
    PlaceHero();
    UpdateQuests();
}

void MonopolyWnd::ShowHoldings() {
    _price->SetData(*_rewardGroupXml);
    SetUseItem();
}

void MonopolyWnd::SetBonus() {
    const Array<Row<HeroSetting>> heroes = BonusHeroes(*_rewardGroupXml);
    _bonusArea->Show(!heroes.IsEmpty());
    _bonusObjs.Fill(heroes, _bonusTemplate, _bonusList, [](Row<HeroSetting> hero, MonopolyBonusObj& cell) { cell.SetData(hero); });
}

void MonopolyWnd::SetUseItem() {
    Array<Ref<ItemData>> dice = Service<ItemManager>().Datas();
    dice.RemoveIf([now = GData::ServerTime()](const Ref<ItemData>& stack) {
        Row<ItemSetting> item;
        const auto amount = ItemManager::GetItemAmount(stack, now, item);  // finds the item, too
        return amount == 0 || !item || item->ItemType != ItemType::Monopoly;
    });
    _useItemArea->Show(!dice.IsEmpty());
    _useItemObjs.Fill(dice, _useItemTemplate, _useItemList, [this](const Ref<ItemData>& stack, ItemObj& icon) {
        icon.SetData(stack);
        icon.OnClick({this, [this, item = icon.ItemXml] { UseItemObjCallBack(item); }});
    });
}

void MonopolyWnd::UpdateQuests() {
    QuestCal::Memo memo;
    Array<QuestCal::Listed> quests = Service<QuestCal>().GetShowXml(QuestCal::QuestShowTabType::Activity, GData::ServerTime(), memo);
    const uint32_t arriveId = _rewardGroupXml->ArriveId;
    quests.RemoveIf([=](const QuestCal::Listed& quest) { return arriveId != 0 && quest.Xml->ArriveId != arriveId; });
    _questBtn->Show(!quests.IsEmpty());
    _questHint->Show(std::ranges::any_of(quests, &QuestCal::Listed::CanGet));
}

Handle<MonopolyNodeObj> MonopolyWnd::NodeAt(int32_t nodeNo) const {
    for (const Handle<MonopolyNodeObj>& node : _nodeObjs.Cells()) {
        if (static_cast<int32_t>(node->Xml->NodeNo) == nodeNo) return node;
    }
    return {};
}

void MonopolyWnd::RestSquares() {
    for (const Handle<MonopolyNodeObj>& node : _nodeObjs.Cells()) node->PlayIdleAni();
}

void MonopolyWnd::PlaceHero() {
    const Handle<MonopolyNodeObj> node = NodeAt(_place.Node);
    _heroAnchor->Show(bool(node));
    if (!node) return;
    _heroAnchor->SetPosition(node->Object().Position());
    _mainHeroSD->SetData(Service<Character>().MainHeroBookId(), {.Shadow = false});
    Arrange(_heroAnchor->Position().Y);
}

void MonopolyWnd::Arrange(float heroY) {
    Array<std::pair<int32_t, Handle<SceneObject>>> pieces {{1 - static_cast<int32_t>(heroY), _heroAnchor}};
    for (const Handle<MonopolyNodeObj>& node : _nodeObjs.Cells()) pieces.Add({node->SortingOrder(), node->Object()});
    for (const Handle<MonopolyTouchObj>& figure : _touchObjs.Cells()) pieces.Add({figure->SortingOrder(), figure->Object()});
    std::ranges::stable_sort(pieces, {}, [](const auto& piece) { return piece.first; });
    for (const auto& [order, piece] : pieces) piece->MoveToLast();
}

void MonopolyWnd::RewardBtnClick() {
    if (!_requests.IsBusy()) MonopolyRewardWnd::Create(_rewardGroupXml);
}

void MonopolyWnd::QuestBtnClick() {
    if (!_requests.IsBusy()) ArriveQuestWnd::Create(_rewardGroupXml, {this, &MonopolyWnd::UpdatePage});
}

void MonopolyWnd::SkipBtnClick() {
    _useSkip = !_useSkip;
    _skipFlag->Show(_useSkip);
}

void MonopolyWnd::MainHeroBtnClick() {
    if (!_requests.IsBusy()) SelectHeroMediumWnd::CreateForMainHero({this, &MonopolyWnd::SelectHeroBack});
}

void MonopolyWnd::SelectHeroBack(Ref<BattleUnit> hero) {
    _requests.Send(this, New<C2M_SetMainHero>({.HeroUid = hero->UniqueId}), kSetMainHero, &MonopolyWnd::SetMainHeroRecv);
}

}  // namespace game
