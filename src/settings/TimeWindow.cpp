#include "settings/TimeWindow.h"

namespace game {

void ReadTimes(std::string_view timeZone, std::initializer_list<TimeField> fields) {
    for (const TimeField& field : fields) {
        if (field.Info.IsEmpty()) continue;
        field.Time = {};
        DateTime::TryParseExact(field.Info + " " + timeZone, "yyyy/M/d H:m:s zz", field.Time);
    }
}

}  // namespace game
