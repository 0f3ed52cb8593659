#include "ui/draw/campaign/BeforehandWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Application.h"
#include "engine/platform/Platform.h"
#include "network/Network.h"
#include "protocol/DrawCards.h"
#include "rules/account/AccountRows.h"
#include "rules/events/EventBoards.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/Character.h"
#include "ui/draw/campaign/BeforehandPopups.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/events/games/EventPieces.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/platform/QTMFacade.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

RECORD_FIELDS("BeforehandWnd.DrawBtnInfo", BeforehandWnd::DrawBtnInfo, _obj, rateUpTip, _noDrawObj, _drawBtn, _twitterBtn,
              _drawBtnCountImage)
COMPONENT_FIELDS(BeforehandShowcase, _autoNextHeroTime, _heroPicObj, _heroSDObj, _showHero, _leftArrowBtn, _rightArrowBtn)
COMPONENT_FIELDS(BeforehandWnd, _bgm, _selectTemplate, _showcase, _createMask, _wndObj, _showDrawOn, _showMusucOn, _logo, _logoR, _keepHero,
                 _totalDrawCountText, _drawCountNumberImagess, _drawCountNumberDotImagess, _drawCountNumberSprites, _showDrawBtn,
                 _showMusucBtn, _detailedBtn, _signInBtn, _drawBtnInfo)

const WindowSetup BeforehandWnd::Setup {
    .Template = "Assets/Bundles/GUI/Beforehand/BeforehandWnd", .On = Layer::Main, .Back = BackKey::Inert};

namespace {

constexpr uint32_t kNoUser = 25, kNotConnected = 4021, kNothingToChoose = 28003, kPost = 28010;
constexpr size_t kDigitsInGroup = 3;
// The client never writes these.
const Pref<int32_t> kShowDraw(PrefOf::Device, "_playerPrefs_DrawKey", 1), kShowMusic(PrefOf::Device, "_playerPrefs_ShowMusucKey", 1);

AudioManager& Audio() {
    return Service<AudioManager>();
}

/// True for a refusal, which an alert explains.
bool CheckShowError(BeforehandResultType result) {
    if (result == BeforehandResultType::None) return false;
    AlertWnd::Create(Text(), Format("{0}", result), GetString(kAlertSure));
    return true;
}

/// Loads the campaign anew once no other window lies over it, since the server may have changed it.
void LoadAgain() {
    MissedNews::Note();
    Window::Outdate();
}

void LoadAgainAfter(uint32_t alert) {
    AlertWnd::Create(alert);
    LoadAgain();
}

// A time-out has an alert of its own, since there is no session to resume.
const AskOptions kBeforehand {.TimeOut = [] { LoadAgainAfter(kAlertTimeOut); }, .ShowsTimeOut = false, .IsBeforehand = true};

Ref<DrawCardResultData> AsDrawn(uint32_t heroId) {
    return New<DrawCardResultData>({.DataType = DrawCardResultDataType::Hero, .DataId = heroId, .IsNew = true});
}

}  // namespace

void BeforehandShowcase::SetData(uint32_t treasureId) {
    for (const PoolEntry& entry : PoolOdds::Of(treasureId).Entries) {
        const Row<HeroBookSetting> book = Tables().HeroBook.Find(entry.Xml->ArticleId);
        const Row<HeroSetting> hero = Tables().Hero.Find(entry.Xml->ArticleId);
        if (book && hero && hero->Rare == RareType::SSR) _showData.Add(book);
    }
    Show(!_showData.IsEmpty());
    if (_showData.IsEmpty()) return;
    _leftArrowBtn->Click.Add({this, [this] { AddHeroIndex(-1); }});
    _rightArrowBtn->Click.Add({this, [this] { AddHeroIndex(1); }});
    _heroPicObj->UsePicCanvas = false;
    UpdateShowHero();
    SetRunAutoNext(true);
}

void BeforehandShowcase::SetRunAutoNext(bool run) {
    _runAutoNext = run;
    _nextUpdateTime = Clock::Now() + _autoNextHeroTime;
    if (!run) StopVoice();
}

void BeforehandShowcase::OnFrame() {
    const bool isSpeaking = _voicePlaying && _voicePlaying->IsPlaying();
    if (_runAutoNext && !isSpeaking && Clock::Now() >= _nextUpdateTime) AddHeroIndex(1);
}

void BeforehandShowcase::AddHeroIndex(int step) {
    _nextUpdateTime = Clock::Now() + _autoNextHeroTime;
    const int index = WrapStep(_showIndex, int(_showData.Count()), step);
    if (index == _showIndex) return;
    _showIndex = index;
    UpdateShowHero();
}

void BeforehandShowcase::UpdateShowHero() {
    const Row<HeroBookSetting> book = _showData[_showIndex];
    _showHero->SetInfo(book);
    _heroPicObj->SetData(book, /*useSkeleton=*/false);
    _heroSDObj->SetData(book, {.Animation = HeroSDObj::GetPlayerAtk(true)});
    StopVoice();
    PlayHeroVoice(book->Id);
}

void BeforehandShowcase::PlayHeroVoice(uint32_t heroId) {
    const Row<VoiceSetting> voice = DrawCardResultAniData {.DrawResult = AsDrawn(heroId)}.DebutVoice();
    if (!voice || voice->VoiceFile.IsEmpty() || voice->VoiceDatas.IsEmpty()) return;
    _heroVoices.Request(GameDefine::VoicePath(voice->VoiceFile), {this, [this](const Asset<AudioClip>& clip) {
        if (clip) _voicePlaying = Audio().PlayVoice(clip);
    }});
}

void BeforehandShowcase::StopVoice() {
    _heroVoices.Drop();
    _voicePlaying = nullptr;
    Audio().DestroyVoice();
}

void BeforehandWnd::DrawBtnInfo::SetData(const Ref<BeforehandDrawData>& data, const Array<Asset<Sprite>>& countImages) {
    _obj->Show(bool(data));
    if (!data) return;
    const BeforehandData& campaign = Tables().Beforehand;
    const int64_t left = int64_t {campaign.BeforehandDailyDraw} - data->DayDrawCount;
    rateUpTip->Show(GData::ServerTime() >= campaign.ProbUpTime);
    _drawBtn->Show(left > 0);
    _drawBtnCountImage->sprite = EntryAt(countImages, left);
    _twitterBtn->Show(left <= 0 && !data->TwitterUse);
    _noDrawObj->Show(left <= 0 && data->TwitterUse);
}

void BeforehandWnd::LoadWnd(Text, DateTime, Action<> end) {
    GData::SetServerTime(Clock::UtcNow());  // or the time that comes with the campaign would look like a new day
    GData::PermanentControl->Start(Load(std::move(end)));
}

Routine BeforehandWnd::Load(Action<> end) {
    co_await OpenInLine<BeforehandWnd>();
    co_await Until {[] { return !_instance || _instance->_signIn.IsDone(); }};
    end();
}

void BeforehandWnd::SetData() {
    _instance = this;
    SetShowDraw(kShowDraw.Get() == 1);
    SetShowMusic(kShowMusic.Get() == 1);
    Audio().PlayBgm(_bgm);

    const uint32_t pool = Tables().Beforehand.BeforehandId_1;
    _showDrawBtn->Click.Add({this, [this] { SetShowDraw(!_showDraw); }});
    _showMusucBtn->Click.Add({this, [this] { SetShowMusic(!_showMusic); }});
    _detailedBtn->Click.Add({this, [this, pool] { BeforehandDetailWnd::Create(pool, {this, &BeforehandWnd::OpenHeroViewBtn}); }});
    _signInBtn->Click.Add({this, &BeforehandWnd::SignIn});
    _drawBtnInfo._drawBtn->Click.Add({this, [this] { Send(CmdType::Draw); }});
    _drawBtnInfo._twitterBtn->Click.Add({this, [this] { Send(CmdType::Reflash); }});

    _showcase->SetData(pool);
    SetDrawInfo(nullptr, 0);
    _logo->Show(!GameDefine::IsR18);
    _logoR->Show(GameDefine::IsR18);
    GData::PermanentControl->OutSoliderMask();
    SignIn();
}

void BeforehandWnd::OnFrame() {
    if (_signIn.IsRunning()) return _signInBtn->Show(QTMFacade::MayPageBeClosed());
    const bool hasFailed = !_busy && !_drawBtnInfo._obj->IsShown();
    _signInBtn->Show(hasFailed);
}

void BeforehandWnd::OnOutdated() {
    if (_news.Missed() && _signIn.IsDone()) SignIn();
}

void BeforehandWnd::SignIn() {
    _signIn.Stop();
    _signIn = Start(BeforehandStart());
}

Routine BeforehandWnd::BeforehandStart() {
    _createMask->Show();
    const Handle<BeforehandWnd> self = this;
    Text token = "";
    std::optional<Text> error;
    auto takeUser = [&](const QTMHelper::UserData* user) {
        if (!user) return;
        PlayerPrefsManager::PlayerAccount.Set(user->account);
        token = user->token;
        GameDefine::IsR18 = user->h != 0;
    };
    auto takeError = [&](const Text& message) {
        error = message;
        AlertWnd::Create(kNoUser, 0, &Application::Quit);
    };
    co_await QTMHelper::Instance->WaitForGetCurrentUser({this, takeUser}, {this, takeError});
    if (error) co_return Log::Info(*error);

    Service<Character>().SetPlatform(QTMFacade::GetPlatform());
    Network& network = Service<Network>();
    co_await network.Connect();
    if (!self) co_return;
    if (!network.Connected()) {
        Log::Warning("Network not connected.");
        LoadAgainAfter(kNotConnected);
        co_return;
    }
    const auto request = New<C2M_BeforehandLoad>({.ProtocolHash = Network::ProtocolHash(),
                                                  .AccountName = PlayerPrefsManager::PlayerAccount.Get(),
                                                  .Token = token,
                                                  .DeviceId = Platform::DeviceId(),
                                                  .Platform = Service<Character>().Platform});
    Ask(this, request, &BeforehandWnd::BeforehandLoadRecv, _busy, kBeforehand);
}

void BeforehandWnd::BeforehandLoadRecv(Ref<M2C_BeforehandLoad> reply) {
    if (!CheckShowError(reply->Result)) {
        PlayerPrefsManager::PlayerName.Set(Service<Character>().Name());
        GData::SetServerTime(reply->ServerTime);
    }
    SetDrawInfo(reply->UpdateData, reply->TotalDrawCount);
    if (!_beforehandSelectWnd || !_beforehandSelectWnd->Offers(reply->UpdateData)) {
        CloseChoice();
        if (reply->UpdateData && reply->UpdateData->BoxHeroId != 0) OpenChoice(reply->UpdateData);
    }
    _createMask->Hide();
}

void BeforehandWnd::SetDrawInfo(const Ref<BeforehandDrawData>& data, int32_t total) {
    const Row<HeroBookSetting> pick = data ? Tables().HeroBook.Find(data->SelectHeroId) : nullptr;
    _hasPick = bool(pick);
    _keepHero->SetInfo(pick);
    SetTotalDrawCountNum(total);
    _drawBtnInfo.SetData(data, _drawCountNumberSprites);
}

void BeforehandWnd::SetTotalDrawCountNum(int32_t total) {
    _totalDrawCountText->text = Format("{0}", total);
    size_t digits = 0;
    for (int32_t rest = total; const Handle<Image>& place : _drawCountNumberImagess) {
        const bool isNeeded = rest > 0 || digits == 0;
        const Asset<Sprite> digit = isNeeded ? EntryAt(_drawCountNumberSprites, rest % 10) : nullptr;
        place->sprite = digit;
        place->Show(bool(digit));
        if (digit) ++digits;
        rest /= 10;
    }
    for (size_t group = 1; const Handle<SceneObject>& dot : _drawCountNumberDotImagess) {
        dot->Show(digits > kDigitsInGroup * group);
        ++group;
    }
}

void BeforehandWnd::SetShowDraw(bool on) {
    _showDraw = on;
    _showDrawOn->Show(!on);  // its caption says "skip"
}

void BeforehandWnd::SetShowMusic(bool on) {
    _showMusic = on;
    _showMusucOn->Show(on);
    for (AudioPlayerType channel : {AudioPlayerType::Bgm, AudioPlayerType::Sound, AudioPlayerType::Voice}) Audio()[channel].SetMute(!on);
}

void BeforehandWnd::Send(CmdType cmd, uint32_t selectHeroId) {
    const auto request = New<C2M_BeforehandCmd>({.Platform = Service<Character>().Platform,
                                                 .DeviceId = Platform::DeviceId(),
                                                 .Cmd = cmd,
                                                 .AccountName = PlayerPrefsManager::PlayerAccount.Get(),
                                                 .SelectHeroId = selectHeroId});
    Ask(this, request, &BeforehandWnd::BeforehandCmdRecv, _busy, kBeforehand);
}

void BeforehandWnd::BeforehandCmdRecv(Ref<M2C_BeforehandCmd> reply) {
    if (CheckShowError(reply->Result)) return LoadAgain();
    CloseChoice();
    if (reply->DrawHeroId == 0) {
        SetDrawInfo(reply->UpdateData, reply->TotalDrawCount);
    } else if (_showDraw) {
        Perform(reply);
    } else {
        DrawCardPerformEndDo(*reply);
    }
    if (reply->Cmd == CmdType::Reflash) ShareToXWnd::Post(GetString(kPost));
}

void BeforehandWnd::Perform(const Ref<M2C_BeforehandCmd>& reply) {
    const auto drawn = New<M2C_DrawCard>({.DrawResults = {AsDrawn(reply->DrawHeroId)}});
    const DrawCardPerform::EndEvent end {this, [this, reply](Ref<M2C_DrawCard>, Handle<DrawCardPerform> perform) {
        DrawCardPerformEndDo(*reply);
        if (perform) perform->Close();
    }};
    GData::PermanentControl->OpenLoading();  // until the performance is open
    auto art = std::make_shared<LoadDrawCardRes>();
    const Action<> hideWindow {this, [this] { _wndObj->Hide(); }};
    art->LoadResource(this, drawn, {this, [this, drawn, art, end, hideWindow] {
        _showcase->SetRunAutoNext(false);
        DrawCardPerform::Create(drawn, art, end, DrawCardPerform::PlayType::DrawCard, hideWindow);
    }});
}

void BeforehandWnd::DrawCardPerformEndDo(const M2C_BeforehandCmd& reply) {
    if (reply.UpdateData && (reply.UpdateData->BoxHeroId != 0 || !_hasPick)) {
        OpenChoice(reply.UpdateData);
    } else {
        AlertWnd::Create(kNothingToChoose);
    }
    _showcase->SetRunAutoNext(true);
    _wndObj->Show();
    SetDrawInfo(reply.UpdateData, reply.TotalDrawCount);
}

void BeforehandWnd::OpenChoice(const Ref<BeforehandDrawData>& data) {
    const Action<uint32_t> selectBack {this, [this](uint32_t heroId) {
        if (heroId == 0) return CloseChoice();
        Send(CmdType::Select, heroId);
    }};
    _beforehandSelectWnd = OpenFrom(_selectTemplate, data, selectBack);
}

void BeforehandWnd::CloseChoice() {
    if (_beforehandSelectWnd) _beforehandSelectWnd->CloseWnd();
}

void BeforehandWnd::OpenHeroViewBtn(Row<HeroBookSetting> book) {
    if (book) HeroViewWnd::Create(book, /*useSkeleton=*/true);
}

}  // namespace game
