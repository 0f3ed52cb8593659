/*
 * Lists the guild's members and carries out what the player does to them. Each cell gets two
 * callbacks: Prick sends its request at once, while Act goes through a yes or no question before
 * Send. The reply handlers stop on an error and otherwise redraw only what the action can have
 * changed. Removal, rank changes and leaving are also reported to the page's owner through
 * callbacks.
 */
#include "ui/guild/members/PageMamber.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/text/TextLayout.h"
#include "rules/guilds/GuildProcess.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/members/MemberLists.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(PageMamber, _scroller, _cellTemplate, _pickCount)

namespace {

/// The title and the text of the question before each action. Some texts have a place for the member's name.
constexpr struct {
    // Each MemberAction needs an entry here, since GuildMemberActionBack uses the result of its
    // search without testing for a miss.
    MemberAction Action;
    uint32_t Title, Question;
} kQuestions[] {{MemberAction::Disband, 14509, 14510},
                {MemberAction::Leave, 14507, 14508},
                {MemberAction::Kick, 14501, 14502},
                {MemberAction::SetViceLeader, 14503, 14504},
                {MemberAction::SetNonViceLeader, 14503, 14505},
                {MemberAction::SetLeader, 14503, 14506}};

}  // namespace

void PageMamber::Init() {
    auto fill = [this](const Guid& memberAid, GuildMemberObj& cell) {
        auto prick = [this, memberAid] { Ask(this, New<C2M_PrickGuildMember>({.AccountId = memberAid}), &PageMamber::PrickRecv, _busy); };
        cell.SetData(memberAid);
        cell.Prick = {this, prick};
        cell.Act = {this, [this, memberAid](MemberAction action) { GuildMemberActionBack(action, memberAid); }};
    };
    _showDatas.Init(_scroller, _cellTemplate, {this, fill});
}

static Array<Guid> Members() {
    // The guild's records also hold applicants and invited players, so the type has to be tested.
    return MembersByLogin([](GuildMemberType type) { return GuildProcess::IsMemberInGuild(type); });
}

void PageMamber::UpdatePage() {
    _showDatas.Show(Members());
    UpdatePickAmount();
}

void PageMamber::Renew() {
    _showDatas.Update(Members());
    UpdatePickAmount();
}

void PageMamber::UpdatePickAmount() {
    const int32_t most = GuildManager::PickAmountOneDay();
    // The label shows what is left of the daily amount: with 5 a day and 2 members already poked,
    // it reads "3/5".
    const auto poked = static_cast<int32_t>(GuildManager::GetNowPickMembers(GData::ServerTime(), OwnMember()).Count());
    _pickCount->text = Format("{0}/{1}", most - poked, most);
}

void PageMamber::GuildMemberActionBack(MemberAction action, const Guid& memberAid) {
    const Ref<GuildMemberClient> member = Service<GuildManager>().GetMember(memberAid);
    // Escaping keeps characters in a member's name from being read as text markup. If the record
    // is gone, the question is still asked, with an empty name.
    const Text name = member ? EscapeMarkup(member->Name) : Text("");
    auto question = std::ranges::find(kQuestions, action, [](const auto& entry) { return entry.Action; });
    // Captures copies, because the answer comes after this method has returned.
    auto send = [this, action, memberAid] { Send(action, memberAid); };
    AlertYesNoWnd::Create(GetString(question->Title), FormatString(question->Question, name), GetString(kAlertSure),
                          GetString(kAlertCancel), {this, send}, {});
}

void PageMamber::Send(MemberAction action, const Guid& memberAid) {
    using enum MemberAction;
    using Result = M2C_SetMemberGuild::ResultType;
    // Capturing by reference is enough here: the lambda is only called before Send returns, and
    // the request takes its values at once.
    auto setRank = [&](GuildMemberType type) {
        Ask(this, New<C2M_SetMemberGuild>({.AccountId = memberAid, .MemberType = type}), &PageMamber::RankRecv<M2C_SetMemberGuild>, _busy);
    };
    switch (action) {
        case Disband: return Ask(this, New<C2M_DisbandGuild>(), &PageMamber::LeaveRecv<M2C_DisbandGuild>, _busy);
        case Leave: return Ask(this, New<C2M_LeaveGuild>(), &PageMamber::LeaveRecv<M2C_LeaveGuild>, _busy);
        case Kick: return Ask(this, New<C2M_KickGuild>({.AccountId = memberAid}), &PageMamber::KickRecv, _busy);
        case SetViceLeader:
            // A full set of vice leaders is refused without a request. With a maximum of 2 and 2
            // in office, 2 < 2 is false, and a locally made reply shows the error.
            if (Service<GuildManager>().ViceLeaderAmount() < GuildManager::GuildViceLeaderMax())
                return setRank(GuildMemberType::ViceLeader);
            GuildManager::CheckShowError(New<M2C_SetMemberGuild>({.Result = Result::ViceLeaderMax}));
            return;
        case SetNonViceLeader: return setRank(GuildMemberType::Member);
        case SetLeader:
            return Ask(this, New<C2M_TransLeaderGuild>({.AccountId = memberAid}), &PageMamber::RankRecv<M2C_TransLeaderGuild>, _busy);
    }
}

void PageMamber::PrickRecv(Ref<M2C_PrickGuildMember> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    // A poke changes nobody's membership, so the rows are refreshed and the list is not built
    // again.
    _showDatas.Refresh();
    UpdatePickAmount();
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
}

void PageMamber::KickRecv(Ref<M2C_KickGuild> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    // The removed member has to drop out, so the list of accounts is built anew, unlike after a
    // poke or a change of rank.
    UpdatePage();
    Changed();
}

template <class Reply>
void PageMamber::RankRecv(Ref<Reply> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    // The list is sorted by login time and not by rank, so the same accounts stay in the same
    // order and only their rows need new data.
    _showDatas.Refresh();
    RanksChanged();
}

template <class Reply>
void PageMamber::LeaveRecv(Ref<Reply> reply) {
    // Nothing is redrawn here: the owner receives the reply's data and decides what to show next.
    if (!GuildManager::CheckShowError(reply)) LeaveGuild(reply->Data);
}

}  // namespace game
