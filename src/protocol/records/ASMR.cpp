/*
 * Lists the members of the voice drama records for the field macros.
 */
#include "protocol/records/ASMR.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ASMRItemData, AccountId, SettingId, UnlockSet, CreateTime)
FIELDS(ASMRItemConversionData, OriItemId, OriItemAmount, ConversionItemId, ConversionItemAmount)

}  // namespace protocol
