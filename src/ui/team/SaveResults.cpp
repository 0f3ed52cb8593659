#include "ui/team/SaveResults.h"

#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/GuildWars.h"
#include "protocol/PVP.h"
#include "protocol/Raids.h"
#include "protocol/Teams.h"
#include "protocol/Temples.h"
#include "protocol/Towers.h"
#include "state/managers/PVPManager.h"
#include "state/managers/TeamManager.h"

namespace game {

namespace {

constexpr uint32_t kStageTeamSavedText = 6046, kSavedText = 11215;

/// `texts` holds the texts of the refusals. Any other result is logged and, with `showsOthers`, shown by its name.
template <class Reply>
bool Report(const Ref<Reply>& reply, std::initializer_list<typename ResultTexts<Reply>::Entry> texts, uint32_t accepted = kSavedText,
            bool showsOthers = true) {
    if (reply->Result == Reply::ResultType::Success) {
        AlertMessage::Create(GetString(accepted));
        return true;
    }
    auto hasText = [&](const auto& entry) { return std::ranges::count(entry.Texts, int64_t(reply->Result), &ResultText::Code) > 0; };
    if (std::ranges::none_of(texts, hasText)) {
        const Text result = MemberName(TypeOf<typename Reply::ResultType>(), int64_t(reply->Result));
        Log::Error(Format("{0}, Unknow Result = {1}", LoggedName(TypeOf<Reply>()), result));
    }
    ResultTexts<Reply>(showsOthers ? Others::MemberName : Others::Nothing, texts).Show(reply->Result);
    return false;
}

/// The temple and the damage battles have the same refusals.
template <class Reply>
bool ReportTrial(const Ref<Reply>& reply) {
    using Result = typename Reply::ResultType;
    return Report(reply, {Run(Result::Load_Db_Fail, 13301, 2), Run(Result::TeamEditWaveError, 13303, 5), {Result::EquipRepeat, 13309}});
}

}  // namespace

Text LoggedName(const TypeInfo& message) {
    return message.Name.substr(message.Name.rfind('.') + 1);
}

bool ReportSave(const Ref<M2C_EditTeam>& reply) {
    using enum M2C_EditTeam::ResultType;
    return Report(reply, {{Load_Db_Fail, 1008}, {HeroRepeat, 11429}, {EquipRepeat, 11431}, Run(TeamEditPositionError, 11426, 2)},
                  kStageTeamSavedText, /*showsOthers=*/false);
}

bool ReportName(const Ref<M2C_EditTeamName>& reply) {
    using enum M2C_EditTeamName::ResultType;
    static const ResultTexts<M2C_EditTeamName> texts {Others::Log, {Run(String_Is_Null, 6013, 3), {Load_Db_Fail, 1008}}};
    return !texts.ShowError(reply);
}

bool CheckName(const Text& name) {
    return ReportName(New<M2C_EditTeamName>({.Result = TeamManager::CheckTeamName(name)}));
}

bool ReportSave(const Ref<M2C_TowerEditTeam>& reply) {
    using enum M2C_TowerEditTeam::ResultType;
    return Report(reply, {Run(Load_Db_Fail, 11421, 9), {EquipRepeat, 11431}, {TowerNotOpen, 11430}});
}

bool ReportCopy(const Ref<M2C_TowerEditTeam>& reply) {
    using enum M2C_TowerEditTeam::ResultType;
    return Report(reply, {Run(Load_Db_Fail, 11421, 9), {TowerNotOpen, 11430}});
}

bool ReportSave(const Ref<M2C_ExpeditionEditTeam>& reply) {
    return Report(reply, {Run(M2C_ExpeditionEditTeam::ResultType::Load_Db_Fail, 13251, 10)});
}

bool ReportCopy(const Ref<M2C_ExpeditionEditTeam>& reply) {
    return Report(reply, {Run(M2C_ExpeditionEditTeam::ResultType::Load_Db_Fail, 13251, 9)});
}

bool ReportSave(const Ref<M2C_TempleEditTeam>& reply) {
    return ReportTrial(reply);
}

bool ReportSave(const Ref<M2C_DamageBattleEditTeam>& reply) {
    return ReportTrial(reply);
}

bool ReportCopy(const Ref<M2C_DamageBattleEditTeam>& reply) {
    return ReportSave(reply);
}

bool ReportSave(const Ref<M2C_PVPEditTeam>& reply) {
    if (reply->Result != M2C_PVPEditTeam::ResultType::Success) {
        PVPManager::CheckShowError(reply);
        return false;
    }
    AlertMessage::Create(GetString(kSavedText));
    return true;
}

bool ReportSave(const Ref<M2C_GuildWarEditTeam>& reply) {
    using enum M2C_GuildWarEditTeam::ResultType;
    return Report(reply, {Run(Load_Db_Fail, 13291, 2), Run(TeamEditWaveError, 13293, 6)});
}

bool ReportSave(const Ref<M2C_RaidEditTeam>& reply) {
    using enum M2C_RaidEditTeam::ResultType;
    return Report(reply, {Run(Load_Db_Fail, 13301, 6), {TeamIdError, 13308}, {HeroRepeat, 13307}, {EquipRepeat, 13309}});
}

}  // namespace game
