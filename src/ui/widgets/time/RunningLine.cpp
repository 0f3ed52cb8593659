#include "ui/widgets/time/RunningLine.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"

namespace game {

RECORD_FIELDS("RunningLine.ShowText", RunningLine::ShowText, _text, _tween)
COMPONENT_FIELDS(RunningLine, _nextShowPos, _waitNext, _show1, _show2)

void RunningLine::ShowText::PlayTween(Vector2 targetPos) {
    _tween->StartHere();
    _tween->to = {targetPos.X, targetPos.Y, 0};
    _tween->Restart();
}

void RunningLine::ShowText::SetPos(Vector2 pos) {
    _tween->Stop();
    _text->Object().SetPosition({pos.X, pos.Y, 0});
}

void RunningLine::ShowText::SetText(const Text& showText) {
    _text->text = showText;
}

void RunningLine::SetData(Array<Text> shows) {
    Show(!shows.IsEmpty());
    if (shows == _shows) return;
    _shows = std::move(shows);
    if (!_shows.IsEmpty()) InitShows();
}

void RunningLine::InitShows() {
    _showIndex = 0;
    _isFirstShown = true;
    _show1.SetPos({});
    _show1.SetText(_shows.First());
    _show2.SetPos(_nextShowPos);
    _show2.SetText("");
    _updateSecTime = Clock::RealNow() + _waitNext;
}

void RunningLine::OnFrame() {
    if (_shows.Count() < 2 || !Clock::HasPassed(_updateSecTime, Clock::RealNow())) return;
    _updateSecTime = Clock::RealNow() + _waitNext;
    ShowText& thisShow = _isFirstShown ? _show1 : _show2;
    ShowText& nextShow = _isFirstShown ? _show2 : _show1;
    _isFirstShown = !_isFirstShown;
    _showIndex = (_showIndex + 1) % _shows.Count();
    thisShow.PlayTween(_nextShowPos * -1.0f);
    nextShow.SetPos(_nextShowPos);
    nextShow.SetText(_shows[_showIndex]);
    nextShow.PlayTween({});
}

}  // namespace game
