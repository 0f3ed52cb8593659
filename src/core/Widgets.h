#pragma once

// What the source file of nearly every window and cell needs. Headers do without: core/Prelude.h declares the widgets.

#include "core/Tables.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Format.h"
#include "settings/Captions.h"
