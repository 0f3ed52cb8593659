#include "ui/platform/marivel/APIUtil.h"

#include "engine/log/Log.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"

namespace game::novakit {

RECORD_FIELDS("ProfileResult.user_info", ProfileResult::UserInfo, birthday, country, free_coins, gender, user_id, hobbies, coins, nickname,
              account_status, account)
RECORD_FIELDS("ProfileResult.ProfileData", ProfileResult::ProfileData, result, server_time, user_info)

namespace {

struct PostAnswer {
    Text result = "-1", reason, jwt;
    bool is_bound = false;
    RECORD(PostAnswer)
};
RECORD_FIELDS("Novakit.PostAnswer", PostAnswer, result, reason, jwt, is_bound)

void Trace(const Text& line) {
    if (Platform::IsDebugBuild()) Log::Info(line);
}

HttpOptions OptionsWith(Fields headers, const Text& authorization) {
    constexpr uint64_t kLargestAnswer = 1 << 20;
    // A line break would begin a header of its own.
    if (!authorization.IsEmpty()) headers.Add({"Authorization", authorization.Replace("\r", "").Replace("\n", "")});
    return {.Headers = std::move(headers), .SizeLimit = kLargestAnswer};
}

}  // namespace

Text RawResponse::Read(const TypeInfo& type, void* record) const {
    if (!Exception.IsEmpty()) return Exception;
    try {
        ReadJson(Data, type, record);
        return "";
    } catch (const Error&) {
        return "The answer cannot be read.";  // the error's own words may quote it
    }
}

Text APIUtil::Query(const Fields& fields) {
    Text query = "";
    for (const auto& [name, value] : fields) query += Format("{0}{1}={2}", query.IsEmpty() ? "" : "&", name, Url::Encode(value));
    return query;
}

HttpRequest APIUtil::Get(const Text& url, const Fields& fields, const Text& authorization) {
    Trace("[GET] " + WithoutQuery(url));
    return Http::Get(fields.IsEmpty() ? url : url + "?" + Query(fields), OptionsWith({}, authorization));
}

HttpRequest APIUtil::Post(const Text& url, const Fields& fields, const Text& authorization, Fields headers) {
    Trace("[POST] " + WithoutQuery(url));
    const std::string form(Query(fields));
    return Http::Post(url, Bytes(form.begin(), form.end()), "application/x-www-form-urlencoded; charset=UTF-8",
                      OptionsWith(std::move(headers), authorization));
}

RawResponse APIUtil::Response(const HttpRequest& request) {
    Trace(Format("Response Status Code:{0}", request.Status()));
    if (!request.Error().IsEmpty()) Trace("Error:" + request.Error());
    return {.StatusCode = request.Status(), .Data = request.Text(), .Exception = request.Error()};
}

ProfileResult ProfileResult::From(const RawResponse& response) {
    ProfileData data;
    if (Text exception = response.Read(data); !exception.IsEmpty()) return {.Exception = exception};
    return {.Data = data};
}

PostResult PostResult::From(const RawResponse& response) {
    PostAnswer answer;
    if (Text exception = response.Read(answer); !exception.IsEmpty()) return {.Exception = exception};
    return {.Result = answer.result, .Reason = answer.reason, .Token = answer.jwt, .IsBound = answer.is_bound};
}

}  // namespace game::novakit
