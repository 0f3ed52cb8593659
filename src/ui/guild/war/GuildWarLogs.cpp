/*
 * Fills two pop-up logs, one of the hits on a boss and one of the fallen bosses. Each window's
 * `SetData` writes the headings, prepares its list and then shows records that have been filtered
 * and sorted, the latest first. The cells store the time of their event and recount its age on
 * each beat of their pulse, so an open log stays current without new data. Nothing here sends a
 * request.
 */
#include "ui/guild/war/GuildWarLogs.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "core/extensions/WordSprites.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/widgets/figures/BossView.h"

namespace game {

COMPONENT_FIELDS(GuildBossDamageMessageObj, _name, _damage, _time)
COMPONENT_FIELDS(GuildBossDamageLogWnd, _bossPicAtlas, _bossPic, _eventName, _bossName, _bossNumber, _noDataTip, _scroller, _cellTemplate)
COMPONENT_FIELDS(GuildBossDeadLogObj, _number, _name, _time)
COMPONENT_FIELDS(GuildBossDeadLogWnd, _eventName, _noDataTip, _scroller, _cellTemplate)
const WindowSetup GuildBossDamageLogWnd::Setup {.On = Layer::Front};
const WindowSetup GuildBossDeadLogWnd::Setup {.On = Layer::Front};

static constexpr uint32_t kDamage = 20038;

Array<Ref<GuildWarBossDmgClient>> GuildBossDamageMessageObj::HitsOn(const GuildWarBossClient& boss) {
    Array<Ref<GuildWarBossDmgClient>> hits = boss.Dmgs;
    // Records without damage are dropped, so they cannot count as hits. Damage of 500 at 10:00, 0
    // at 10:05 and 300 at 10:10 gives 300, then 500.
    hits.RemoveIf([](const Ref<GuildWarBossDmgClient>& hit) { return hit->Dmg <= 0; });
    // The sort is stable, so hits with the same time keep the order of the record.
    std::ranges::stable_sort(hits, std::greater {}, [](const Ref<GuildWarBossDmgClient>& hit) { return hit->DmgTime; });
    return hits;
}

void GuildBossDamageMessageObj::SetData(const GuildWarBossDmgClient& data) {
    _name->text = data.DisplayName;
    _damage->text = FormatString(kDamage, GUIExtensions::Thousands(data.Dmg));
    _dmgTime = data.DmgTime;
    // Written at once, or the cell would show its former text until the next beat.
    _time->text = WarFacts::AgoText(_dmgTime);
}

void GuildBossDamageMessageObj::OnFrame() {
    // The stored time stays fixed and only the text is made anew, on a beat rather than on every
    // frame.
    if (_pulse.Beats()) _time->text = WarFacts::AgoText(_dmgTime);
}

Handle<Window> GuildBossDamageLogWnd::Create(const Handle<GuildBossDamageLogWnd>& pattern, Row<GuildWarSetting> warXml,
                                             Ref<GuildWarBossClient> bossData, Row<GuildWarBossSetting> bossXml,
                                             Row<MonsterSetting> monsterXml) {
    return OpenFrom(pattern, warXml, bossData, bossXml, monsterXml);
}

void GuildBossDamageLogWnd::SetData(Row<GuildWarSetting> warXml, const Ref<GuildWarBossClient>& bossData, Row<GuildWarBossSetting> bossXml,
                                    Row<MonsterSetting> monsterXml) {
    _eventName->text = warXml->Name;
    _bossName->text = monsterXml->Name;
    _bossNumber->text = GuildWarBossNumber(*bossXml, bossData->SerialNo);
    SetSprite(_bossPic, _bossPicAtlas, Format("{0}", monsterXml->PicId));
    // The note and the cell function are in place before `Show` hands over the hits.
    _list.WhenEmpty = _noDataTip;
    _list.Init(_scroller, _cellTemplate,
               [](const Ref<GuildWarBossDmgClient>& hit, GuildBossDamageMessageObj& cell) { cell.SetData(*hit); });
    _list.Show(GuildBossDamageMessageObj::HitsOn(*bossData));
}

void GuildBossDeadLogObj::SetData(const GuildWarBossClient& bossData, const GuildWarBossSetting& bossXml,
                                  const MonsterSetting& monsterXml) {
    _number->text = GuildWarBossNumber(bossXml, bossData.SerialNo);
    _name->text = monsterXml.Name;
    _endTime = bossData.EndTime;
    _time->text = WarFacts::AgoText(_endTime);
}

void GuildBossDeadLogObj::OnFrame() {
    if (_pulse.Beats()) _time->text = WarFacts::AgoText(_endTime);
}

Handle<Window> GuildBossDeadLogWnd::Create(const Handle<GuildBossDeadLogWnd>& pattern, Ref<GuildWarClient> warData,
                                           Row<GuildWarSetting> warXml) {
    return OpenFrom(pattern, warData, warXml);
}

void GuildBossDeadLogWnd::SetData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml) {
    _eventName->text = warXml->Name;
    _list.WhenEmpty = _noDataTip;
    _list.Init(_scroller, _cellTemplate,
               [](const Fall& fall, GuildBossDeadLogObj& cell) { cell.SetData(*fall.Data, *fall.Xml, *fall.Monster); });
    _list.Show(FallsIn(*warData));
}

Array<GuildBossDeadLogWnd::Fall> GuildBossDeadLogWnd::FallsIn(const GuildWarClient& war) {
    Array<Fall> falls;
    for (const Ref<GuildWarBossClient>& boss : war.Bosses) {
        // An end time equal to the default `DateTime` means that the boss still stands. Empty
        // entries are passed over too.
        if (!boss || boss->EndTime == DateTime()) continue;
        // The war id and serial number give the index of the boss row, and that row's stage leads
        // to the monster. A boss that lacks either row is left out, so the cell function in
        // `SetData` can dereference all three members of a `Fall`.
        const Row<GuildWarBossSetting> xml =
            Tables().GuildWarBosses.Find(Tables().GuildWarBossGroup.GetBossIndex(boss->WarId, boss->SerialNo));
        const Row<MonsterSetting> monster = xml ? BossView::MonsterOf(xml->StageId) : nullptr;
        if (monster) falls.Add({boss, xml, monster});
    }
    // Bosses that ended at 9:00, 11:00 and 10:00 are listed as 11:00, 10:00, 9:00; equal times
    // keep the war's order.
    std::ranges::stable_sort(falls, std::greater {}, [](const Fall& fall) { return fall.Data->EndTime; });
    return falls;
}

}  // namespace game
