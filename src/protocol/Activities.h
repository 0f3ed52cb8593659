/*
 * Declares the messages that keep the client's list of events and its record of played dialogs up
 * to date. A load message brings a full list, an update message brings changed entries and the ids
 * of removed ones, and one request with its reply adds a dialog record.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Activities.h"

namespace protocol {

struct M2C_LoadActivityAdd : ProtocolBase {
    Array<Ref<ActivityAddData>> Datas;
    MESSAGE(M2C_LoadActivityAdd)
};

struct M2C_UpdateActivityAdd : ProtocolBase {
    Array<Ref<ActivityAddData>> UpdateDatas;
    // Removed entries are named by id alone, since nothing else of them is needed, while changed
    // ones are sent as full records.
    Array<Guid> RemoveDatas;
    MESSAGE(M2C_UpdateActivityAdd)
};

/// Records that the opening dialog of an event was played.
struct C2M_ActivityDialogRecordAdd : M2CBack<struct M2C_ActivityDialogRecordAdd> {
    // The enum is nested in the record type, so the request uses the same values that are stored
    // with the record.
    ActivityDialogRecordData::ActivityDialogType DialogType {};
    uint32_t SettingId = 0;
    MESSAGE(C2M_ActivityDialogRecordAdd, M2CBack)
};

struct M2C_ActivityDialogRecordAdd : ProtocolBase {
    // `NotOpen` (5) and `TimeEnd` (6) separate an event that has not begun from one that is over.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd };

    ResultType Result {};
    // Only the records that changed, to be merged into the list from
    // `M2C_LoadActivityDialogRecord`; a failed request can leave this at `Empty`.
    Array<Ref<ActivityDialogRecordData>> UpdateDatas = Empty;
    MESSAGE(M2C_ActivityDialogRecordAdd)
};
ENUM(M2C_ActivityDialogRecordAdd::ResultType)

struct M2C_LoadActivityDialogRecord : ProtocolBase {
    Array<Ref<ActivityDialogRecordData>> Datas;
    MESSAGE(M2C_LoadActivityDialogRecord)
};

}  // namespace protocol
