#include "rules/battle/BuffForIcon.h"

namespace game {

Buff_ForIcon::Buff_ForIcon(const Ref<Buff>& buff) : BuffXml(buff->BuffXml()), Round(buff->Round()), Times(buff->Times()) {
    CalAdd(buff);
}

void Buff_ForIcon::CalAdd(const Ref<Buff>& buff) {
    BuffBase = buff;
    Parameter1 += buff->Parameter1();
    Parameter2 += buff->Parameter2();
    Parameter3 += buff->Parameter3();
    Parameter4 += buff->Parameter4();
    Parameter5 += buff->Parameter5();
    Round = std::min(Round, buff->Round());
    HaveRound = buff->HaveRound();
    Times = std::min(Times, buff->Times());
    HaveTimes = buff->HaveTimes();
}

Array<Buff_ForIcon> Buff_ForIcon::CalStackShow(const Array<Ref<Buff>>& showIconBuffs) {
    Array<Buff_ForIcon> shared = Empty, single = Empty;
    for (const Ref<Buff>& buff : showIconBuffs) {
        if (!buff || !buff->Show()) continue;
        if (!buff->Xml().StackShow) {
            single.Emplace(buff);
            continue;
        }
        auto same = std::ranges::find_if(shared, [&](const Buff_ForIcon& icon) { return icon.BuffXml->Id == buff->Id(); });
        if (same == shared.end()) {
            shared.Emplace(buff);
        } else {
            same->CalAdd(buff);
        }
    }
    shared.AddRange(single);
    return shared;
}

}  // namespace game
