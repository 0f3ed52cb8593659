#pragma once

#include "core/Game.h"
#include "core/alerts/AlertWnd.h"
#include "network/ProtocolHandler.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "settings/StringSetting.h"
#include "tests/driver/BareClient.h"
#include "tests/rules/Tables.h"

namespace game {

/// Managers and handlers on tables that the test fills. Game time is UTC, and a day begins at five.
class StateClient : public BareClient {
protected:
    static constexpr TimeSpan kReset = TimeSpan::Hours(5);
    /// A Wednesday.
    const DateTime Now {2026, 6, 10, 12, 0, 0, DateTimeKind::Utc};
    const DateTime Today = Now.Date() + kReset, Yesterday = Today - TimeSpan::Seconds(1), Tomorrow = Today + TimeSpan::Days(1);
    GameSettingContext& Rows = Service<GameSettingContext>();
    Owner Subscriber;

    StateClient() {
        GameSettingContext::TimeZone = 0;
        Fill(Rows.EnvironmentVariable, {{EnvironmentVariableDefine::TimeZone, "+00"}, {EnvironmentVariableDefine::TimeReset, "05:00:00"}});
        GData::SetServerTime(Now);
    }

    /// Makes these texts show their id and their argument: "1311: 50".
    void ShowArguments(std::initializer_list<uint32_t> ids) {
        Array<StringSetting> texts;
        for (uint32_t id : ids) texts.Add({{id, Format("{0}: {{0}}", id)}});
        Fill(Rows.String, texts);
    }
    template <class M>
    static void Receive(M message) {
        IProtocolHandler::Find(TypeOf<M>())->HandleBase(New(std::move(message)));
    }
    /// Closes the alert and returns its text; "" when none was open.
    static Text TakeAlert() {
        if (!AlertWnd::Instance) return "";
        Text text = AlertWnd::Instance->CommentText()->text;
        AlertWnd::Instance->SureBtnClick();
        return text;
    }
    static Guid Id(uint8_t number) {
        Guid id;
        id.Bytes[0] = number;
        return id;
    }
    /// One field of each record or row.
    template <class Field>
    static auto Each(const std::ranges::range auto& records, Field field) {
        Array<std::remove_cvref_t<decltype((**records.begin()).*field)>> values;
        for (const auto& record : records) values.Add((*record).*field);
        return values;
    }
};

using Ids = Array<uint32_t>;

}  // namespace game
