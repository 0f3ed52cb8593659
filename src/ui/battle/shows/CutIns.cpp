#include "ui/battle/shows/CutIns.h"

#include "core/GameDefine.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/extensions/SplitInitial.h"
#include "engine/tween/Tween.h"
#include "ui/battle/shows/TweenWaits.h"
#include "ui/battle/units/UnitControl.h"

namespace game {

COMPONENT_FIELDS(SkillCutIn, _heroIconAtlas, _heroIconObj, _heroIcon, _skillName)
COMPONENT_FIELDS(AceSkillCutIn, Obj, _heroBody, _heroFace, _heroNameText, _skillNameText)

namespace {

constexpr uint32_t kNameWithInitial = 169;

/// Hides the image when there is no such sprite.
void ShowPicture(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& name, Vector3 position) {
    image->sprite = atlas ? atlas->Find(name) : nullptr;
    image->Show(static_cast<bool>(image->sprite));
    image->UseNativeSize();
    image->Object().SetAnchorPosition(position);
}

Text WithInitial(const Text& name) {
    const auto [initial, rest] = SplitInitial(name.View());
    return FormatString(kNameWithInitial, initial, rest);
}

}  // namespace

Routine SkillCutIn::OnStart() {
    if (Skill) {
        _heroIconObj->Show(static_cast<bool>(Unit));
        if (Unit) ShowPicture(_heroIcon, _heroIconAtlas, Format("{0}", Unit->PicId()), Vector3::Zero);
        _skillName->text = Skill->Xml().Name;
        co_await WhileTweensRun(FiniteTweens(Object()));
    }
    Object().Destroy();
}

void AceSkillCutIn::Initialize(std::shared_ptr<BattleLoadInfo> loadInfo) {
    _loadInfo = std::move(loadInfo);
    _tweeners = FiniteTweens(Object());
    Obj->Hide();
}

Routine AceSkillCutIn::Play(Handle<UnitControl> unit) {
    Obj->Hide();
    if (!unit) co_return;
    const std::shared_ptr<BattleLoadUnit> loaded = _loadInfo->GetUnit(unit->UniqueId());
    if (!loaded) co_return LogManager::LogFormat("Not find battleLoadUnit, PicId = {0}", unit->PicId());
    if (!loaded->HeroPicAtlas) LogManager::LogFormat("Not find atlas, PicId = {0}", unit->PicId());
    ShowPicture(_heroBody, loaded->HeroPicAtlas, GameDefine::HeroPicBody, unit->BodyPosition());
    ShowPicture(_heroFace, loaded->HeroPicAtlas, GameDefine::HeroPicDefaultFace, unit->FacePosition());
    _heroNameText->text = unit->UnitName();
    _skillNameText->text = WithInitial(unit->AceSkillName());
    Obj->Show();
    co_await WhileTweensRun(_tweeners);
    Obj->Hide();
}

}  // namespace game
