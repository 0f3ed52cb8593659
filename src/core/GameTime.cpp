#include "core/GameTime.h"

#include "core/Tables.h"
#include "settings/Settings.h"

namespace game {

static Text InGameTime(DateTime utc, std::string_view format) {
    return utc == DateTime() ? Text("") : Settings::UtcToGame(utc).ToText(format);
}

Text GameDayText(DateTime utc) {
    return InGameTime(utc, "yyyy/MM/dd");
}

Text GameTimeText(DateTime utc) {
    return InGameTime(utc, "yyyy/MM/dd HH:mm");
}

Text ExactGameTimeText(DateTime utc) {
    return InGameTime(utc, "yyyy/MM/dd HH:mm:ss");
}

Text ResetTimeText() {
    return ResetTime().ToText("h\\:mm");
}

}  // namespace game
