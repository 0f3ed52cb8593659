#include "ui/events/games/CollectCardAwardWnd.h"

#include "core/Widgets.h"
#include "engine/input/Keys.h"
#include "rules/items/ItemRows.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

RECORD_FIELDS("CollectCardObj.IconSet", CollectCardObj::IconSet, _btn, _icon, _mask, _maskText)
RECORD_FIELDS("CollectCardAwardWnd.CollectBtn", CollectCardAwardWnd::CollectBtn, _btn, _collectCount, _lock)
COMPONENT_FIELDS(CollectCardObj, _title, _iconSets, _superIcon, _clearTag, _waitMask, _lockMask)
COMPONENT_FIELDS(CollectCardAwardWnd, _collectBtn_One, _collectBtn_Ten, _collectBtn_Have, _collectCardObjs, _stageAwardTemp,
                 _stageAwardTrans)
COMPONENT_FIELDS(CollectCardAwardTip, _itemObj, _icon, _worldsText, _amountText, _tagGet, _tagNonGet)

const WindowSetup CollectCardAwardWnd::Setup {.Template = "Assets/Bundles/GUI/CollectCardAwardWnd/CollectCardAwardWnd", .On = Layer::Main};
const WindowSetup CollectCardAwardTip::Setup {.Template = "Assets/Bundles/GUI/CollectCardAwardWnd/CollectCardAwardTip"};
const EventDoor CollectCardAwardWnd::Door {.Type = ActivityTargetType::CollectCard,
                                           .Story = EventDoor::ActivityDialogType::ActivityReward_CollectCard,
                                           .Help = WndGroupValueType::FlopCardAwardWnd};

namespace {

using Prize = Row<ActivityRewardListSetting>;

const ResultTexts<M2C_ActivityRewardCollectCardGet> kCollect(Others::MemberName, {});
constexpr int64_t kTen = 10;

Prize MainRewardOf(const Array<Prize>& stage) {
    Prize main;
    for (Prize prize : stage) {
        if (prize->SpTag == 0 && (!main || prize->Id < main->Id)) main = prize;
    }
    return main;
}

}  // namespace

void CollectCardObj::InitObj(int32_t dataIndex, const Array<Asset<Sprite>>& pictures, Prize reward, Action<int32_t> callBack) {
    _dataIndex = dataIndex;
    Show(!pictures.IsEmpty());
    _title->text = FormatString(TextId("Events.AlbumPage"), dataIndex + 1);
    _superIcon->SetData(reward);
    for (int32_t card = 0; card < std::ssize(_iconSets); ++card) {
        _iconSets[card]._btn->Show(card < std::ssize(pictures));
        _iconSets[card]._btn->Click.Add({this, [callBack, card] { callBack(card); }});
        _iconSets[card]._icon->sprite = EntryAt(pictures, card);
    }
}

void CollectCardObj::UpdateData(const CollectCardData& album) {
    const bool isFinished = album.IsStageFin(_dataIndex);
    const int32_t ahead = _dataIndex - album.RunDataIndex();
    _clearTag->Show(isFinished);
    _waitMask->Show(!isFinished && ahead == 1);
    _lockMask->Show(!isFinished && ahead != 0 && ahead != 1);
    for (int32_t card = 0; card < std::ssize(_iconSets); ++card) {
        const Row<ActivityRewardDesignSetting> xml = EntryAt(album.GetDesignXmls(_dataIndex), card);
        const int32_t collected = album.GetColectAmount(_dataIndex, card), needed = xml ? xml->CollectCardsAmount : 0;
        _iconSets[card]._mask->Show(ahead == 0 && collected < needed);
        _iconSets[card]._maskText->text = Format("{0}/{1}", collected, needed);
    }
}

void CollectCardAwardWnd::CollectBtn::UpdateAmount(const ActivityRewardGroupSetting& event, int64_t amount, bool isLocked) {
    _collectAmount = amount;
    _collectCount->text = FormatString(TextId("Events.Collect"), amount, amount * event.CostItemAmount);
    _lock->Show(isLocked);
}

void CollectCardAwardWnd::Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj) {
    OpenEvent<CollectCardAwardWnd>(activityRewardId, std::move(backWndObj));
}

void CollectCardAwardWnd::SetUp() {
    for (CollectBtn* button : {&_collectBtn_One, &_collectBtn_Ten, &_collectBtn_Have}) {
        button->_btn->Click.Add({this, [this, button] {
            const int64_t amount = button->_collectAmount;
            if (button->_lock->IsShown()) return TellWhyLocked(amount, Album().LastAmount());
            CollectBtnClick(amount);
        }});
    }
    const CollectCardData album = Album();
    const Array<Array<Prize>> rewards = PrizeGroupsOf(Tables(), *_rewardGroupXml);
    for (int32_t stage = 0; stage < std::ssize(_collectCardObjs); ++stage) {
        Array<Asset<Sprite>> pictures;
        for (Row<ActivityRewardDesignSetting> card : album.GetDesignXmls(stage)) pictures.Add(ThemeSprite(card->Icon));
        _collectCardObjs[stage]->InitObj(stage, pictures, MainRewardOf(EntryAt(rewards, stage)),
                                         {this, [this, stage](int32_t card) { CollectCardObjBack(stage, card); }});
    }
    SetShowData();
}

CollectCardData CollectCardAwardWnd::Album() const {
    return CollectCardData::Of(Tables(), _rewardGroupXml->Id, Record());
}

void CollectCardAwardWnd::SetShowData() {
    const ActivityRewardGroupSetting& event = *_rewardGroupXml;
    const CollectCardData album = Album();
    const int64_t left = album.LastAmount(), possible = std::min(left, AffordablePlays(event));
    _collectBtn_One.UpdateAmount(event, 1, left < 1 || HeldCostItems() < event.CostItemAmount);
    _collectBtn_Ten.UpdateAmount(event, kTen, possible < kTen);
    _collectBtn_Have.UpdateAmount(event, possible, /*isLocked=*/false);
    _collectBtn_Have._btn->Show(possible > kTen);
    for (const Handle<CollectCardObj>& block : _collectCardObjs) block->UpdateData(album);
    ShowSpecials(album);
}

void CollectCardAwardWnd::ShowSpecials(const CollectCardData& album) {
    Array<std::pair<Prize, bool>> specials;
    for (int32_t stage = 0; const Array<Prize>& rewards : PrizeGroupsOf(Tables(), *_rewardGroupXml)) {
        for (Prize prize : rewards) {
            if (prize->SpTag > 0) specials.Add({prize, album.IsStageFin(stage)});
        }
        ++stage;
    }
    _objPoolCreate.Fill(specials, _stageAwardTemp, _stageAwardTrans,
                        [](const auto& special, SuperIconWithTag& slot) { slot.SetData(special.first, special.second); });
}

void CollectCardAwardWnd::CollectCardObjBack(int32_t stage, int32_t card) {
    const CollectCardData album = Album();
    const Row<ActivityRewardDesignSetting> xml = EntryAt(album.GetDesignXmls(stage), card);
    if (xml) CollectCardAwardTip::Create(ThemeSprite(xml->Icon), xml, album.GetColectAmount(stage, card));
}

void CollectCardAwardWnd::CollectBtnClick(int64_t amount) {
    _requests.Send(
        this, New<C2M_ActivityRewardCollectCardGet>({.ActivityId = _rewardGroupXml->Id, .CollectAmount = static_cast<uint32_t>(amount)}),
        kCollect, &CollectCardAwardWnd::ActivityRewardCollectCardGetRecv);
}

void CollectCardAwardWnd::ActivityRewardCollectCardGetRecv(Ref<M2C_ActivityRewardCollectCardGet> reply) {
    EndPressRun(Object());  // the card can be seen before the next one is paid
    _requests.WinningsOf(reply).ShowAfterStory({this, &CollectCardAwardWnd::SetShowData});
}

void CollectCardAwardTip::Create(const Asset<Sprite>& iconSp, Row<ActivityRewardDesignSetting> xml, int32_t finAmount) {
    Open<CollectCardAwardTip>(iconSp, xml, finAmount);
}

void CollectCardAwardTip::SetData(const Asset<Sprite>& iconSp, Row<ActivityRewardDesignSetting> xml, int32_t finAmount) {
    _icon->sprite = iconSp;
    _itemObj->OnClick({this, [this] { ShowTipInfo::ShowWnd(_itemObj->ItemXml); }});
    _itemObj->SetData(xml->RewardItemId);
    _itemObj->SetAmount(xml->RewardItemAmount, /*isZeroShow=*/true);
    _tagGet->Show(finAmount >= xml->CollectCardsAmount);
    _tagNonGet->Show(finAmount < xml->CollectCardsAmount);
    _amountText->text = Format("{0}/{1}", finAmount, xml->CollectCardsAmount);
    _worldsText->text = xml->RewardWords;
}

}  // namespace game
