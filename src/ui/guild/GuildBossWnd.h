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
    /// The way back from a battle: asks for the guild, and opens its war map or else the home window.
    static void OpenAfterBattle();
};

}  // namespace game
