#pragma once

// What nearly every file includes. Anything heavier belongs into the one source file that needs it.
// The library's own stable sort calls what it has deprecated.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wdeprecated-declarations"
#include <algorithm>
#pragma clang diagnostic pop

#include "libs/utilities/Action.h"
#include "libs/utilities/Values.h"

#include <map>
#include <memory>
#include <mutex>
#include <unordered_map>
#include <vector>
