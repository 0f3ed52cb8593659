#include "ui/events/vote/VoteWnd.h"

#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "rules/events/VoteOrder.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/RowSearch.h"
#include "state/managers/BannerManager.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/VoteManager.h"
#include "state/quests/QuestCal.h"
#include "ui/events/vote/VoteCostWnd.h"
#include "ui/events/vote/VoteHeroInfoWnd.h"
#include "ui/events/vote/VoteShowWnd.h"
#include "ui/events/vote/VoteTargetPic.h"
#include "ui/quests/VoteQuestWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(VoteTaggetObj, _pic, _mainTitle, _subTitle, _addNumText, _favorTag, _infoBtn, _favorBtn, _voteBtn)
COMPONENT_FIELDS(VoteWnd, _tabs, _title, _topMainTitle, _topSubTitle, _topObj, _noSetObj, _questHint, _resShowObj, _heroPicObj, _questBtn,
                 _scroller, _targetTemplate, _showRankingTop, _updateHeroSec)
const WindowSetup VoteWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteWnd", .On = Layer::Main};

namespace {

using VoteResult = M2C_VoteTarget::ResultType;
const ResultTexts<M2C_VoteTarget> kVoteTarget {Run(VoteResult::Load_Db_Fail, 35441, 8)};
const ResultTexts<M2C_VoteFavor> kVoteFavor {Run(M2C_VoteFavor::ResultType::Load_Db_Fail, 35421, 6)};

bool IsFavorite(const VoteTargetSetting& target) {
    const Ref<VoteData> vote = Service<VoteManager>().GetData(target.VoteTargetId);
    return vote && vote->Favor;
}

Array<Row<VoteTargetSetting>> TargetsOf(const VoteSetSetting& set) {
    return VoteOrder::Sorted(VoteTargetsOf(set.Id), Service<Character>().InviteId(), IsFavorite);
}

}  // namespace

void VoteTaggetObj::Initialize(Action<ActionType, const VoteTaggetObj&> clickAction) {
    const std::pair<Handle<Button>, ActionType> buttons[] {
        {_infoBtn, ActionType::Info}, {_favorBtn, ActionType::Favor}, {_voteBtn, ActionType::Vote}};
    for (const auto& [button, type] : buttons) button->Click.Add({this, [this, clickAction, type] { clickAction(type, *this); }});
}

void VoteTaggetObj::SetData(Row<VoteTargetSetting> targetXml) {
    TargetXml = targetXml;
    _pic->SetData(targetXml);
    _mainTitle->text = targetXml->MainTitle;
    _subTitle->text = VoteTargetPic::SubTitleOf(targetXml);
    const Ref<VoteData> vote = Service<VoteManager>().GetData(targetXml->VoteTargetId);
    _favorTag->Show(vote && vote->Favor);
    _addNumText->text = vote && vote->Num != 0 ? Format("+{0}", vote->Num) : Text("");
    _infoBtn->Show(!VoteHeroInfoWnd::HeroesOf(*targetXml).IsEmpty());
}

void VoteWnd::Create(uint32_t groupId) {
    VoteSets {.GroupId = groupId, .Sets = VoteSets::Running(groupId, GData::ServerTime()), .OnlyHeroesAreRanked = true}.Load(
        [](const VoteSets& sets) { Open<VoteWnd>(sets); });
}

void VoteWnd::SetData(const VoteSets& sets) {
    _targets.Init(_scroller, _targetTemplate, [](const Row<VoteTargetSetting>& target, VoteTaggetObj& cell) { cell.SetData(target); });
    _targets.OnNew = {this, [this](VoteTaggetObj& cell) { cell.Initialize({this, &VoteWnd::VoteTaggetObjBack}); }};
    _questBtn->Click.Add({this, &VoteWnd::OpenQuests});

    const bool isOpen = !sets.Sets.IsEmpty();
    _noSetObj->Show(!isOpen);
    _questBtn->Show(isOpen);
    _resShowObj->Show(isOpen);
    if (!isOpen) UpdateShowcase(nullptr);
    _tabs->OnShow = {this, &VoteWnd::ShowSet};
    _tabs->SetData(sets);
}

void VoteWnd::ShowSet(Row<VoteSetSetting> xml) {
    _title->text = xml->Title;
    _resShowObj->SetData(xml->VoteItemId);
    const auto targets = TargetsOf(*xml);
    if (_shownSet != xml) _targets.StartOver();
    _shownSet = xml;
    _targets.Update(targets);
    UpdateShowcase(xml);
    UpdateQuestHint();
}

void VoteWnd::UpdateShowcase(Row<VoteSetSetting> xml) {
    _isPlaying = xml && _tabs->Sets().IsRanked(xml) && !_tabs->Sets().Rankings.at(xml->Id).IsNull();
    _topObj->Show(_isPlaying);
    if (!_isPlaying) return _heroPicObj->SetData(Service<Character>().MainHeroBookId(), /*useSkeleton=*/false);
    _showRankings = _tabs->Sets().RankingOf(xml, _showRankingTop);
    _showIndex = -1;
    ShowNextHero();
}

void VoteWnd::OnFrame() {
    if (_isPlaying && Clock::Now() >= _nextUpdateTime) ShowNextHero();
}

void VoteWnd::ShowNextHero() {
    _nextUpdateTime = Clock::Now() + _updateHeroSec;
    _showIndex = WrapStep(_showIndex, static_cast<int>(_showRankings.Count()), 1);
    const Row<VoteTargetSetting> target =
        _showIndex < 0 ? nullptr : Tables().VoteTargetSettings.Find(_showRankings[_showIndex]->VoteTargetId);
    _heroPicObj->SetData(target ? target->TargetTypeId : 0, /*useSkeleton=*/false);
    _topMainTitle->text = target ? target->MainTitle : Text("");
    _topSubTitle->text = VoteTargetPic::SubTitleOf(target);
}

void VoteWnd::UpdateQuestHint() {
    const Row<VoteSetSetting> set = _tabs->Selected();
    if (!set) return _questHint->Hide();
    QuestCal::Memo memo;
    const auto quests = Service<QuestCal>().GetShowXml(QuestCal::QuestShowTabType::Activity, GData::ServerTime(), memo);
    auto canClaim = [set](const QuestCal::Listed& quest) { return quest.CanGet && quest.Xml->VoteSetId == set->Id; };
    _questHint->Show(std::ranges::any_of(quests, canClaim));
}

void VoteWnd::OnOutdated() {
    if (_shownSet) _targets.Update(TargetsOf(*_shownSet));
    UpdateQuestHint();
}

void VoteWnd::OpenQuests() {
    if (const Row<VoteSetSetting> set = _tabs->Selected()) VoteQuestWnd::Create(set, {this, &VoteWnd::UpdateQuestHint});
}

void VoteWnd::Back() {
    if (!_tabs->Sets().Sets.IsEmpty()) {
        const Text group = Format("{0}", _tabs->Sets().GroupId);
        for (const Ref<BannerActivityListData>& banner : Service<BannerManager>().ActivityListDatas()) {
            if (banner->GoTo == BannerActivityListData::GoToType::投票系統 && banner->GoToPar == group) return VoteShowWnd::Create(banner);
        }
    }
    ScreenWindow::Back();
}

void VoteWnd::VoteTaggetObjBack(VoteTaggetObj::ActionType actionType, const VoteTaggetObj& obj) {
    const Row<VoteTargetSetting> target = obj.TargetXml;
    switch (actionType) {
        case VoteTaggetObj::ActionType::Info: return VoteHeroInfoWnd::Create(target);
        case VoteTaggetObj::ActionType::Favor: return SendFavor(*target);
        case VoteTaggetObj::ActionType::Vote: return VoteCostWnd::Create(target, {this, &VoteWnd::SendVoteTarget});
    }
}

void VoteWnd::SendVoteTarget(Row<VoteTargetSetting> target, int32_t amount, bool usePoint) {
    const Row<VoteSetSetting> set = Tables().VoteSetSettings.Find(target->VoteSetId);
    if (!set) return;
    const auto votes = static_cast<uint64_t>(amount);
    if (Service<ItemManager>().GetItemAmount(set->VoteItemId) < set->VoteItemNum * votes)
        return kVoteTarget.Show(VoteResult::Amount_Not_Enough);
    if (usePoint && Service<CoinManager>().Point() < set->VoteAddUsePoint * votes) return kVoteTarget.Show(VoteResult::NoEnoughPoint);
    Ask(this,
        New<C2M_VoteTarget>({.VoteSetId = set->Id,
                             .VoteTargetId = target->VoteTargetId,
                             .Num = static_cast<uint32_t>(amount),
                             .IsVoteAddUsePoint = usePoint}),
        &VoteWnd::VoteTargetRecv, _busy);
}

void VoteWnd::SendFavor(const VoteTargetSetting& target) {
    Ask(this, New<C2M_VoteFavor>({.VoteSetId = target.VoteSetId, .VoteTargetId = target.VoteTargetId, .Favor = !IsFavorite(target)}),
        &VoteWnd::VoteFavorRecv, _busy);
}

void VoteWnd::VoteTargetRecv(Ref<M2C_VoteTarget> reply) {
    if (!kVoteTarget.ShowError(reply)) ShowChange(reply->VoteDatas);
}

void VoteWnd::VoteFavorRecv(Ref<M2C_VoteFavor> reply) {
    if (!kVoteFavor.ShowError(reply)) ShowChange(reply->VoteDatas);
}

void VoteWnd::ShowChange(const Array<Ref<VoteData>>& votes) {
    // Without a record, the change must belong to the shown set.
    uint32_t setId = _shownSet ? _shownSet->Id : 0;
    if (!votes.IsEmpty() && votes.First()) setId = votes.First()->VoteSetId;
    for (Row<VoteSetSetting> set : _tabs->Sets().Sets) {
        if (set->Id == setId) return _tabs->TabBack(set);
    }
}

}  // namespace game
