#include "ui/shared/explores/ExploreResults.h"

#include "core/Widgets.h"
#include "engine/skeleton/RigView.h"
#include "protocol/Explores.h"
#include "protocol/GuildWars.h"
#include "rules/battle/BattleRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroRows.h"
#include "ui/shared/explores/ExploreSlot.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(ExploreShow, _bg, _sdTrans, _skeletons, _replacesMaterials)
COMPONENT_FIELDS(ExploreShowStart)
COMPONENT_FIELDS(ExploreShowSuccess)
COMPONENT_FIELDS(ExploreShowBigSuccess)
COMPONENT_FIELDS(ExploreProficiencyLine, _heroObj, NameText)
COMPONENT_FIELDS(ExploreResultWnd, _titleText, _nameText, _closeBtnText, _resultStatus, _awardTrans, _heroTrans, _proficiencyTrans,
                 _iconTemplate, _heroCellTemplate, _proficiencyTemplate, _closeBtn, _nextBtn, _goAgainBtn, _stopBtn)
const WindowSetup ExploreShowStart::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreShowStart", .Back = BackKey::Inert};
const WindowSetup ExploreShowSuccess::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreShowSuccess", .Back = BackKey::Inert};
const WindowSetup ExploreShowBigSuccess::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreShowBigSuccess", .Back = BackKey::Inert};
const WindowSetup ExploreResultWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreResultWnd"};

namespace {

constexpr uint32_t kMasteryGain = 5111, kKeepWaiting = 9550, kTitle = 9551, kClose = 9558;

Row<IExploreSetting> RowOf(const ExploreData& data) {
    return Tables().Explore.Find(data.ExploreId);
}

Row<IExploreSetting> RowOf(const GuildWarExploreData& data) {
    return Tables().GuildWarExplores.Find(data.ExploreId);
}

template <class Reply>
Row<IExploreSetting> ExploreOf(const Ref<Reply>& reply) {
    if (!reply || reply->UpdateExplores.IsEmpty() || !reply->UpdateExplores.First()) return nullptr;
    return RowOf(*reply->UpdateExplores.First());
}

template <class Reply>
Array<ExploreResultWnd::ShowData> PagesOf(const Ref<Reply>& reply) {
    Array<ExploreResultWnd::ShowData> pages;
    Row<IExploreSetting> xml = ExploreOf(reply);
    if (!xml) return pages;
    for (const Ref<ExploreShowResult>& run : reply->ShowResult) {
        pages.Add({xml, run->BigSuccess, reply->LastHeroIds, run->ShowResult, run->ShowAddProficiencyResult});
    }
    return pages;
}

}  // namespace

template <class T, class Reply>
Routine ExploreShow::LoadToPlay(Ref<Reply> reply) {
    Row<IExploreSetting> xml = ExploreOf(reply);
    if (!xml) co_return;
    if constexpr (requires { reply->LastHeroIds; }) {
        co_await PlayInLine<T>(xml->AniBgEnd, ExploreFacts::HeroIdsOf(reply->LastHeroIds));
    } else {
        co_await PlayInLine<T>(xml->AniBgStart, ExploreFacts::HeroIdsOf(reply->UpdateExplores.First()->HeroIds));
    }
}

Array<Text> ExploreShow::Assets(const Text& background, const Array<uint32_t>&) {
    return {PicturePath(background)};
}

void ExploreShow::SetData(const Text& background, const Array<uint32_t>& heroIds) {
    _bg->sprite = Loaded<Sprite>(PicturePath(background));
    _bg->Show(static_cast<bool>(_bg->sprite));
    size_t place = 0;
    for (uint32_t id : heroIds) {
        Row<HeroBookSetting> book = Tables().HeroBook.Find(id);
        if (!book || place == _sdTrans.Count()) continue;
        _sdTrans[place]->SetData(book, {.Shadow = false});
        _sdTrans[place]->Object().MoveToFirst();  // is drawn behind the earlier ones
        ++place;
    }
}

void ExploreShow::OnReady() {
    int32_t key = 0;
    for (const Handle<HeroSDObj>& figure : _sdTrans) {
        ++key;
        const Handle<RigView>& model = figure->SkeletonModel();
        if (!model) continue;
        model->Object().SetName(Format("Role_0{0}", key));
        if (_replacesMaterials) SkeletonMaterialReplacement::EnableOn(*model);
        _skeletons->SetSkeletonAnimationMuti(key, model);
    }
}

Routine ExploreShowStart::CreateToPlay(const Ref<M2C_ExploreStart>& protocol) {
    return LoadToPlay<ExploreShowStart>(protocol);
}

Routine ExploreShowStart::CreateToPlay(const Ref<M2C_GuildWarExploreStart>& protocol) {
    return LoadToPlay<ExploreShowStart>(protocol);
}

Routine ExploreShowSuccess::CreateToPlay(const Ref<M2C_ExploreEnd>& protocol) {
    return LoadToPlay<ExploreShowSuccess>(protocol);
}

Routine ExploreShowSuccess::CreateToPlay(const Ref<M2C_GuildWarExploreEnd>& protocol) {
    return LoadToPlay<ExploreShowSuccess>(protocol);
}

Routine ExploreShowBigSuccess::CreateToPlay(const Ref<M2C_ExploreEnd>& protocol) {
    return LoadToPlay<ExploreShowBigSuccess>(protocol);
}

Routine ExploreShowBigSuccess::CreateToPlay(const Ref<M2C_GuildWarExploreEnd>& protocol) {
    return LoadToPlay<ExploreShowBigSuccess>(protocol);
}

void ExploreProficiencyLine::SetData(const ExploreShowAddProficiencyResult& gain) {
    Row<SkillSetting> skill = Tables().Skill.Find(gain.SkillId);
    _heroObj->SetData(Tables().Hero.Find(gain.HeroId));
    NameText->text = FormatString(kMasteryGain, skill ? skill->Name : Text(""), gain.AddValue);
}

Array<ExploreResultWnd::ShowData> ExploreResultWnd::ShowData::Create(const Ref<M2C_ExploreEnd>& protocol) {
    return PagesOf(protocol);
}

Array<ExploreResultWnd::ShowData> ExploreResultWnd::ShowData::Create(const Ref<M2C_GuildWarExploreEnd>& protocol) {
    return PagesOf(protocol);
}

void ExploreResultWnd::Create(const Array<ShowData>& showDatas, Action<> goAgain, Action<> onStop, Action<> onClose) {
    if (!showDatas.IsEmpty()) Open<ExploreResultWnd>(showDatas, goAgain, onStop, onClose);
}

void ExploreResultWnd::SetData(const Array<ShowData>& showDatas, const Action<>& goAgain, const Action<>& onStop, const Action<>& onClose) {
    _showDatas = showDatas;
    _onClose = onClose;
    _nextBtn->Click.Add({this, &ExploreResultWnd::CloseWnd});
    _goAgainBtn->Click.Add({this, [this, goAgain] { Leave(goAgain); }});
    _stopBtn->Click.Add({this, [this, onStop] { Leave(onStop); }});
    UpdateWnd(_showDatas.First());
}

void ExploreResultWnd::CloseWnd() {
    if (!HasNext()) return Leave(_onClose);
    Hide();  // so that each page comes in anew
    ++_showIndex;
    UpdateWnd(_showDatas[_showIndex]);
    Show();
}

void ExploreResultWnd::UpdateWnd(const ShowData& showData) {
    const bool hasSeveral = _showDatas.Count() > 1;
    const Text page = hasSeveral ? FormatString(TextId("Explore.Page"), _showIndex + 1, _showDatas.Count()) : Text("");
    _titleText->text = GetString(kTitle) + page;
    _nameText->text = showData.Xml->Name;
    ShowOnly(_resultStatus, showData.BigSuccess ? 0 : 1);
    _awards.Fill(showData.ShowResult, _iconTemplate, _awardTrans,
                 [](const Ref<ShowGetResult>& reward, SuperIcon& icon) { icon.SetData(reward); });
    _addProficiencyObjs.Fill(showData.ShowAddProficiencyResult, _proficiencyTemplate, _proficiencyTrans,
                             [](const auto& gain, ExploreProficiencyLine& line) { line.SetData(*gain); });
    _heroCells.Fill(ExploreFacts::HeroIdsOf(showData.LastHeroIds), _heroCellTemplate, _heroTrans, [&](uint32_t id, ExploreHeroObj& cell) {
        cell.SetData(id, showData.Xml);
        cell.Show(Tables().Hero.Find(id) && Tables().HeroBook.Find(id));
    });
    UpdateButtons(showData);
}

void ExploreResultWnd::UpdateButtons(const ShowData& showData) {
    const bool canStop = !HasNext() && showData.DataIsRuning;
    _nextBtn->Show(HasNext());
    _closeBtn->Show(!HasNext());
    _goAgainBtn->Show(!HasNext() && showData.XmlOpen && !showData.DataIsRuning);
    _stopBtn->Show(canStop);
    _closeBtnText->text = GetString(canStop ? kKeepWaiting : kClose);
}

void ExploreResultWnd::Leave(Action<> action) {
    action();
    Close();
}

}  // namespace game
