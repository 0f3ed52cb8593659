/*
 * Fills the rows for raids that still run, raids with a reward to claim and raids already claimed.
 * Each `SetData` begins with `ShowRaid`, which stores the raid and its table row for the steps
 * after it. A running raid also works out its cost again from `OnFrame`, because the cost and the
 * player's BP depend on the time.
 */
#include "ui/raids/RaidRescueObjs.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "engine/time/Clock.h"
#include "rules/raids/RaidProcess.h"
#include "rules/raids/RaidRows.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "ui/raids/CheckBpWnd.h"
#include "ui/raids/RaidFacts.h"
#include "ui/shared/ranking/RankMark.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(RaidRow, _btn, _boss, _difficults)
COMPONENT_FIELDS(RaidRescueObj, _finder, _time, _playerNum, _costNormal, _costRed, _freeTime, _selfMark, _guildMark, _worldMark)
COMPONENT_FIELDS(RaidRescueCheckObj, _killTime)
COMPONENT_FIELDS(RaidRescueResultObj, _killTime, _playerNum, _score, _ownArea, _rank)

static constexpr uint32_t kRescueTimeLeft = 21049, kKillTime = 21070, kFreeIn = 21195;

/// What a player has done in the raid; null for one who has not hit the boss.
static Ref<RaidDmgData> PartOf(const RaidClient& raid, const Guid& accountId) {
    // Entries can be null, so each is checked before its account is compared.
    const auto found = std::ranges::find_if(raid.Dmgs, [&](const auto& entry) { return entry && entry->AccountId == accountId; });
    return found == raid.Dmgs.end() ? nullptr : *found;
}

void RaidRow::OnClick(Action<> click) {
    _btn->Click.Add(std::move(click));
}

void RaidRow::ShowRaid(const Ref<RaidClient>& raid, int64_t hp) {
    Raid = raid;
    BossXml = Tables().RaidBoss.Find(raid->SettingId);
    // The difficulty's number is the index of its mark; -1 stands for a boss that the tables lack.
    ShowOnly(_difficults, BossXml ? static_cast<int32_t>(BossXml->Difficulty) : -1);
    _boss->SetStage(BossXml ? BossXml->StageId : 0);
    _boss->SetHp(hp);
}

Text RaidRow::KillTimeText() const {
    // Reads `Raid`, so `ShowRaid` has to run before this.
    return Settings::UtcToGame(Raid->KillTime).ToText(GetString(kKillTime));
}

// A raid that runs.

void RaidRescueObj::SetData(const Ref<RaidClient>& raid) {
    ShowRaid(raid, raid->Hp);
    // The name comes from the damage entries, so it stays blank if the raid's own account has not
    // hit the boss.
    const Ref<RaidDmgData> finder = PartOf(*raid, raid->AccountId);
    _finder->text = finder ? finder->DisplayName : Text("");
    Countdown::Start(_time, raid->EndTime, {.Seconds = kUnderAMinute, .Around = GetString(kRescueTimeLeft), .Over = "", .Every = 1});
    // The own mark shows only without any call for help; the guild and world marks can show
    // together.
    _selfMark->Show(!raid->WorldHelp && !raid->GuildHelp);
    _guildMark->Show(raid->GuildHelp);
    _worldMark->Show(raid->WorldHelp);
    _playerNum->text = Format("{0}/{1}", raid->Dmgs.Count(), BossXml ? BossXml->MaxHelpNum : 0);
    ShowCost();
}

void RaidRescueObj::OnFrame() {
    // `OnFrame` can come before a raid is set, and `ShowCost` needs one.
    if (Raid && _pulse.Beats()) ShowCost();
}

void RaidRescueObj::ShowCost() {
    // One time serves both the cost and the player's BP, so the comparison is about a single
    // moment. With a cost of 2 and 1 BP left, the red label shows.
    const DateTime now = GData::ServerTime();
    const RaidCost cost = RaidProcess::CostOf(Tables(), *Raid, Service<Character>().AccountId(), now);
    const bool isEnough = BpFacts::At(now).Now >= cost.BP;
    _costNormal->text = _costRed->text = Format("{0}", cost.BP);
    _costNormal->Show(isEnough);
    _costRed->Show(!isEnough);
    _freeTime->Show(cost.FreeIn.Ticks > 0);
    _freeTime->text = FormatString(kFreeIn, MinutesText(cost.FreeIn));
}

// Raids that are over.

void RaidRescueCheckObj::SetData(const Ref<RaidClient>& raid) {
    ShowRaid(raid, 0);
    _killTime->text = KillTimeText();
}

void RaidRescueResultObj::SetData(const Ref<RaidClient>& raid) {
    ShowRaid(raid, 0);
    _killTime->text = KillTimeText();
    _playerNum->text = Format("{0}", raid->Dmgs.Count());
    const Ref<RaidDmgData> own = PartOf(*raid, Service<Character>().AccountId());
    _ownArea->Show(bool(own));
    // Without a part in the raid there is no score or rank to fill in, and their area is hidden.
    if (!own) return;
    _score->text = Format("{0}", RaidFacts::ContributionOf(*raid, own->Dmg));
    const Array<RankedPlayer> players = RaidFacts::Participants(*raid);
    // Relies on `Participants` listing each account that has an entry in `Dmgs`; the rank is the
    // place by damage.
    _rank->SetData(std::ranges::find(players, own->AccountId, &RankedPlayer::AccountId)->Ranking);
}

}  // namespace game
