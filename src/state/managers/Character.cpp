#include "state/managers/Character.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/CharacterProcess.h"
#include "rules/heroes/HeroRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "state/StoredJson.h"

namespace game {

static const ManagerService<Character> service;

namespace {

struct ShowObjData {
    Text tag;
    DateTime startTime, endTime;  // in game time
    RECORD(ShowObjData)
};
RECORD_FIELDS("Character.ShowObjData", ShowObjData, tag, startTime, endTime)

/// What the variable `ShowAPBPBuyOffObj` holds as JSON.
struct ShowObjList {
    Array<Ref<ShowObjData>> datas;
    RECORD(ShowObjList)
};
RECORD_FIELDS("Character.ObjShowCheck", ShowObjList, datas)

bool IsOfferMarked(const Text& tag, DateTime utcNow) {
    Row<EnvironmentVariableSetting> variable = Tables().EnvironmentVariable.Find(EnvironmentVariableDefine::ShowAPBPBuyOffObj);
    if (!variable) return false;
    for (const Ref<ShowObjData>& data : FromStoredJson<ShowObjList>(variable->Value).datas) {
        // The first entry with the tag decides, even if a later one with the same tag would fit.
        // The windows are in game time, hence the conversion from UTC.
        if (data && data->tag == tag) return InWindow(Settings::UtcToGame(utcNow), data->startTime, data->endTime, Bounds::Literal);
    }
    return false;
}

}  // namespace

bool Character::ObjShowCheck::ShowAP(DateTime utcNow) {
    return IsOfferMarked("AP", utcNow);
}

bool Character::ObjShowCheck::ShowBP(DateTime utcNow) {
    return IsOfferMarked("BP", utcNow);
}

void Character::Initialize(const Ref<AccountData>& data) {
    _data = data;
    SetReady();
}

void Character::UpdateData(const Ref<AccountData>& data, bool checkTip) {
    // Must run before `_data` is replaced, as it compares the old record with the new one. A
    // change from 0 to 7 marks title 7; a change from 7 to 9 marks nothing.
    if (checkTip && _data && data && _data->GuildDesignationId == 0 && data->GuildDesignationId != 0)
        PlayerPrefsManager::SetGuildDesignationGetNew({data->GuildDesignationId});
    if (data) _data = data;
    // Raised even when `data` is null and the old record stays.
    UpdateAction.Raise();
}

void Character::ForgetPlayer() {
    // Fields go back to their defaults by way of a fresh object. A new field that must outlive the
    // player has to be copied here as well.
    Character fresh;
    fresh.Platform = Platform;
    fresh.ReloadXML = ReloadXML;
    *this = fresh;
}

const AccountData& Character::Record() const {
    // Static, so that the returned reference stays valid after the call.
    static const AccountData nobody {.Level = 1, .BirthdayMonth = 2, .BirthdayDay = 8};
    return _data ? *_data : nobody;
}

uint32_t Character::MainHeroBookId() const {
    const uint32_t chosen = Record().MainHeroBookId;
    return Tables().HeroBook.Find(chosen) ? chosen : GetParameter<uint32_t>(ParameterDefine::GuideHero);
}

float Character::ExpRate() const {
    const int64_t next = CharacterProcess::GetNextLevelExp(Tables(), Level());
    // A threshold below 1 means there is no next level; returning early also avoids a division by
    // zero. With 50 of 200 the rate is 0.25.
    return next < 1 ? 1 : static_cast<float>(Exp()) / static_cast<float>(next);
}

int64_t Character::GetLevelUpRemainsExp() const {
    const int64_t next = CharacterProcess::GetNextLevelExp(Tables(), Level());
    // With 50 of 200, 150 remain; at or past the threshold the answer is 0 and not a negative
    // number.
    return Exp() < next ? next - Exp() : 0;
}

DateTime Character::LoginTime() const {
    return _data ? _data->LoginTime : GData::ServerTime();
}

int32_t Character::CreateRoleDays() const {
    return GetCreateRoleDays(GData::ServerTime(), ResetTime());
}

int32_t Character::GetCreateRoleDays(DateTime utcNow, TimeSpan refreshTimeSpan) const {
    return _data ? CharacterProcess::GetCreateRoleDays(utcNow, refreshTimeSpan, CreateRoleTime()) : 0;
}

}  // namespace game
