#include "settings/TimeWindow.h"

namespace game {

void ReadTimes(std::string_view timeZone, std::initializer_list<TimeField> fields) {
    for (const TimeField& field : fields) {
        if (!field.Info.IsEmpty()) field.Time = Settings::ParseDateTimeToUtc(field.Info + " " + timeZone, "yyyy/M/d H:m:s zz");
    }
}

}  // namespace game
