/*
 * Plays the staged moments of a battle unit: walking in and out, hopping, winning, dying and
 * coming back, together with the effects attached to it. The movements are coroutines that set the
 * position anew at each step of a ramp; RunTo and WinShow share the _playing flag, so neither
 * starts while the other holds it. Effects are copied from templates whose root name picks the
 * place on the body. Lasting buff effects are held by path in _keepBuffEffects, which
 * CheckKeepBuffEffect brings in line with the unit's buffs and which death empties.
 */
#include "core/GameDefine.h"
#include "engine/template/Template.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/effects/Ramp.h"

namespace game {

Routine UnitControl::IntoWave(float moveTime) {
    return RunTo(InitialPosition, moveTime);
}

Routine UnitControl::OutWave(float distance, float moveTime) {
    return RunTo(Object().Position() + Vector3(distance, 0), moveTime);
}

Routine UnitControl::RunTo(Vector3 stop, float moveTime) {
    // A run that is asked for while another show is under way ends here and leaves the flag to its
    // holder.
    if (std::exchange(_playing, true)) co_return;
    if (IsAlive()) SetRun();
    const Vector3 start = Object().Position();
    co_await Ramp(moveTime, [&](float share) { Object().SetPosition(Mix(start, stop, share)); });
    // Asked again because the unit can die during the ramp, and a dead one must not go back to the
    // waiting pose.
    if (IsAlive()) SetWait();
    _playing = false;
}

Routine UnitControl::Hop(Vector3 stop, float seconds, float height) {
    SetRun();
    const Vector3 start = Object().Position();
    co_await Ramp(seconds, [&](float share) {
        // At share 0.25, rise is 0.5 and arc is 0.25 * 2 = 0.5, so the unit is at half the height;
        // at share 0.5 both are 1, the top.
        const float rise = 1 - std::abs(2 * share - 1), arc = rise * rise * (3 - 2 * rise);  // flat at both ends and at the top
        Object().SetPosition(Mix(start, stop, share) + Vector3(0, height * arc));
    });
    Object().SetPosition(stop);
    SetWait();
}

void UnitControl::StandAtHome() {
    Object().SetPosition(InitialPosition);
    SetInitialFlipX(!IsLeft());
    IsSkillMove = false;
}

Routine UnitControl::WinShow(Vector3 position) {
    if (std::exchange(_playing, true)) co_return;
    ShowModel(true);
    SetRun();
    const Vector3 start = Object().WorldPosition();
    co_await Ramp(0.5f, [&](float share) { Object().SetWorldPosition(Mix(start, position, share)); });
    co_await Seconds {1.0 / 6};
    // This also clears _playing, which stays set through the walk and the pause.
    JumpWinShow(position);
}

void UnitControl::JumpWinShow(Vector3 position) {
    ShowModel(true);
    Object().SetWorldPosition(position);
    SetAnimation(SetAnimationInfo::Whole(TimelineEnum::ActionType::vic, false));
    _playing = false;
}

// Shows the figure, or the tomb in its place.
void UnitControl::ShowModel(bool shown) {
    if (_skeletonSD) _skeletonSD->Show(shown);
    _deadTip->Show(!shown);
}

Routine UnitControl::DeadAnimation() {
    ClearKeepBuffEffect();
    if (IsLeft()) {
        PlayEffects(_loadInfo->DeadEffects);
        co_return ShowModel(false);
    }
    SetHurt();
    // Without its handle nothing else can animate it.
    const Handle<RigView> model = std::exchange(_skeletonSD, {});
    if (!model) co_return;
    // Alpha falls from 1 to 0.1, and then the figure is destroyed.
    co_await Ramp(0.5f, [&](float share) { model->color.A = 1 - 0.9f * share; });
    model->Object().Destroy();
    // If the unit was given a new figure during the fade, the shadow belongs to that one and
    // stays.
    if (!_skeletonSD) ShadowPosition->Hide();
}

void UnitControl::FightAgain() {
    // DeadAnimation gives up the figure of a unit on the right, so it has to be set up again from
    // _unit. One on the left was only hidden, and ShowModel brings it back.
    if (!_skeletonSD) SetData(_unit);
    PlayEffects(_loadInfo->RebornEffects);
    ShowModel(true);
    SetWait();
}

Handle<SceneObject> UnitControl::CreateBuff(const Asset<Template>& pattern, bool isKeep) {
    const Text& place = pattern->Root()->Name();  // top, middle or bottom
    // A root with another name makes no effect, and the caller gets an empty handle.
    if (place != "t" && place != "m" && place != "b") return {};
    const Handle<SceneObject> effect = Duplicate(pattern->Root(), isKeep ? _keepBuffectParent : _buffEffectParent);
    effect->SetLayerBelow(Object().Layer());
    effect->SetScale(Vector3::One);
    effect->SetWorldPosition(place == "t" ? TopWorldPosition() : place == "m" ? CenterWorldPosition() : WorldPosition());
    effect->SetAngles({0, InitialFlipX ? 180.0f : 0.0f, 0});
    return effect;
}

void UnitControl::PlayEffects(const Array<Asset<Template>>& patterns) {
    for (const Asset<Template>& pattern : patterns) CreateBuff(pattern, /*isKeep=*/false);
}

// The array is taken by value because the coroutine outlives the call that started it.
Routine UnitControl::PlayEffectsAfter(float delay, Array<Asset<Template>> patterns) {
    co_await Seconds {delay};
    PlayEffects(patterns);
}

namespace {

void DestroyAll(Array<Handle<SceneObject>>& objects) {
    // The exchange empties the caller's array, so it keeps no handles to destroyed objects.
    for (const Handle<SceneObject>& object : std::exchange(objects, {})) {
        if (object) object->Destroy();
    }
}

}  // namespace

void UnitControl::CheckKeepBuffEffect() {
    if (!IsAlive() || !_skeletonSD) return ClearKeepBuffEffect();
    Array<Text> paths;
    for (const Ref<Buff>& buff : _unit->Buffs()) {
        if (buff->Valid() && !buff->Xml().BuffShow.IsEmpty()) paths.Add(GameDefine::BuffPath(buff->Xml().BuffShow));
    }
    // The objects have to go before their entries are erased, since the entries hold the handles.
    for (auto& [path, effects] : _keepBuffEffects) {
        if (!paths.Contains(path)) DestroyAll(effects);
    }
    std::erase_if(_keepBuffEffects, [&](const auto& entry) { return !paths.Contains(entry.first); });
    for (const Text& path : paths) {
        // The entry is made before the load ends, so two buffs with one path, or a second check in
        // the meantime, ask for it once.
        if (_keepBuffEffects.try_emplace(path).second)
            LoadBuffAction(path, BuffLoader::LoadEnd {this, &UnitControl::LoadKeepBuffEffectEnd});
    }
}

void UnitControl::ClearKeepBuffEffect() {
    for (auto& [path, effects] : _keepBuffEffects) DestroyAll(effects);
    _keepBuffEffects.clear();
}

void UnitControl::LoadKeepBuffEffectEnd(std::shared_ptr<const BuffLoader::BuffObject> buffObject) {
    // A load can end after its buff is gone. Its path then has no entry, and the result is
    // dropped.
    auto kept = buffObject ? _keepBuffEffects.find(buffObject->Path) : _keepBuffEffects.end();
    if (kept == _keepBuffEffects.end()) return;
    // A path that was removed and added again during a load can be answered twice; the later
    // answer replaces the effects instead of doubling them.
    DestroyAll(kept->second);
    for (const Asset<Template>& pattern : buffObject->Templates) {
        if (Handle<SceneObject> effect = CreateBuff(pattern, /*isKeep=*/true)) kept->second.Add(effect);
    }
}

}  // namespace game
