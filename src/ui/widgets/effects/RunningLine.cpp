#include "ui/widgets/effects/RunningLine.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(RunningLine, _tagAni, _text)

void RunningLine::OnCreated() {
    _tagAni->Finished.Add({this, &RunningLine::AniSet});
}

void RunningLine::UpdateTag(Array<Text> texts) {
    _showTexts = std::move(texts);
    _showIndex = 0;
    Show(!_showTexts.IsEmpty());
    if (_showTexts.IsEmpty()) return;
    _text->text = _showTexts.First();
    if (_showTexts.Count() > 1) return _tagAni->Restart();
    _tagAni->Stop();
    _tagAni->SetValue(1);
}

void RunningLine::AniSet(Tween&) {
    if (_showTexts.IsEmpty()) return;
    _showIndex = (_showIndex + 1) % _showTexts.Count();
    _text->text = _showTexts[_showIndex];
    _tagAni->Restart();
}

}  // namespace game
