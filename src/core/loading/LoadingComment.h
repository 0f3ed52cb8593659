#pragma once

#include "core/Tables.h"
#include "libs/utilities/RandomOne.h"
#include "settings/GameSettingContext.h"
#include "settings/StringSetting.h"

namespace game {

/// One of the hints that a load screen shows; empty when the table has none.
inline Text RandomLoadingComment() {
    const Row<LoadingCommentSetting> comment = RandomOne(Tables().LoadingComment.All());
    return comment ? comment->text : Text("");
}

}  // namespace game
