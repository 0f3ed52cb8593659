#include "core/Tables.h"

#include "settings/EnvironmentVariableSetting.h"

namespace game {

TimeSpan ResetTime() {
    Row<EnvironmentVariableSetting> row = Tables().EnvironmentVariable.Find(EnvironmentVariableDefine::TimeReset);
    return row ? TimeSpan::Parse(row->Value) : TimeSpan();
}

}  // namespace game
