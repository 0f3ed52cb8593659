#include "ui/home/bar/HomeBtnAni.h"

#include "core/EnvironmentValue.h"
#include "core/GData.h"
#include "engine/log/Log.h"
#include "libs/utilities/Json.h"
#include "settings/Settings.h"

namespace game {

RECORD_FIELDS("HomeBtnAniData", HomeBtnAni::HomeBtnAniData, Name, StartTimeStr, EndTimeStr)
COMPONENT_FIELDS(HomeBtnAni, _aniObjs)

bool HomeBtnAni::HomeBtnAniData::IsOpen(DateTime utcNow) const {
    auto read = [](const Text& bound) {
        return Settings::ParseDateTimeToUtc(bound + " " + EnvironmentValue(EnvironmentVariableDefine::TimeZone), "yyyy/M/d H:m:s zz");
    };
    return (StartTimeStr.IsEmpty() || utcNow >= read(StartTimeStr)) && (EndTimeStr.IsEmpty() || utcNow < read(EndTimeStr));
}

void HomeBtnAni::SetAniObj() {
    Array<HomeBtnAniData> seasons;
    if (const Text json = EnvironmentValue(EnvironmentVariableDefine::HomeBtnAni); !json.IsEmpty()) {
        Guard(ClassName(), "SetAniObj", [&] { seasons = FromJson<Array<HomeBtnAniData>>(json); });
    }
    const DateTime utcNow = GData::ServerTime();
    if (!seasons.IsEmpty()) Log::Info(Format("{0}={1}", "utcNow", utcNow));
    for (const HomeBtnAniData& season : seasons) {
        if (int index = FindAniObj(season.Name); index >= 0 && season.IsOpen(utcNow)) return SetAniObj(index);
    }
    SetAniObj(0);
}

void HomeBtnAni::SetAniObj(int index) {
    Log::Info(Format("SetAniObj {0}={1}", "index", index));
    for (int place = 0; const Handle<SceneObject>& animation : _aniObjs) {
        if (animation) animation->Show(place == index);
        ++place;
    }
}

int HomeBtnAni::FindAniObj(const Text& name) const {
    auto found =
        std::ranges::find_if(_aniObjs, [&](const Handle<SceneObject>& animation) { return animation && animation->Name() == name; });
    return name.IsEmpty() || found == _aniObjs.end() ? -1 : static_cast<int>(found - _aniObjs.begin());
}

}  // namespace game
