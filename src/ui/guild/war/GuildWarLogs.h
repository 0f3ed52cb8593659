#pragma once

#include "core/Window.h"
#include "protocol/records/GuildWars.h"
#include "rules/guilds/GuildWarRows.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/time/Pulse.h"

// Who has hit a boss of the guild war, and which bosses have fallen. Both logs show the record that they are given.

namespace game {

struct MonsterSetting;

/// What a member has dealt to a boss, and how long ago.
class GuildBossDamageMessageObj final : public ListCell {
    COMPONENT(GuildBossDamageMessageObj)

public:
    void SetData(const GuildWarBossDmgClient& data);
    /// The damage of each member who has hit the boss, the latest hit first.
    static Array<Ref<GuildWarBossDmgClient>> HitsOn(const GuildWarBossClient& boss);

protected:
    void OnFrame() override;

private:
    Handle<Label> _name, _damage, _time;
    DateTime _dmgTime;
    Pulse _pulse {1};
};

class GuildBossDamageLogWnd final : public Window {
    COMPONENT(GuildBossDamageLogWnd)

public:
    static const WindowSetup Setup;
    static Handle<Window> Create(const Handle<GuildBossDamageLogWnd>& pattern, Row<GuildWarSetting> warXml,
                                 Ref<GuildWarBossClient> bossData, Row<GuildWarBossSetting> bossXml, Row<MonsterSetting> monsterXml);
    void SetData(Row<GuildWarSetting> warXml, const Ref<GuildWarBossClient>& bossData, Row<GuildWarBossSetting> bossXml,
                 Row<MonsterSetting> monsterXml);

private:
    Asset<SpriteAtlas> _bossPicAtlas;
    Handle<Image> _bossPic;
    Handle<Label> _eventName, _bossName, _bossNumber;
    Handle<SceneObject> _noDataTip;
    Handle<ScrollList> _scroller;
    Handle<GuildBossDamageMessageObj> _cellTemplate;
    ListView<Ref<GuildWarBossDmgClient>, GuildBossDamageMessageObj> _list;
};

/// A boss that has fallen, and how long ago.
class GuildBossDeadLogObj final : public ListCell {
    COMPONENT(GuildBossDeadLogObj)

public:
    void SetData(const GuildWarBossClient& bossData, const GuildWarBossSetting& bossXml, const MonsterSetting& monsterXml);

protected:
    void OnFrame() override;

private:
    Handle<Label> _number, _name, _time;
    DateTime _endTime;
    Pulse _pulse {1};
};

class GuildBossDeadLogWnd final : public Window {
    COMPONENT(GuildBossDeadLogWnd)

public:
    static const WindowSetup Setup;
    static Handle<Window> Create(const Handle<GuildBossDeadLogWnd>& pattern, Ref<GuildWarClient> warData, Row<GuildWarSetting> warXml);
    void SetData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml);

private:
    struct Fall {
        Ref<GuildWarBossClient> Data;
        Row<GuildWarBossSetting> Xml;
        Row<MonsterSetting> Monster;
    };

    Handle<Label> _eventName;
    Handle<SceneObject> _noDataTip;
    Handle<ScrollList> _scroller;
    Handle<GuildBossDeadLogObj> _cellTemplate;
    ListView<Fall, GuildBossDeadLogObj> _list;

    /// The bosses that have fallen, the latest first, without those that the tables lack.
    static Array<Fall> FallsIn(const GuildWarClient& war);
};

}  // namespace game
