#include "ui/home/banners/MarqueeObj.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "state/managers/MarqueeManager.h"

namespace game {

COMPONENT_FIELDS(MainWnd::MarqueeObj, _speed, _content, _tp)

void MainWnd::MarqueeObj::StartRun(const Handle<Component>& mono) {
    _mono = mono;
    Service<MarqueeManager>().UpdateAction.Add({this, &MarqueeObj::CalUpdate});
    _tp->Finished.Add({this, &MarqueeObj::RunNext});
    CalUpdate();
}

void MainWnd::MarqueeObj::CalUpdate() {
    _waiting.Stop();
    _showDatas = Service<MarqueeManager>().GetShowData();
    Show(!_showDatas.IsEmpty());
    if (!_showDatas.IsEmpty()) return Scroll(0);
    _waiting = _mono->Start(WaitForMessage());
}

Routine MainWnd::MarqueeObj::WaitForMessage() {
    do {
        co_await Seconds {1};
    } while (Service<MarqueeManager>().GetShowData().IsEmpty());
    CalUpdate();
}

void MainWnd::MarqueeObj::Scroll(uint32_t index) {
    _runIndex = index;
    _content->text = _showDatas[index]->Content;
    SceneObject& line = _content->Object();
    line.SetWidth(_content->PreferredWidth());
    const float start = (line.Width() + line.Parent()->Width()) / 2;
    _tp->from = {start, 0, 0};
    _tp->to = {-start, 0, 0};
    _tp->duration = 2 * start / _speed;
    _tp->Restart();
}

void MainWnd::MarqueeObj::RunNext(Tween&) {
    auto id = [](const Ref<MarqueeData>& message) { return message->Id; };
    if (_showDatas.IsEmpty() || !std::ranges::equal(Service<MarqueeManager>().GetShowData(), _showDatas, {}, id, id)) return CalUpdate();
    Scroll((_runIndex + 1) % _showDatas.Count());
}

}  // namespace game
