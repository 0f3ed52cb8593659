#include "protocol/records/Stamina.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(FatigueData, UniqueId, APFullTime, ExtraAP, BPFullTime, ExtraBP)

}  // namespace protocol
