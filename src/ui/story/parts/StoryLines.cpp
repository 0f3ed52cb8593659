#include "ui/story/parts/StoryLines.h"

#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/tween/Tween.h"
#include "rules/heroes/HeroRows.h"
#include "ui/story/RubyText.h"
#include "ui/story/parts/StoryCast.h"
#include "ui/story/parts/StorySound.h"

namespace game {

COMPONENT_FIELDS(StoryLines, _talkArea, _talkBlock, _talkerIconArea, _dialogFinPic, _asideArea, _asideFinPic, _narrationArea,
                 _narrationFinPic, _talkBackground, _talkerIcon, _asideBackground, _talkBlockTweenP, _talkerName, _talkDialog, _asideDialog,
                 _narrationDialog, _cast, _sound)

using Speaker = InsertDialogInfo::SpeakerType;

constexpr float kTextSizes[] {28, 36, 22, 40};  // from `NoEffect` on
constexpr float kSmallSwing = 15, kBigSwing = 30, kSwings = 25;

void StoryLines::OnCreated() {
    _talkSwingSeconds = _talkBlockTweenP->duration;
}

void StoryLines::UpdateDialogBlackAlpha() {
    // A box consists of two plates with this alpha. Through a single one, the figures would show behind the letters.
    const float alpha = PlayerPrefsManager::DialogBlackAlpha.Get();
    for (const Handle<Image>& box : {_talkBackground, _asideBackground}) {
        box->Object().Child(0)->Get<Image>()->color.A = alpha;
        box->color.A = alpha;
    }
}

// Lines

void StoryLines::StartInsertDialog(const InsertDialogInfo& info) {
    _sound->RestoreBackgroundVoices();
    StopInsertDialogRoutine();
    _insertDialogRoutine = Start(InsertDialog(info));
}

Routine StoryLines::InsertDialog(InsertDialogInfo info) {
    if (info.DialogTextId == 0) co_return;
    const DialogLogInfo line = ReadLine(info);
    if (line.Voice) _sound->Speak(line.Voice);
    if (!TurnToSpeaker(info)) co_return;
    ShowLine(info, line);
    Screen().AddLog(line);
    if (info.Speaker != Speaker::Hero || !line.Voice || line.Voice->Seconds() <= 0) co_return;
    co_await Seconds {line.Voice->Seconds()};
    _insertDialogRoutine.reset();
}

void StoryLines::SkipInsertDialog(const InsertDialogInfo& info) {
    _sound->RestoreBackgroundVoices();
    Story().AudioManager->DestroyVoice();
    if (info.DialogTextId != 0 && TurnToSpeaker(info)) Screen().AddLog(ReadLine(info));
}

void StoryLines::StopInsertDialogRoutine() {
    if (!_insertDialogRoutine) return;
    std::exchange(_insertDialogRoutine, std::nullopt)->Stop();
    Story().AudioManager->DestroyVoice();
}

DialogLogInfo StoryLines::ReadLine(const InsertDialogInfo& info) const {
    const DialogInfo& story = Story();
    DialogLogInfo line {.Content = story.Settings->GetText(info.DialogTextId), .Voice = story.ResourceManager->GetVoice(info.Voice)};
    line.Content = line.Content.Replace("[USER]", RubyText::Escape(story.PlayerName));
    auto nameOr = [&](const Text& own) { return info.ShowSpeakerName.IsEmpty() ? own : info.ShowSpeakerName; };
    if (info.Speaker == Speaker::Player) line.TalkerName = nameOr(story.PlayerName);
    if (auto hero = story.ResourceManager->GetHeroLoadInfo(info.HeroGroupId); hero && info.Speaker == Speaker::Hero) {
        line.TalkerName = nameOr(hero->HeroBookSetting ? hero->HeroBookSetting->Name : "");
        line.TalkerIcon = hero->HeroIcon;
    }
    return line;
}

/// Closes the areas of other speakers, and dims the portraits that listen. False when there is no such kind of speaker.
bool StoryLines::TurnToSpeaker(const InsertDialogInfo& info) {
    if (info.Speaker > Speaker::Narration) {
        Log::Warning(Format("Insert Dialog, Unknow Speaker Type, type = {0}", info.Speaker));
        return false;
    }
    if (info.Speaker != Speaker::Aside) CloseAsideArea();
    if (info.Speaker != Speaker::Narration) CloseNarrationArea();
    if (info.Speaker == Speaker::Aside || info.Speaker == Speaker::Narration) CloseTalkArea();
    if (info.Speaker == Speaker::Player) _cast->TurnTo({});
    if (info.Speaker == Speaker::Hero) {
        _cast->TurnTo(_cast->Find(info.HeroUniqueId));
        _talkArea->Show();
    }
    return true;
}

void StoryLines::ShowLine(const InsertDialogInfo& info, const DialogLogInfo& line) {
    if (info.Speaker == Speaker::Narration) {
        _narrationArea->Show();
        _narrationDialog->SetText(line.Content);
        if (_narrationFinPic) _narrationFinPic->Show();
    } else if (info.Speaker == Speaker::Aside) {
        _asideArea->Show();
        _asideDialog->SetText(line.Content);
        _asideFinPic->Show();
    } else {
        _talkArea->Show();
        _talkerName->text = line.TalkerName;
        _talkerIconArea->Show(info.ShowHeadPic && line.TalkerIcon);
        _talkerIcon->sprite = line.TalkerIcon;
        _talkerIcon->UseNativeSize();
        _talkDialog->SetText(line.Content);
        _dialogFinPic->Show();
    }
}

void StoryLines::HideEndMarks() {
    _dialogFinPic->Hide();
    _asideFinPic->Hide();
    if (_narrationFinPic) _narrationFinPic->Hide();
}

void StoryLines::CloseTalkArea() {
    _talkArea->Hide();
    _talkerName->text = "";
    _talkDialog->SetText("");
}

void StoryLines::CloseAsideArea() {
    _asideArea->Hide();
    _asideDialog->SetText("");
}

void StoryLines::CloseNarrationArea() {
    _narrationArea->Hide();
    _narrationDialog->SetText("");
}

void StoryLines::RemoveDialog() {
    CloseTalkArea();
    CloseAsideArea();
    CloseNarrationArea();
}

// Emphasis

void StoryLines::DialogEffect(const DialogEffectInfo& info) {
    SetTextSize(info.TextEffect);
    Start(ShakeFrame(info));
}

void StoryLines::SetTextSize(DialogEffectInfo::TextEffectType effect) {
    const auto kind = static_cast<size_t>(effect);
    if (kind > std::size(kTextSizes)) return Log::Warning(Format("Dialog Effect, Unknow Text Effect, type = {0}", effect));
    if (kind != 0) _talkDialog->SetFontSize(kTextSizes[kind - 1]);
}

Routine StoryLines::ShakeFrame(DialogEffectInfo info) {
    switch (info.FrameShake) {
        using enum DialogEffectInfo::FrameShakeType;
        case NoEffect: _talkBlockTweenP->Stop(); break;
        case Small: SwingTalkBlock(kSmallSwing, _talkSwingSeconds, kSwings); break;
        case Big: SwingTalkBlock(kBigSwing, _talkSwingSeconds, kSwings); break;
        case Custom:
            if (info.Duration > 0) SwingTalkBlock(info.MoveX, info.Duration, info.WaitTime * 0.5f / info.Duration);
            break;
        default: Log::Warning(Format("Dialog Effect, Unknow FrameShake Effect, type = {0}", info.FrameShake)); co_return;
    }
    co_await Until {[this] { return !_talkBlockTweenP->IsRunning(); }};
    _talkBlock->SetPosition({});
}

void StoryLines::SwingTalkBlock(float width, float seconds, float runs) {
    constexpr float kMostRuns = 1e9f;
    if (runs < 1) return;  // which a tween would take for "no end"
    _talkBlockTweenP->from = {-width, 0};
    _talkBlockTweenP->to = {width, 0};
    _talkBlockTweenP->duration = seconds;
    _talkBlockTweenP->runs = static_cast<int32_t>(std::min(runs, kMostRuns));
    _talkBlockTweenP->Restart();
}

}  // namespace game
