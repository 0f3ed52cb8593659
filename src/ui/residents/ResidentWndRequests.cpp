// The requests about the rooms, and their replies.

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Residents.h"
#include "rules/residents/ResidentRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ResidentManager.h"
#include "ui/residents/ResidentFacts.h"
#include "ui/residents/ResidentObj.h"
#include "ui/residents/ResidentResultWnd.h"
#include "ui/residents/ResidentSelectHeroWnd.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

namespace {

constexpr uint32_t kOpenRoom = 27311, kPriceText = 27312;

/// Shows the name of a refusal's code to the player. False for a success.
template <class Reply>
bool ShowError(const Ref<Reply>& reply) {
    static const ResultTexts<Reply> names(Others::MemberName, {});
    return names.ShowError(reply);
}

}  // namespace

void ResidentWnd::InfoControlCallBack(InfoControl::ActionType actionType) {
    using enum InfoControl::ActionType;
    if (actionType == MapClick) return this->MapClick();
    if (!_selectResidentObj) return;
    const Row<ResidentSetting> xml = _selectResidentObj->Xml;
    switch (actionType) {
        case SelectHero: return SelectHeroDo(xml);
        case GetAward: return SendResidentGetAward({xml->Id});
        case ManagerList: return ResidentRoomInfoWnd::Create(GetOpenResident(), {this, &ResidentWnd::ResidentRoomInfoWndCalback});
        case GoAll: return SendResidentGoAll(ResidentFacts::RoomsToFill(GetOpenResident()));
        default: return SendResidentGetAward(ResidentFacts::RoomsToClaim(GetOpenResident()));
    }
}

void ResidentWnd::ResidentRoomInfoWndCalback(ResidentRoomInfoWnd::ActionType actionType, ResidentRoomInfoWnd& wnd,
                                             const Array<uint32_t>& residentIds) {
    if (residentIds.IsEmpty()) return;
    _roomInfoWnd = wnd;
    using enum ResidentRoomInfoWnd::ActionType;
    if (actionType == SelectHero) return SelectHeroDo(Tables().Resident.Find(residentIds.First()));
    if (actionType == GetAward) return SendResidentGetAward(residentIds);
    SendResidentGoAll(residentIds);
}

void ResidentWnd::SelectHeroDo(Row<ResidentSetting> xml) {
    if (!xml) return;
    if (const Text lock = ResidentFacts::LockText(*xml, {.Level = 27302, .Stage = 27301}); !lock.IsEmpty()) {
        AlertWnd::Create({}, lock);
        return;
    }
    if (ResidentFacts::IsForSale(*xml)) return CheckToSendResidentOpen(xml);
    const Ref<ResidentData> stay = Service<ResidentManager>().GetData(xml->Id);
    auto choose = [this, xml](const Array<Guid>& heroIds, ResidentSelectHeroWnd& wnd) {
        _selectHeroWnd = wnd;
        SendHeroes(xml, heroIds);
    };
    ResidentSelectHeroWnd::Create(xml, stay ? stay->HeroIds : Empty, {this, choose});
}

/// Without heroes it ends the stay. Heroes who move in cannot leave for a while, so the player is asked first.
void ResidentWnd::SendHeroes(Row<ResidentSetting> xml, const Array<Guid>& heroIds) {
    if (heroIds.IsEmpty()) {
        const bool isRunning = ResidentFacts::IsRunning(Service<ResidentManager>().GetData(xml->Id));
        if (isRunning) Ask(this, New<C2M_ResidentCancel>({.ResidentId = xml->Id}), &ResidentWnd::ResidentCancelRecv, _busy);
        return;
    }
    auto send = [this, xml](const Array<Guid>& confirmed, ResidentAlertWnd& wnd) {
        _alertWnd = wnd;
        Ask(this, New<C2M_ResidentStart>({.ResidentId = xml->Id, .HeroIds = confirmed}), &ResidentWnd::ResidentStartRecv, _busy);
    };
    ResidentAlertWnd::Create(xml, heroIds, {this, send});
}

void ResidentWnd::CheckToSendResidentOpen(Row<ResidentSetting> xml) {
    const auto offer = [xml](int64_t cost) {
        return Format("{0}\n{1}\n{2}", xml->Name, ResidentFacts::EarningsText(*xml),
                      FormatString(kPriceText, ItemName(MoneyItemId()), cost));
    };
    const auto buyMoney = [] {
        ShopWnd::Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyMoney_ShopTabId), ReturnTo(&ResidentWnd::Create));
    };
    const auto open = [this, xml] { Ask(this, New<C2M_ResidentOpen>({.ResidentId = xml->Id}), &ResidentWnd::ResidentOpenRecv, _busy); };
    AlertCostWnd::Create(MoneyItemId(), xml->OpenNeedMoney, GetString(kOpenRoom), {this, offer}, buyMoney, {this, open});
}

void ResidentWnd::SendResidentGetAward(const Array<uint32_t>& selectIds) {
    if (!selectIds.IsEmpty()) Ask(this, New<C2M_ResidentGetAward>({.ResidentIds = selectIds}), &ResidentWnd::ResidentGetAwardRecv, _busy);
}

void ResidentWnd::SendResidentGoAll(const Array<uint32_t>& selectIds) {
    const Array<Ref<ResidentGoData>> datas = ResidentFacts::PlanGoAll(selectIds);
    if (datas.IsEmpty()) return AlertMessage::Create(GetString(TextId("Roster.NobodyCanGo")));
    Ask(this, New<C2M_ResidentGoAll>({.Datas = datas}), &ResidentWnd::ResidentGoAllRecv, _busy);
}

void ResidentWnd::UpdateRooms(const Array<Ref<ResidentData>>& changed) {
    _infoControl->SetData();
    for (const Handle<ResidentObj>& room : _residentObjs) {
        if (std::ranges::find(changed, room->Xml->Id, &ResidentData::ResidentId) != changed.end()) room->SetData();
    }
    if (_roomInfoWnd) _roomInfoWnd->RecvUpdate();
}

void ResidentWnd::RenewRooms() {
    for (const Handle<ResidentObj>& room : _residentObjs) {
        const auto sign = _costBtns.find(room->Xml->Id);
        if (sign != _costBtns.end() && !ResidentFacts::IsForSale(*room->Xml)) {
            sign->second->Object().Destroy();
            _costBtns.erase(sign);
            room->SetData();
            room->SetBtnAndLabeleActive(room->ObjOpenUse && !_selectResidentObj);
        } else if (room->ObjOpenUse) {
            room->Renew();
        }
    }
    _infoControl->SetData();
}

void ResidentWnd::ResidentStartRecv(Ref<M2C_ResidentStart> reply) {
    if (ShowError(reply)) return;
    if (_alertWnd) _alertWnd->CloseWnd();
    if (_selectHeroWnd) _selectHeroWnd->CloseWnd();
    UpdateRooms(reply->UpdateResidents);
}

void ResidentWnd::ResidentCancelRecv(Ref<M2C_ResidentCancel> reply) {
    if (ShowError(reply)) return;
    if (_selectHeroWnd) _selectHeroWnd->CloseWnd();
    UpdateRooms(reply->UpdateResidents);
}

void ResidentWnd::ResidentGetAwardRecv(Ref<M2C_ResidentGetAward> reply) {
    if (ShowError(reply)) return;
    UpdateRooms(reply->UpdateResidents);
    if (reply->ResidentShowResult.Count() == 1) return ResidentResultWnd::Create(reply);
    ResidentResultAllWnd::Create(reply);
}

void ResidentWnd::ResidentGoAllRecv(Ref<M2C_ResidentGoAll> reply) {
    if (!ShowError(reply)) UpdateRooms(reply->UpdateResidents);
}

void ResidentWnd::ResidentOpenRecv(Ref<M2C_ResidentOpen> reply) {
    if (ShowError(reply)) return;
    RenewRooms();
    if (!_roomInfoWnd) return;
    _roomInfoWnd->RecvUpdate();
    if (!reply->UpdateResidents.IsEmpty()) SelectHeroDo(Tables().Resident.Find(reply->UpdateResidents.First()->ResidentId));
}

}  // namespace game
