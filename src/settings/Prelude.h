#pragma once

#include "libs/settings/SettingEntry.h"

namespace protocol {}

/// Tables, rules and everything above them.
namespace game {

using namespace NX;
using namespace NX::Settings;
using namespace protocol;

}  // namespace game
