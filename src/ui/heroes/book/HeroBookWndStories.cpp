// What the hero's page asks the window to play: stories, their pictures, voices and shows.

#include "core/Ask.h"
#include "core/Tables.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/DrawCards.h"
#include "rules/heroes/HeroRows.h"
#include "settings/RowSearch.h"
#include "state/managers/HeroManager.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/heroes/book/HeroBookCgViewWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/shared/Guide.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

using ReadResult = M2C_GetHeroDialogRead::ResultType;
const ResultTexts<M2C_GetHeroDialogRead> kDialogRead {Run(ReadResult::Load_Db_Fail, 9301, 6)};

void RunNextOfGuide() {
    Guide::Next();
}

}  // namespace

// Cases are tested in order: a hero who is not owned or a running request ends the call silently,
// too low favorability shows an error text without asking the server, and `lookCG` opens the
// picture. A story already read plays at once; any other goes to the server first and is played by
// GetHeroDialogReadRecv.
void HeroBookWnd::CheckToOpenHeroDialog(Row<HeroDialogSetting> heroDialogXml, bool lookCG) {
    const HeroManager& heroes = Service<HeroManager>();
    if (_busy || !heroes.GetHero(heroDialogXml->HeroId)) return;
    if (!ReachesFavorability(heroDialogXml->HeroId, heroDialogXml->FavorabilityLevelOpen)) {
        kDialogRead.Show(ReadResult::FavorabilityLevelNotReached);
    } else if (lookCG) {
        HeroBookCgViewWnd::CreateOfStory(heroDialogXml->DialogId);
    } else if (heroes.IsHaveGetDialogRead(heroDialogXml->Id)) {
        DialogLoadScreen::Create(heroDialogXml->DialogId);
    } else {
        // Kept for the reply, which may carry no award record to tell which story was asked for.
        _askedDialog = heroDialogXml;
        Ask(this, New<C2M_GetHeroDialogRead>({.HeroDialogId = heroDialogXml->Id}), &HeroBookWnd::GetHeroDialogReadRecv, _busy);
    }
}

void HeroBookWnd::GetHeroDialogReadRecv(Ref<M2C_GetHeroDialogRead> reply) {
    if (kDialogRead.ShowError(reply)) return;
    OnDialogsClaimed();
    const auto& records = reply->HeroGetDialogAwards;
    // Both an empty record list and an id without a row leave `story` null, and then the story
    // asked for is played.
    Row<HeroDialogSetting> story = records.IsEmpty() ? nullptr : Tables().HeroDialog.Find(records.First()->HeroDialogId);
    if (!story) story = _askedDialog;
    // Captures the reply by value, since the load screen may run this after the function has
    // returned.
    auto showRewards = [reply] {
        if (!reply->ShowResult.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
    };
    DialogLoadScreen::Create(story->DialogId, {this, showRewards});
}

// The tutorial

void HeroBookWnd::HeroBookWnd_ChangeTab_ForGuide() {
    _heroInfoObj->HeroBookWnd_ChangeTab_ForGuide();
}

void HeroBookWnd::HeroBookWnd_OpenHeroDialog_ForGuide() {
    OpenDialogForGuide(Solution::No);
}

void HeroBookWnd::HeroBookWnd_OpenHeroDialog_Rver_ForGuide() {
    OpenDialogForGuide(Solution::Yes);
}

// Plays the matching story with the lowest Id: of 12, 7 and 9 it takes 7. Without a hero in
// `_heroBookXml` no row matches.
void HeroBookWnd::OpenDialogForGuide(Solution spDialog) {
    const auto dialogs = RowsWhere(Tables().HeroDialog, [&](Row<HeroDialogSetting> dialog) {
        return _heroBookXml && dialog->HeroId == _heroBookXml->Id && dialog->SpDialog == spDialog;
    });
    // With no story to play, the guide has to be moved on here or it would stay at this step. It
    // also keeps `min` below from an empty range, which it doesn't allow.
    if (dialogs.IsEmpty()) return RunNextOfGuide();
    const Row<HeroDialogSetting> first = std::ranges::min(dialogs, {}, [](Row<HeroDialogSetting> dialog) { return dialog->Id; });
    DialogLoadScreen::Create(first->DialogId, &RunNextOfGuide);
}

// Voices

void HeroBookWnd::PlayHeroVoice(HeroBookVoiceObj::ActionType actionType, Row<VoiceSetting> xml) {
    // A click plays just the voice. Other actions go on to the shows below, which need an owned
    // hero.
    if (actionType == HeroBookVoiceObj::ActionType::Click) return _voice->PlayHeroVoice(xml, /*showLoading=*/true);
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(xml->GroupId);
    if (!hero) return;
    if (xml->Use == VoiceUse::StrengthenRank) UnlockHeroSkeletonShow::Create(hero->UniqueId, hero->HeroId);
    if (xml->Use == VoiceUse::DrawCard) PlayDebut(hero->HeroId);
}

// Lives as long as `_debut` points to it, which is while the art loads. The art has its own shared
// pointer so that it can outlast the lock and the overlay.
struct HeroBookWnd::Debut {
    BackKeyLock BackKey;
    LoadingOverlay Overlay;
    std::shared_ptr<DrawCardPerform::LoadDrawCardRes> Art = std::make_shared<DrawCardPerform::LoadDrawCardRes>();
};

/// Plays the show of a newly drawn hero.
void HeroBookWnd::PlayDebut(uint32_t heroId) {
    // Builds a draw result locally, so the performance for real draws can be reused without
    // drawing anything.
    const auto drawn = New<DrawCardResultData>({.DataType = DrawCardResultDataType::Hero, .DataId = heroId, .IsNew = true});
    const auto reply = New<M2C_DrawCard>({.CreateItemUpdateData = New<CreateItemUpdateData>(), .DrawResults = {drawn}});
    auto close = [](Ref<M2C_DrawCard>, Handle<DrawCardPerform> performance) {
        if (performance) performance->Close();
    };
    _debut = std::make_shared<Debut>();
    const auto art = _debut->Art;
    art->LoadResource(this, reply, {this, [this, reply, close] {
        // The art must be taken out before `_debut` is cleared, as clearing it destroys the Debut.
        // The overlay and the back key lock are thus gone before the performance is created.
        const auto loaded = _debut->Art;
        _debut = nullptr;
        DrawCardPerform::Create(reply, loaded, close, DrawCardPerform::PlayType::HeroBookLook);
    }});
}

}  // namespace game
