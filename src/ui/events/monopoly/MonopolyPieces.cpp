#include "ui/events/monopoly/MonopolyPieces.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/extensions/WordSprites.h"
#include "engine/animation/StatePlayer.h"
#include "engine/ui/Canvas.h"
#include "rules/events/MonopolyBoard.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/popups/HeroTipWnd.h"

namespace game {

COMPONENT_FIELDS(MonopolyPiece, _heroSD, _ani, _front)
COMPONENT_FIELDS(MonopolyNodeObj, _nodeAtlas, _pic, _startArea, _heroArea, _itemArea, _forwardArea, _backwardArea, _unknownArea, _itemObj,
                 _stepTexts, _tipBtns)
COMPONENT_FIELDS(MonopolyTouchObj)
COMPONENT_FIELDS(MonopolyBonusObj, _heroObj, _mainHeroTag)

static constexpr uint32_t kMystery = 19623, kForward = 19624, kBack = 19625;

void MonopolyPiece::Place(int32_t x, int32_t y, int32_t orderOffset) {
    Object().SetPosition({static_cast<float>(x), static_cast<float>(y), 0});
    _sortingOrder = orderOffset - y;
}

void MonopolyPiece::PlayGet(const Text& kind) {
    _front->Enable(true);
    _ani->Enable(true);
    _ani->Play(kind + "Get");
    _idleAni = kind + "Idle";
}

void MonopolyPiece::EndAni() {
    _ani->Enable(false);
    _front->Enable(false);
}

void MonopolyPiece::PlayIdleAni() {
    if (_idleAni.IsEmpty()) return;
    _front->Enable(false);
    _ani->Enable(true);
    const Text state = std::exchange(_idleAni, Text());
    _ani->Play(state);
}

void MonopolyPiece::ShowHero(uint32_t heroBookId, float scale) {
    _heroSD->SetData(heroBookId, {.Shadow = false});
    _heroSD->Object().SetScale({scale, std::abs(scale), std::abs(scale)});
}

void MonopolyNodeObj::OnCreated() {
    _itemObj->Initialize(&ItemObj::ShowTip);
    for (const Handle<Button>& button : _tipBtns) {
        button->Click.Add({this, [this] {
            if (!_tip.IsEmpty()) AlertMessage::Create(_tip);
        }});
    }
}

void MonopolyNodeObj::SetData(Row<ActivityRewardMonopolyNodeSetting> xml) {
    Xml = xml;
    Place(xml->PosX, xml->PosY);
    SetSprite(_pic, _nodeAtlas, xml->Pic, {.NativeSize = true});
}

MonopolyNodeObj::Sign MonopolyNodeObj::SignNow() const {
    const int32_t parameter = MonopolyEvent::Of(*Xml, Service<Character>().MainHeroBookId()).Parameter1;
    switch (Xml->NodeType) {
        case MonopolyNodeType::未知: return Sign::Unknown;
        case MonopolyNodeType::起點: return Sign::Start;
        case MonopolyNodeType::角色: return Sign::Hero;
        default: break;
    }
    if (Xml->EventType == MonopolyEventType::道具) return Sign::Item;
    if (Xml->EventType != MonopolyEventType::移動 || parameter == 0) return Sign::None;
    return parameter > 0 ? Sign::Forward : Sign::Backward;
}

void MonopolyNodeObj::ShowSign(Sign sign) {
    const std::pair<Sign, Handle<SceneObject>> areas[] {{Sign::Start, _startArea},       {Sign::Hero, _heroArea},
                                                        {Sign::Item, _itemArea},         {Sign::Forward, _forwardArea},
                                                        {Sign::Backward, _backwardArea}, {Sign::Unknown, _unknownArea}};
    for (const auto& [of, area] : areas) area->Show(of == sign);
}

void MonopolyNodeObj::UpdateData() {
    const MonopolyEvent found = MonopolyEvent::Of(*Xml, Service<Character>().MainHeroBookId());
    const Sign sign = SignNow();
    ShowSign(sign);
    _tip = "";
    switch (sign) {
        case Sign::Unknown: _tip = GetString(kMystery); break;
        case Sign::Forward: _tip = FormatString(kForward, found.Parameter1); break;
        case Sign::Backward: _tip = FormatString(kBack, -found.Parameter1); break;
        case Sign::Item:
            _itemObj->SetData(Tables().Item.Find(uint32_t(found.Parameter1)), uint32_t(found.Parameter2));
            _itemObj->ShowRank(false);
            break;
        case Sign::Hero: {
            uint32_t hero = 0;
            float scale = 1;
            TryParse(Xml->NodeParam1, hero);
            TryParse(Xml->NodeParam2, scale);
            ShowHero(hero, scale);
            break;
        }
        default: break;
    }
    for (const Handle<Label>& text : _stepTexts) text->text = Format("{0}", std::abs(found.Parameter1));
}

void MonopolyNodeObj::PlayAni(uint32_t oldCycle, uint32_t newCycle) {
    switch (SignNow()) {
        case Sign::Unknown: return PlayGet("Unknown");
        case Sign::Item: return PlayGet("Item");
        case Sign::Forward: return PlayGet("Forward");
        case Sign::Backward: return PlayGet("Backward");
        case Sign::Start:
            if (oldCycle < newCycle) PlayGet("Start");
            return;
        case Sign::Hero:
            PlayGet("Hero");
            if (!Xml->NodeParam3.IsEmpty()) _heroSD->PlayAniToWait(0, Xml->NodeParam3);
            return;
        default: return;
    }
}

void MonopolyTouchObj::SetData(Row<ActivityRewardMonopolyTouchSetting> xml) {
    Xml = xml;
    Place(xml->PosX, xml->PosY, xml->OrderOffset);
    _heroSD->ClickAction = {this, [this] { OnTouch(*this); }};
}

void MonopolyTouchObj::UpdateData(const Ref<ActivityRewardTouchData>& touchData) {
    bool touched = false;
    const bool isOpen = Xml->IsOpen(GData::ServerTime(), touchData ? touchData->TouchTime : DateTime(), ResetTime(), touched);
    Show(isOpen && !touched);
    if (isOpen && !touched) ShowHero(Xml->HeroId, Xml->Scale);
}

void MonopolyTouchObj::PlayAni() {
    PlayGet("Hero");
    if (!Xml->TouchAni.IsEmpty()) _heroSD->PlayAniToWait(0, Xml->TouchAni);
}

void MonopolyBonusObj::SetData(Row<HeroSetting> hero) {
    _heroObj->Initialize([](HeroObj& icon, Icon::ActionType type) {
        if (type == Icon::ActionType::Click && icon.Xml) HeroTipWnd::Create(icon.Xml, /*lv=*/0);
    });
    _heroObj->SetData(hero);
    _heroObj->SetMaskActive(!Service<HeroManager>().GetHero(hero->Id));
    _mainHeroTag->Show(hero->Id == Service<Character>().MainHeroBookId());
}

}  // namespace game
