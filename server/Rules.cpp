#include "server/GameServer.h"

namespace server {

namespace {

void SendPlayer(const Session& session) {
    for (const Ref<ProtocolBase>& message : session.Server().Player().Messages()) session.Send(message);
}

Ref<M2C_ClientLogin> Login(const Session& session, const Ref<C2M_ClientLogin>& request) {
    if (request->ProtocolHash != session.Server().ProtocolHash()) {
        return New<M2C_ClientLogin>({.Result = ClientLoginResult::RejectProtocolMismatch});
    }
    Player& player = session.Server().Player();
    Ref<M2C_ClientLogin> login = player.Get<M2C_ClientLogin>();
    bool isNew = login->Data->Account.IsEmpty();
    if (isNew) login->Data->Account = request->Account.IsEmpty() ? "player" : request->Account;
    login->Result = isNew ? ClientLoginResult::SuccessNew : ClientLoginResult::Success;
    login->ServerTime = login->Data->LoginTime = DateTime::UtcNow();
    login->Data->LoginCheckKey = Guid::NewGuid();
    login->ResultData = New<LoginResultData>();
    SendPlayer(session);
    return {};
}

Ref<M2C_ClientReconnect> Reconnect(const Session& session, const Ref<C2M_ClientReconnect>& request) {
    const AccountData& account = *session.Server().Player().Account();
    auto refuse = [](ClientReconnectResult why) { return New<M2C_ClientReconnect>({.Result = why}); };
    if (request->ProtocolHash != session.Server().ProtocolHash()) return refuse(ClientReconnectResult::RejectProtocolMismatch);
    if (account.LoginCheckKey.IsEmpty() || request->AccountId != account.UniqueId) return refuse(ClientReconnectResult::RejectSessionNull);
    if (request->LoginCheckKey != account.LoginCheckKey) return refuse(ClientReconnectResult::RejectLoginCheckKey);
    session.Send(New<M2C_ClientReconnect>({.ResultData = New<LoginResultData>()}));
    SendPlayer(session);
    return {};
}

Ref<M2C_CreateRole> CreateRole(const Session& session, const Ref<C2M_CreateRole>& request) {
    const Ref<AccountData>& account = session.Server().Player().Account();
    account->Name = request->Name;
    account->BirthdayMonth = request->Birthday_Month;
    account->BirthdayDay = request->Birthday_Day;
    account->CreateRoleTime = DateTime::UtcNow();
    return New<M2C_CreateRole>({.Result = M2C_CreateRole::ResultType::Success, .UpdateAccount = account});
}

Ref<M2C_GetServerTime> GetServerTime(const Session&, const Ref<C2M_GetServerTime>&) {
    return New<M2C_GetServerTime>({.ServerTime = DateTime::UtcNow()});
}

}  // namespace

std::span<const Rule> Rules() {
    static const Rule rules[] {
        Rule::For<C2M_ClientLogin>(Login),
        Rule::For<C2M_ClientReconnect>(Reconnect),
        Rule::For<C2M_CreateRole>(CreateRole),
        Rule::For<C2M_GetServerTime>(GetServerTime),
    };
    return rules;
}

}  // namespace server
