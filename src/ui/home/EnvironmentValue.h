#pragma once

#include "core/Tables.h"
#include "libs/utilities/Json.h"
#include "settings/EnvironmentVariableSetting.h"

namespace game {

/// Empty for a variable that the table lacks.
inline Text EnvironmentValue(EnvironmentVariableDefine define) {
    Row<EnvironmentVariableSetting> row = Tables().EnvironmentVariable.Find(define);
    return row ? row->Value : Text();
}

}  // namespace game
