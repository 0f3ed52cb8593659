#pragma once

#include "core/alerts/ResultTexts.h"

namespace protocol {
struct M2C_DamageBattleEditTeam;
struct M2C_EditTeam;
struct M2C_EditTeamName;
struct M2C_ExpeditionEditTeam;
struct M2C_GuildWarEditTeam;
struct M2C_PVPEditTeam;
struct M2C_RaidEditTeam;
struct M2C_TempleEditTeam;
struct M2C_TowerEditTeam;
}  // namespace protocol

namespace game {

/// The name of a message without its namespace: "M2C_EditTeam".
Text LoggedName(const TypeInfo& message);

// Each tells the player how a save went, and is true when it was accepted.

bool ReportSave(const Ref<M2C_EditTeam>& reply);
bool ReportSave(const Ref<M2C_TowerEditTeam>& reply);
bool ReportSave(const Ref<M2C_ExpeditionEditTeam>& reply);
bool ReportSave(const Ref<M2C_TempleEditTeam>& reply);
bool ReportSave(const Ref<M2C_PVPEditTeam>& reply);
bool ReportSave(const Ref<M2C_GuildWarEditTeam>& reply);
bool ReportSave(const Ref<M2C_RaidEditTeam>& reply);
bool ReportSave(const Ref<M2C_DamageBattleEditTeam>& reply);

/// After a refusal, tells the player why a team can't have the name. True when it was accepted.
bool ReportName(const Ref<M2C_EditTeamName>& reply);
/// True when a team can have the name. Else tells the player why not.
bool CheckName(const Text& name);

// For a copy of another player's team. Towers and expeditions have no text for repeated gear then.

bool ReportCopy(const Ref<M2C_TowerEditTeam>& reply);
bool ReportCopy(const Ref<M2C_ExpeditionEditTeam>& reply);
bool ReportCopy(const Ref<M2C_DamageBattleEditTeam>& reply);

}  // namespace game
