#pragma once

#include "core/Prelude.h"
#include "engine/http/Http.h"

namespace game::novakit {

using Fields = Array<HttpHeader>;

struct RawResponse {
    int StatusCode = 0;
    Text Data;
    Text Exception;  // why the request has failed; empty if it has not

    /// Reads the JSON into a record. Returns why that or the request has failed; empty if neither has.
    template <class T>
    Text Read(T& record) const {
        return Read(TypeOf<T>(), &record);
    }

private:
    Text Read(const TypeInfo& type, void* record) const;
};

/// Requests to the publisher: `RawResponse answer = APIUtil::Response(co_await APIUtil::Get(...));` Headers, bodies and queries are never
/// logged: they may hold a token or a password.
struct APIUtil {
    /// "a=1&b=2", with the values escaped.
    static Text Query(const Fields& fields);
    static HttpRequest Get(const Text& url, const Fields& fields = {}, const Text& authorization = {});
    static HttpRequest Post(const Text& url, const Fields& fields, const Text& authorization, Fields headers = {});
    static RawResponse Response(const HttpRequest& request);
};

/// The "result" of a request that has worked.
inline constexpr Text kResultOk = "0000";

struct ProfileResult {
    struct UserInfo {
        Text birthday, country, free_coins, gender, user_id, hobbies, coins, nickname, account_status;
        Text account;  // empty for a guest
        RECORD(UserInfo)
    };
    struct ProfileData {
        Text result, server_time;
        Ref<UserInfo> user_info;
        RECORD(ProfileData)
    };

    Text Exception;
    std::optional<ProfileData> Data;

    static ProfileResult From(const RawResponse& response);
    bool IsSuccess() const { return Exception.IsEmpty() && Data && Data->result == kResultOk; }
};

struct BindProfileResult {
    Text Exception;
    std::optional<ProfileResult::ProfileData> Data;
    bool IsSuccess = false;  // the account was bound and the profile read
};

struct LogoutResult {
    Text Exception;
    bool IsSuccess = false;  // false when another page has replaced the logout page
};

/// The answer to any of the POST requests. What it lacks keeps these values.
struct PostResult {
    Text Exception;
    Text Result = "-1", Reason, Token;
    bool IsBound = false;

    static PostResult From(const RawResponse& response);
    bool IsSuccess() const { return Exception.IsEmpty() && Result == kResultOk; }
};
using LoginResult = PostResult;
using AccountBindGameResult = PostResult;
using AccountLoginBindGameResult = PostResult;
using CheckBindGameStatusResult = PostResult;

}  // namespace game::novakit
