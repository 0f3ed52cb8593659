#include "core/loading/ShowHeroPicObj.h"

#include "core/Tables.h"
#include "core/extensions/HeroIcons.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(ShowHeroPicObj, _atlas, _heroPic, _rarePic, _nameText, _introText, _leftBtn, _rightBtn, _boxRow, _boxFrame, _boxMark,
                 _slideIn)

void ShowHeroPicObj::OnCreated() {
    _rightBtn->Click.Add({this, &ShowHeroPicObj::NextHero});
    _leftBtn->Click.Add({this, &ShowHeroPicObj::PreviousHero});
    _aniTpX = std::abs(_slideIn->from.X);
    ReadEntries();
    for (uint32_t i = 0; i < _showValue.Count(); ++i) {
        Handle<SceneObject> box = Duplicate(_boxFrame, _boxRow);
        box->Show();
        _marks.Add(Duplicate(_boxMark, box));
    }
    if (_showValue.IsEmpty()) {
        Hide();
    } else {
        ShowHero();
    }
}

// "picture#name#rarity#words"
void ShowHeroPicObj::ReadEntries() {
    constexpr uint32_t kFirst = 3021, kLast = 3030;
    for (uint32_t id = kFirst; id <= kLast; ++id) {
        Array<Text> parts = GetString(Tables(), id, "").Split("#");
        if (parts.Count() != 4) continue;
        RareType rare = parts[2] == "SSR" ? RareType::SSR : parts[2] == "SR" ? RareType::SR : RareType::R;
        _showValue.Add({parts[0], parts[1], rare, parts[3]});
    }
}

void ShowHeroPicObj::Turn(int32_t by) {
    const auto count = static_cast<int32_t>(_showValue.Count());
    if (count == 0) return;
    _index = (_index + by + count) % count;
    _slideIn->from.X = by > 0 ? -_aniTpX : _aniTpX;
    ShowHero();
}

void ShowHeroPicObj::ShowHero() {
    const Entry& entry = _showValue[static_cast<size_t>(_index)];
    for (int32_t i = 0; i < static_cast<int32_t>(_marks.Count()); ++i) _marks[static_cast<size_t>(i)]->Show(i == _index);
    _heroPic->sprite = _atlas ? _atlas->Find(entry.Picture) : nullptr;
    _heroPic->Show(static_cast<bool>(_heroPic->sprite));
    if (_heroPic->sprite) _heroPic->UseNativeSize();
    HeroIcons::SetRarePic(entry.Rare, _rarePic, _atlas, "01", "通用_角色_稀有度_{0}_{1}");
    _nameText->text = entry.Name;
    _introText->text = entry.Introduction;
    _slideIn->Restart();
}

}  // namespace game
