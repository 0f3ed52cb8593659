#pragma once

// Everything that messages, table rows and rules are made of.
#include "libs/utilities/Array.h"
#include "libs/utilities/DateTime.h"
#include "libs/utilities/Decimal.h"
#include "libs/utilities/Describe.h"
#include "libs/utilities/Guid.h"
#include "libs/utilities/Ref.h"
#include "libs/utilities/Row.h"
#include "libs/utilities/Text.h"
