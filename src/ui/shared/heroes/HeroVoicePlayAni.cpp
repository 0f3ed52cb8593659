#include "ui/shared/heroes/HeroVoicePlayAni.h"

#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "libs/utilities/Utf8.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

namespace {

/// Breaks the lines now, so that no word moves to another line while it is typed.
Text WithLineBreaks(Label& label, const Text& line) {
    label.text = line;
    const Array<CharacterBox> boxes = label.CharacterBoxes();
    std::string broken;
    size_t letter = 0;
    for (char byte : line.View()) {
        if (Utf8::IsFirst(byte)) {
            const bool isOnNewLine = letter > 0 && letter < boxes.Count() && boxes[letter].Y < boxes[letter - 1].Y;
            if (isOnNewLine && broken.back() != '\n') broken += '\n';
            ++letter;
        }
        broken += byte;
    }
    return broken;
}

}  // namespace

AudioManager& HeroVoicePlayAni::AudioManager() {
    return Service<game::AudioManager>();
}

void HeroVoicePlayAni::SetHeroObj(const Handle<HeroPicObj>& heroPicObj) {
    _heroPicObj = heroPicObj;
}

void HeroVoicePlayAni::SetVoiceText(const Handle<SceneObject>& voiceTextObj, const Handle<Label>& voiceHeroName,
                                    const Handle<Label>& voiceText) {
    _voiceTextObj = voiceTextObj;
    _voiceHeroName = voiceHeroName;
    _voiceText = voiceText;
}

void HeroVoicePlayAni::PlayerGoBattleVoice(uint32_t tarHeroId, Action<> playStartDo) {
    PlayHeroVoice(Service<HeroManager>().GetVoiceXmlsRandomOne(tarHeroId, {VoiceUse::Battle}), /*showLoading=*/false, /*showText=*/true,
                  std::move(playStartDo));
}

void HeroVoicePlayAni::PlayHeroVoice(Row<VoiceSetting> xml, bool showLoading, bool showText, Action<> playerStartDo, Action<> playEndDo) {
    if (!xml || LoadingVoiceData() || xml->VoiceDatas.IsEmpty()) {
        playEndDo();
        return playerStartDo();
    }
    AudioManager().DestroyVoice();
    const Request request {xml, showText, std::move(playerStartDo), std::move(playEndDo)};
    if (xml->VoiceFile.IsEmpty() || _loadVoiceDatas.contains(xml->VoiceFile)) return Begin(request);
    _loading = _host->Start(Load(request, showLoading));
}

Routine HeroVoicePlayAni::Load(Request request, bool showLoading) {
    auto overlay = showLoading ? std::make_unique<LoadingOverlay>() : nullptr;
    auto load = co_await AssetLoader::LoadAsync<AudioClip>(GameDefine::VoicePath(request.Xml->VoiceFile));
    _loadVoiceDatas[request.Xml->VoiceFile] = {load.GetAsset(), load.Hold()};
    overlay = {};
    Begin(request);
}

void HeroVoicePlayAni::Begin(const Request& request) {
    _playerVoice.Stop();
    _playerVoice = _host->Start(Play(request));
}

Routine HeroVoicePlayAni::Play(Request request) {
    const bool isWanted = _canPlay();
    request.Start();
    if (isWanted) {
        co_await Speak(request);
        PlayerHeroVoiceEndDo();
    }
    request.End();
}

Routine HeroVoicePlayAni::Speak(Request request) {
    const Array<VoiceData>& lines = request.Xml->VoiceDatas;
    AudioManager::Player sound;
    bool isWanted = true;
    for (const VoiceData& line : lines) {
        if (line.VoiceDelay > 0) co_await Seconds {line.VoiceDelay};
        ShowLine(request, line);
        const bool isFirst = &line == &lines.First();
        if (auto loaded = _loadVoiceDatas.find(request.Xml->VoiceFile); isFirst && loaded != _loadVoiceDatas.end()) {
            sound = _sound = AudioManager().PlayVoice(loaded->second.Clip);
            if (sound) _soundRequest = sound->Request();
        }
        const double end = Clock::Now() + line.VoicePlay;
        // A line without text only changes the face. But the first one must clear the text of the row before.
        const bool hasText = !line.VoiceText.IsEmpty() || isFirst;
        if (request.ShowText && _voiceText && hasText) co_await Type(line.VoiceText, isWanted);
        if (!isWanted) break;
        if (end > Clock::Now()) co_await Seconds {end - Clock::Now()};
    }
    while (isWanted && sound && sound->IsPlaying()) {
        co_await EndOfFrame();
        isWanted = _canPlay();
    }
    if (!isWanted && sound) sound->Stop();
}

void HeroVoicePlayAni::ShowLine(const Request& request, const VoiceData& line) {
    if (_voiceTextObj) _voiceTextObj->Show(request.ShowText);
    if (_voiceHeroName) {
        Row<HeroBookSetting> hero = Tables().HeroBook.Find(request.Xml->GroupId);
        _voiceHeroName->text = hero ? hero->FullName : Text("");
    }
    if (_heroPicObj) _heroPicObj->ChangeFace(line.SkeletonFace, line.PicFace);
}

Routine HeroVoicePlayAni::Type(Text line, bool& isWanted) {
    constexpr double kPause = 0.1;
    if (_voiceText) line = WithLineBreaks(*_voiceText, line);
    const std::string_view bytes = line;
    for (size_t typed = 1; typed <= bytes.size(); ++typed) {
        const bool isLast = typed == bytes.size();
        if (!isLast && !Utf8::IsFirst(bytes[typed])) continue;
        if (_voiceText) _voiceText->text = bytes.substr(0, typed);
        isWanted = _canPlay();
        if (!isWanted || isLast) break;
        co_await Seconds {kPause};
    }
}

void HeroVoicePlayAni::PlayerHeroVoiceEndDo() {
    if (_voiceTextObj) _voiceTextObj->Hide();
    _playerVoice = {};
}

void HeroVoicePlayAni::Stop() {
    _loading.Stop();
    _playerVoice.Stop();
    AudioManager().DestroyVoice();
    PlayerHeroVoiceEndDo();
}

void HeroVoicePlayAni::FallSilent() {
    // All voices share one player, and the next window's hero may be speaking already.
    if (_sound && _sound->Request() == _soundRequest) _sound->Release();
}

void HeroVoicePlayAni::UnloadAssetBundle() {
    FallSilent();
    for (auto& [file, loaded] : _loadVoiceDatas) loaded.Hold = {};
}

}  // namespace game
