#pragma once

// The headers of our own that nearly every file above core/ needs.
#include "core/Ask.h"
#include "core/Busy.h"
#include "core/GData.h"
#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/Window.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
