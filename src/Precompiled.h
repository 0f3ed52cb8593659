#pragma once

// What nearly every file includes. Anything heavier belongs into the one source file that needs it.
#include "libs/utilities/Action.h"
#include "libs/utilities/Values.h"

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>
#include <unordered_map>
#include <vector>
