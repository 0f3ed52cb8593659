#include "ui/story/script/DialogSettingContext.h"

#include "engine/assets/TextAsset.h"
#include "ui/story/script/DialogResources.h"

namespace game {

ENUM_NAMES("NX.Dialog.ShowType", ShowType, None, InsertDialog, InsertHero, InsertTitle, InsertOption, InsertBackground, InsertSound,
           InsertBGM, InsertBackgroundVoice, InsertEffect, InsertDynamicCG, RemoveHero, RemoveAllHero, RemoveSound, RemoveBGM,
           RemoveBackgroundVoice, RemoveEffect, RemoveAllEffect, RemoveDynamiceCG, RemoveDialog, RemoveTitle, HeroColor, HeroDistance,
           HeroExpressionChange, HeroEmoticon, HeroShake, HeroPosition, HeroFlip, BackgroundColor, BackgroundMove, SceneEnter, SceneLeave,
           SceneSituation, SceneShake, Flash, FlashFadeOut, FlashFadeInOut, DialogEffect, NextDialog, CameraMoveHero, CameraMovePosition,
           DynamicCGChangeAction, SkipButton, SkipInterrput)

ROW_FIELDS("NX.Dialog.DialogShowSetting", DialogShowSetting, As("id", Id), As("show_type", Show), As("parameter1", Parameter1),
           As("parameter2", Parameter2), As("parameter3", Parameter3), As("parameter4", Parameter4), As("parameter5", Parameter5),
           As("parameter6", Parameter6), As("parameter7", Parameter7), As("parameter8", Parameter8), As("parameter9", Parameter9),
           As("parameter10", Parameter10), As("delay", Delay))
ROW_FIELDS("NX.Dialog.DialogTextSetting", DialogTextSetting, As("id", Id), As("text", Text))

const Text& DialogShowSetting::Parameter(int number) const {
    const std::array all {&Parameter1, &Parameter2, &Parameter3, &Parameter4, &Parameter5,
                          &Parameter6, &Parameter7, &Parameter8, &Parameter9, &Parameter10};
    return *all.at(static_cast<size_t>(number - 1));
}

void DialogSettingContext::LoadShowSetting(const Asset<TextAsset>& file) {
    if (file) _dialogShows.AddOrUpdateToContainer(file->Bytes(), "dialog_show");
}

void DialogSettingContext::LoadShowSetting(Array<DialogShowSetting> rows) {
    if (!rows.IsNull()) _dialogShows.AddOrUpdateToContainer(std::move(rows));
}

void DialogSettingContext::LoadTextSetting(const Asset<TextAsset>& file) {
    if (file) _dialogTexts.AddOrUpdateToContainer(file->Bytes(), "dialog_text");
}

void DialogSettingContext::LoadTextSetting(Array<DialogTextSetting> rows) {
    if (!rows.IsNull()) _dialogTexts.AddOrUpdateToContainer(std::move(rows));
}

void DialogSettingContext::Clear() {
    _dialogTexts.Clear();
    _dialogShows.Clear();
}

Text DialogSettingContext::GetText(uint32_t textId) const {
    const DialogTextSetting* row = _dialogTexts.Settings.Find(textId);
    return row ? row->Text : "";
}

uint32_t DialogSettingContext::GetStartDialogId() const {
    uint32_t start = 0;
    for (const auto& [id, steps] : _dialogShows.GroupSettings) start = start ? std::min(start, id) : id;
    return start;
}

const Array<DialogShowSetting>& DialogSettingContext::GetShowSettings(uint32_t dialogId) const {
    static const Array<DialogShowSetting> none = Empty;
    const Array<DialogShowSetting>* steps = _dialogShows.GroupSettings.Find(dialogId);
    return steps ? *steps : none;
}

namespace {

template <class T>
void AddOnce(Array<T>& list, const T& value) {
    if (!list.Contains(value)) list.Add(value);
}

void AddName(Array<Text>& names, const Text& name) {
    if (!name.IsEmpty()) AddOnce(names, name);
}

class ResourceScan {
public:
    DialogNeedResourceInfo Need;

    void Visit(const DialogShowSetting& step) {
        switch (step.Show) {
            case ShowType::InsertDialog: return AddName(Need.Voices, InsertDialogInfo(step).Voice);
            case ShowType::InsertHero: return Enter(step);
            case ShowType::HeroExpressionChange: return ChangeFace(step);
            case ShowType::InsertTitle: return AddName(Need.Totems, InsertTitleInfo(step).Totem);
            case ShowType::InsertBackground: return AddOnce(Need.Backgrounds, InsertBackgroundInfo(step).Background);
            case ShowType::InsertSound: return AddOnce(Need.Sounds, InsertSoundInfo(step).Sound);
            case ShowType::InsertBGM: return AddOnce(Need.BGMs, InsertBGMInfo(step).BGM);
            case ShowType::InsertBackgroundVoice: return AddOnce(Need.BackgroundVoices, InsertBackgroundVoiceInfo(step).BackgroundVoice);
            case ShowType::InsertEffect: return AddOnce(Need.Effects, InsertEffectInfo(step).Effect);
            case ShowType::InsertDynamicCG: return AddOnce(Need.DynamicCGs, InsertDynamicCGInfo(step).DynamicCGId);
            case ShowType::HeroEmoticon: return AddOnce(Need.Emoticons, HeroEmoticonInfo(step).Emoticon);
            case ShowType::SceneSituation: return AddOnce(Need.Situations, SceneSituationInfo(step).Situation);
            case ShowType::SceneEnter: return AddTransition(Need.SceneEnterEffects, SceneEnterInfo(step));
            case ShowType::SceneLeave: return AddTransition(Need.SceneLeaveEffects, SceneLeaveInfo(step));
            case ShowType::SceneShake:
                Need.HaveSceneShakeFallEffect |= SceneShakeInfo(step).Shake == SceneShakeInfo::ShakeType::Fall;
                return;
            default: return;
        }
    }

private:
    std::map<uint32_t, uint32_t> _groupOnStage;

    void Enter(const InsertHeroInfo& info) {
        AddOnce(Need.Heros[info.HeroGroupId], info.ExpressionId);
        _groupOnStage[info.HeroUniqueId] = info.HeroGroupId;
    }

    void ChangeFace(const HeroExpressionChangeInfo& info) {
        auto group = _groupOnStage.find(info.HeroUniqueId);
        if (group != _groupOnStage.end()) AddOnce(Need.Heros[group->second], info.Expression);
    }

    template <class Info>
    static void AddTransition(Array<typename Info::TransitionsEffect>& effects, const Info& info) {
        if (!info.IsDrawn()) AddOnce(effects, info.Effect);
    }
};

}  // namespace

DialogNeedResourceInfo DialogSettingContext::GetNeedResourceInfo() const {
    ResourceScan scan;
    for (const auto& [id, steps] : _dialogShows.GroupSettings) {
        for (const DialogShowSetting& step : steps) scan.Visit(step);
    }
    return std::move(scan.Need);
}

}  // namespace game
