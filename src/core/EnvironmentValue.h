#pragma once

#include "core/GameDefine.h"
#include "core/Tables.h"
#include "settings/EnvironmentVariableSetting.h"

namespace game {

/// Empty for a variable that the table lacks.
inline Text EnvironmentValue(EnvironmentVariableDefine define) {
    Row<EnvironmentVariableSetting> row = Tables().EnvironmentVariable.Find(define);
    return row ? row->Value : Text();
}

/// The picture behind windows that have none of their own.
inline Text MainBaseBgPath() {
    return GameDefine::LoadDataPath(EnvironmentValue(EnvironmentVariableDefine::MainBaseBg) + ".png");
}

}  // namespace game
