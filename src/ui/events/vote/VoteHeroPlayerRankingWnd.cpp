#include "ui/events/vote/VoteHeroPlayerRankingWnd.h"

#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "settings/RowSearch.h"
#include "state/managers/Character.h"
#include "ui/events/vote/VoteRankingWnd.h"
#include "ui/events/vote/VoteTargetPic.h"

namespace game {

COMPONENT_FIELDS(VoteHeroPlayerRankingWnd, _pic, _mainTitle, _awardBtn, _selfRow, _cellTemplate, _scroller, _noDataTip)
COMPONENT_FIELDS(VoteRewardWnd, _scroller, _cellTemplate)
const WindowSetup VoteHeroPlayerRankingWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteHeroPlayerRankingWnd"};
const WindowSetup VoteRewardWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteRewardWnd"};

namespace {

using VoteRankingResult = M2C_VoteLoadPlayerRanking::ResultType;
const ResultTexts<M2C_VoteLoadPlayerRanking> kFirstPage {};
const ResultTexts<M2C_VoteLoadPlayerRanking> kNextPage {Run(VoteRankingResult::Load_Db_Fail, 35401, 2),
                                                        Run(VoteRankingResult::NotOpen, 35403, 2)};
Busy opening;

Routine LoadFirst(uint32_t voteTargetId, void (*open)(const Ref<M2C_VoteLoadPlayerRanking>&), Busy::Hold) {
    const auto reply = co_await Ask(New<C2M_VoteLoadPlayerRanking>({.VoteTargetId = voteTargetId}));
    if (reply && !kFirstPage.ShowError(reply)) open(reply);
}

Array<Ref<ShowGetResult>> RewardsOf(const VoteTargetRankingAwardSetting& award) {
    constexpr ShowGetType kKinds[] {ShowGetType::Item, ShowGetType::Item, ShowGetType::Quest, ShowGetType::Stickers};
    Array<Ref<ShowGetResult>> rewards = Empty;
    const size_t count = std::min({award.RankingAwardType.Count(), award.RankingAwardTypeId.Count(), award.RankingAwardTypeNum.Count()});
    for (size_t i = 0; i < count; ++i) {
        const VoteTargetRankingAwardType type = award.RankingAwardType[i];
        if (type == VoteTargetRankingAwardType::None) continue;
        rewards.Add(New<ShowGetResult>({.ShowType = kKinds[static_cast<size_t>(type)],
                                        .ShowId = award.RankingAwardTypeId[i],
                                        .ShowAmount = type == VoteTargetRankingAwardType::Item ? award.RankingAwardTypeNum[i] : 1}));
    }
    return rewards;
}

/// The layouts here put one into each row.
Handle<VoteRankBadge> BadgeOf(const Component& row) {
    return row.Object().Below<VoteRankBadge>(/*hiddenToo=*/true);
}

void ShowAward(const Row<VoteTargetRankingAwardSetting>& award, RewardBand& band) {
    const bool isOnePlace = award->Up == award->Down;
    band.SetData(isOnePlace ? Text("") : RewardBand::PlacesText(award->Up, award->Down + 1), RewardsOf(*award));
    BadgeOf(band)->Show(isOnePlace);
    BadgeOf(band)->SetData(award->Up);
}

}  // namespace

void VoteHeroPlayerRankingWnd::Create(uint32_t voteTargetId) {
    if (opening || !Tables().VoteTargetSettings.Find(voteTargetId)) return;
    GData::PermanentControl->Start(LoadFirst(
        voteTargetId, [](const Ref<M2C_VoteLoadPlayerRanking>& reply) { Open<VoteHeroPlayerRankingWnd>(reply); }, opening.Take()));
}

void VoteHeroPlayerRankingWnd::SetData(const Ref<M2C_VoteLoadPlayerRanking>& reply) {
    _voteTargetId = reply->TargetId;
    const Row<VoteTargetSetting> target = Tables().VoteTargetSettings.Find(_voteTargetId);
    _pic->SetData(target);
    _mainTitle->text = target ? target->MainTitle : Text("");
    _awardBtn->Show(!VoteRewardWnd::AwardsOf(target).IsEmpty());
    _awardBtn->Click.Add({this, [this] { VoteRewardWnd::Create(_voteTargetId); }});

    // Without a vote, the player's own row shows no place.
    const Ref<VoteRankingPlayerData> self = reply->SelfData ? New(*reply->SelfData) : New<VoteRankingPlayerData>({});
    self->AccountId = Service<Character>().AccountId();
    ShowRow(self, *_selfRow);
    BadgeOf(*_selfRow)->Show(bool(reply->SelfData));
    if (self->Ranking < 1) BadgeOf(*_selfRow)->SetData(self->Ranking, "-");
    _showDatas.Init(_scroller, _cellTemplate, {this, [this](const Ref<VoteRankingPlayerData>& data, PlayerRow& row) {
        ShowRow(data, row);
        if (_loadEnd || data != _showDatas.Items().Last()) return;
        const auto last = static_cast<int32_t>(_showDatas.Items().Count()) - 1;
        Ask(this, New<C2M_VoteLoadPlayerRanking>({.VoteTargetId = _voteTargetId, .LoadRank = last}),
            &VoteHeroPlayerRankingWnd::VoteLoadPlayerRankingRecv, _busy);
    }});
    _showDatas.WhenEmpty = _noDataTip;
    _showDatas.Show({});
    AddPage(*reply);
}

void VoteHeroPlayerRankingWnd::ShowRow(const Ref<VoteRankingPlayerData>& data, PlayerRow& row) {
    RankedPlayer player = RankedPlayer::Of(*data);
    if (const auto& account = Service<Character>(); data->AccountId == account.AccountId()) {
        player.Name = account.Name();
        player.Level = account.Level();
        player.MainHeroBookId = account.MainHeroBookId();
        player.MainStickersId = account.MainStickersId();
        player.DesignationId = account.DesignationId();
    }
    player.Facts = {{GetString(TextId("Vote.Votes")), data->Num > 0 ? Format("{0}", data->Num) : Text("-")}};
    player.Ranking = 0;  // the badge tells it
    row.SetData(player);
    BadgeOf(row)->SetData(data->Ranking);
}

void VoteHeroPlayerRankingWnd::VoteLoadPlayerRankingRecv(Ref<M2C_VoteLoadPlayerRanking> reply) {
    if (kNextPage.ShowError(reply)) {
        _loadEnd = true;
    } else {
        AddPage(*reply);
    }
}

void VoteHeroPlayerRankingWnd::AddPage(const M2C_VoteLoadPlayerRanking& page) {
    _loadEnd = page.LoadEnd || page.RankingDatas.IsEmpty();
    Array<Ref<VoteRankingPlayerData>> all = _showDatas.Items();
    all.AddRange(page.RankingDatas);
    _showDatas.Update(all);
}

void VoteRewardWnd::Create(uint32_t voteTargetId) {
    Open<VoteRewardWnd>(voteTargetId);
}

void VoteRewardWnd::SetData(uint32_t voteTargetId) {
    _awards.Init(_scroller, _cellTemplate, ShowAward);
    _awards.Show(AwardsOf(Tables().VoteTargetSettings.Find(voteTargetId)));
}

Array<Row<VoteTargetRankingAwardSetting>> VoteRewardWnd::AwardsOf(Row<VoteTargetSetting> target) {
    if (!target) return Empty;
    const auto awardsFor = [&](uint32_t targetId) {
        return RowsWhere(Tables().VoteTargetRankingAwardSettings, [&](Row<VoteTargetRankingAwardSetting> award) {
            return award->VoteSetId == target->VoteSetId && award->VoteTargetId == targetId;
        });
    };
    const auto own = awardsFor(target->VoteTargetId);
    return own.IsEmpty() ? awardsFor(0) : own;
}

}  // namespace game
