#pragma once

#include "core/ReturnTarget.h"

namespace protocol {
struct GuildWarBossClient;
struct GuildWarClient;
}  // namespace protocol

namespace game {

struct GuildWarBossSetting;
struct GuildWarSetting;

/// One boss of the guild war.
class GuildBossWnd {
public:
    static void Create(Ref<GuildWarClient> warData, Row<GuildWarSetting> warXml, Ref<GuildWarBossClient> bossData,
                       Row<GuildWarBossSetting> bossXml, Ref<ReturnTarget> back = {});
    /// For `ReturnTo`. It asks the server, and opens the war's map.
    static void OpenAfterBattle();
};

}  // namespace game
