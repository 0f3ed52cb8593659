#include "ui/events/streak/PerformMora.h"

#include "core/GameDefine.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "core/extensions/WordSprites.h"
#include "engine/animation/StatePlayer.h"
#include "rules/heroes/HeroBookExtention.h"
#include "state/managers/Character.h"
#include "state/managers/WinningStreakManager.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"

namespace game {

COMPONENT_FIELDS(MoraSide, _sdObj, _picBodys, _picFaces, _faces)
COMPONENT_FIELDS(PerformMora, _enemySDId, _cissors_rock_paper_sp, _seleMora, _tarMora, _player, _enemy, _ani, _skeletons, _maskBtn,
                 _cissorsBtn, _rockBtn, _paperBtn, _shareBtns)
COMPONENT_OPERATIONS(PerformMora, AnimationPlayStartVoice, AnimationPlayWinLoseTieVoice, AnimationEnd)
const WindowSetup PerformMora::Setup {.Template = "Assets/Bundles/GUI/MoraEventWnd/PerformMora", .On = Layer::Front};

namespace {

constexpr uint32_t kShareWords = 31032;
constexpr int32_t kPlayerKey = 1, kEnemyKey = 2;

Text OutcomeOf(const M2C_RunWinningStreak& result) {
    if (result.Tie) return "Draw";
    return result.Win ? "Win" : "Lose";
}

}  // namespace

void MoraSide::SetData(uint32_t heroBookId, const Handle<SkeletonAnimationMutiControl>& control, int32_t key) {
    _sdObj->SkeletonLoadEndAction = {this, [control, key](Handle<RigView> model) { control->SetSkeletonAnimationMuti(key, model); }};
    _sdObj->SetData(heroBookId, {});
    const Text pic = HeroBookExtention::GetHeroPic(Tables().HeroBook.Find(heroBookId));
    _atlas.Request(GameDefine::HeroPicPath(pic), {this, [this](const Asset<SpriteAtlas>& atlas) {
        for (const Handle<Image>& body : _picBodys) SetSprite(body, atlas, GameDefine::HeroPicBody, {.NativeSize = true});
        for (size_t i = 0; i < _picFaces.Count(); ++i) SetSprite(_picFaces[i], atlas, _faces[i], {.NativeSize = true});
    }});
}

bool MoraSide::IsLoading() const {
    return _atlas.IsLoading() || !_sdObj->LoadComplete();
}

void PerformMora::Create(Result protocol, Action<> reload, Action<Result> updateCal) {
    Open<PerformMora>(protocol, reload, updateCal);
}

void PerformMora::OnCreated() {
    using enum C2M_RunWinningStreak::SelectType;
    for (const auto& [button, hand] : {std::pair(_cissorsBtn, cissors), {_rockBtn, rock}, {_paperBtn, paper}})
        button->Click.Add({this, [this, hand] { ThrowAgain(hand); }});
    for (const Handle<Button>& button : _shareBtns) button->Click.Add({this, &PerformMora::Share});
    _ani->Enable(false);
}

void PerformMora::SetData(Result protocol, const Action<>& reload, const Action<Result>& updateCal) {
    _protocol = std::move(protocol);
    _reload = reload;
    _updateCal = updateCal;
    _player->SetData(Service<Character>().MainHeroBookId(), _skeletons, kPlayerKey);
    _enemy->SetData(_enemySDId, _skeletons, kEnemyKey);
}

Routine PerformMora::OnStart() {
    while (GData::PermanentControl->IsWndOpening) co_await NextFrame {};  // since the end of the opening hides the overlay
    {
        const LoadingOverlay overlay;
        co_await LoadVoices();
        co_await Until {[this] { return !_player->IsLoading() && !_enemy->IsLoading(); }};
    }
    _maskBtn->Get<Button>()->Click.Add({this, &PerformMora::Tap});
    _ani->Enable();
    Play(_protocol, /*secondRun=*/false);
}

Routine PerformMora::LoadVoices() {
    for (Row<VoiceSetting> line : Tables().Voice.Find(_enemySDId)) {
        int32_t number = 0;
        if (line->Use != VoiceUse::Special || !TryParse(line->UseParameter, number)) continue;
        if (number < static_cast<int32_t>(Voice::Win) || number > static_cast<int32_t>(Voice::SecondTie)) continue;
        const auto voice = co_await AssetLoader::LoadAsync<AudioClip>(GameDefine::VoicePath(line->VoiceFile));
        _voices[static_cast<Voice>(number)] = {voice.GetAsset(), voice.Hold()};
    }
}

Text PerformMora::StateOf(const M2C_RunWinningStreak& result, bool secondRun) {
    return (secondRun ? "PerformMoraAgain" : "PerformMora") + OutcomeOf(result);
}

Text PerformMora::EndStateOf(const M2C_RunWinningStreak& result, bool secondRun) {
    return "PerformMora" + OutcomeOf(result) + (result.Win && !result.Tie && secondRun ? "_End2" : "_End");
}

void PerformMora::Play(Result protocol, bool secondRun) {
    _protocol = std::move(protocol);
    _secondRun = secondRun;
    _animationEnd = _hasShared = false;
    _ani->Play(StateOf(*_protocol, secondRun).View());
    Start(ShowHands());
}

Routine PerformMora::ShowHands() {
    // At first the hands of the previous throw can still be seen.
    co_await Seconds {0.1};
    for (const auto& [image, hand] : {std::pair(_seleMora, _protocol->Select), {_tarMora, _protocol->TarSelect}}) {
        const auto place = static_cast<size_t>(hand);
        image->sprite = place < _cissors_rock_paper_sp.Count() ? _cissors_rock_paper_sp[place] : Asset<Sprite>();
    }
}

void PerformMora::AnimationPlayStartVoice() {
    PlayVoice(Voice::Start);
}

void PerformMora::AnimationPlayWinLoseTieVoice() {
    if (_protocol->Tie) return PlayVoice(_secondRun ? Voice::SecondTie : Voice::Tie);
    PlayVoice(_protocol->Win ? Voice::Win : Voice::Lose);
}

void PerformMora::PlayVoice(Voice voice) {
    if (const auto& clip = _voices[voice].first) _audioPlayer = Service<AudioManager>().PlayVoice(clip);
}

void PerformMora::Tap() {
    if (!_animationEnd) {
        _animationEnd = true;
        return _ani->Play(EndStateOf(*_protocol, _secondRun).View());
    }
    if (_hasShared) return CloseWnd();
    Share();
}

void PerformMora::Share() {
    _hasShared = true;
    ShareToXWnd::Create(GetString(kShareWords), "猜拳分享", {});
}

void PerformMora::ThrowAgain(C2M_RunWinningStreak::SelectType select) {
    Ask(this, New<C2M_RunWinningStreak>({.WinningStreakId = _protocol->PlayerData->WinningStreakId, .Select = select}),
        &PerformMora::RunRecv, _busy);
}

void PerformMora::RunRecv(Result reply) {
    const Action<> reload {this, [this] {
        const Action<> next = _reload;
        Close();
        next();
    }};
    if (!WinningStreakManager::CheckShowError(reply->Result, reload)) Play(reply, /*secondRun=*/true);
}

void PerformMora::CloseWnd() {
    const auto [update, last] = std::pair(_updateCal, _protocol);
    Close();
    update(last);
}

void PerformMora::OnDestroyed() {
    if (_audioPlayer) _audioPlayer->Stop();
    Window::OnDestroyed();
}

}  // namespace game
