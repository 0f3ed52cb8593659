#include "ui/battle/loading/BattleLoadScreen.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "core/loading/LoadingComment.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "libs/utilities/RandomOne.h"
#include "protocol/records/Battles.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/figures/Sorting.h"

namespace game {

COMPONENT_FIELDS(BattleLoadScreen, _routineAmount, _sdSortingOrder, _loadingBar, _comment, _sdTrans)

Handle<BattleLoadScreen> BattleLoadScreen::Create(const Handle<SceneObject>& parent, std::shared_ptr<BattleLoadInfo> info,
                                                  Ref<CreateBattleData> createBattle) {
    auto screen = Duplicate<BattleLoadScreen>(BuiltIn::Load<Template>("GUI/Loading/BattleLoadScreen"), parent);
    if (!screen) return {};
    screen->LoadInfo = std::move(info);
    screen->_createBattle = std::move(createBattle);
    screen->Show();
    return screen;
}

Routine BattleLoadScreen::OnStart() {
    const RoutineHandle opening = Start(Open());
    co_await opening;
    if (opening.Outcome() == RoutineOutcome::Failed) Close();
}

Routine BattleLoadScreen::Open() {
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, [] { return true; });
    _comment->text = RandomLoadingComment();

    const uint32_t heroId = ChooseHero();
    co_await Start(ShowHero(heroId));  // by its handle: the battle also begins when this fails
    auto speakAndLoad = [this, heroId] { _heroVoicePlayAni->PlayerGoBattleVoice(heroId, {this, &BattleLoadScreen::Loading}); };
    GData::PermanentControl->OutSoliderMask({this, speakAndLoad});
}

uint32_t BattleLoadScreen::ChooseHero() const {
    Array<uint32_t> heroes;
    if (_createBattle) {
        for (const Ref<HeroWave>& wave : _createBattle->HeroWaves) {
            for (const Ref<CreateBattleHero>& hero : wave->Heros) {
                if (hero && hero->Hero) heroes.Add(hero->Hero->HeroId);
            }
        }
    }
    return RandomOne(heroes);
}

Routine BattleLoadScreen::ShowHero(uint32_t heroId) {
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    if (!book) co_return;
    _sdTrans->DestroyChildrenObjects();
    auto load = co_await AssetLoader::LoadAsync<Template>(GameDefine::HeroSDPath(Format("{0}", book->SDPicId)));
    _skeleton = load.Hold();
    auto model = Duplicate<RigView>(load.GetAsset(), _sdTrans);
    if (!model) co_return;
    model->Object().SetScale(Vector3::One);
    model->Object().SetLayerBelow(Object().Layer());
    model->Play("wk", true);
    SkeletonMaterialReplacement::EnableOn(*model);
    Sorting {.Order = _sdSortingOrder}.ApplyTo(*model);
}

void BattleLoadScreen::Loading() {
    if (!LoadInfo) return LoadEnd();
    LoadInfo->InitializeLoadManager(_routineAmount);
    LoadInfo->StartLoad(this, {this, &BattleLoadScreen::LoadEnd}, {this, &BattleLoadScreen::UpdateProgress});
}

void BattleLoadScreen::UpdateProgress(float percent) {
    _loadingBar->fill = percent;
}

void BattleLoadScreen::LoadEnd() {
    UpdateProgress(1);
    if (LoadInfo) LoadInfo->ResourceLink();
    Finished = true;
}

void BattleLoadScreen::Close() {
    Object().Destroy();
}

void BattleLoadScreen::OnDestroyed() {
    if (_heroVoicePlayAni) _heroVoicePlayAni->UnloadAssetBundle();
    _skeleton = {};
}

}  // namespace game
