/*
 * Lists the members of the event's collection, boss and chapter records for the field macros.
 */
#include "protocol/records/Arrives.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ArriveBookData, AccountId, SettingId)
FIELDS(ArriveBossData, AccountId, SettingId, Cycle, BossHP, Pass)
FIELDS(ArriveStroyData, AccountId, SettingId, SerialNo)

}  // namespace protocol
