#pragma once

#include "engine/Prelude.h"

#include <span>

namespace engine {

enum class HttpResult : uint8_t {
    Running,
    Success,
    ConnectionError,  // no answer, or half of one
    StatusError,      // an answer with a status of 400 or above
    DataError,        // an answer that is too large or not what it should be
};
ENUM(HttpResult)

struct HttpHeader {
    Text Name, Value;
};

/// Keeps answers between runs. Used on the thread that downloads.
class HttpStore {
public:
    virtual ~HttpStore() = default;
    /// The kept answer; null when the server has to be asked.
    virtual Bytes Find() = 0;
    /// Takes a new answer. If it throws, the request ends as a `DataError`.
    virtual void Keep(const Bytes& content) = 0;
};

struct HttpOptions {
    Array<HttpHeader> Headers;
    double TimeLimit = 30;  // seconds without a new byte
    uint64_t SizeLimit = 1u << 30;
    std::shared_ptr<HttpStore> Store;
};

struct HttpCall {
    Text Method, Address;
    Bytes Content;
    HttpOptions Options;
};
struct HttpAnswer {
    HttpResult Result = HttpResult::Success;
    int Status = 200;
    Bytes Content;
    Array<HttpHeader> Headers;
    Text Error;  // empty for a success
};

/// A request under way: await it, or ask once a frame. It is cancelled when its last copy is gone. Nothing is tried twice; that is the
/// caller's choice.
class HttpRequest {
public:
    HttpRequest() = default;

    bool IsDone() const { return Result() != HttpResult::Running; }
    HttpResult Result() const { return Answer().Result; }
    /// 0 when no answer came.
    int Status() const { return Answer().Status; }
    const NX::Bytes& Bytes() const { return Answer().Content; }
    /// Moves the content out of the request, which has none afterwards.
    NX::Bytes TakeBytes();
    NX::Text Text() const;
    /// The last header of that name, whatever its case; null when there is none.
    NX::Text Header(std::string_view name) const;
    NX::Text Error() const { return Answer().Error; }
    void Cancel();

    // These change while the request runs.
    uint64_t ReceivedBytes() const;
    /// From 0 to 1; 0 until the size is known.
    float Progress() const;

private:
    friend class Http;
    struct State;
    std::shared_ptr<State> _state;

    const HttpAnswer& Answer() const;
};

/// Fetches from http, https and file addresses. Certificates are always checked. A redirect leads only to http and https, and never from
/// https to http, except on this machine.
class Http {
public:
    static HttpRequest Get(Text address, HttpOptions options = {});
    static HttpRequest Head(Text address, HttpOptions options = {});
    static HttpRequest Post(Text address, Bytes content, Text type, HttpOptions options = {});

    /// Answers every request while it lives, in place of the network. For tests.
    class Script {
    public:
        using AnswerFunction = std::function<HttpAnswer(const HttpCall&)>;
        explicit Script(AnswerFunction answer);
        ~Script();
        Script(const Script&) = delete;
        Script& operator=(const Script&) = delete;

    private:
        friend class Http;
        AnswerFunction _answer;
        Script* _outer;
    };

private:
    static HttpRequest Start(HttpCall call);
};

class Url {
public:
    /// The whole address of a link on the page `base`; empty when that is no valid one.
    static Text Resolve(std::string_view base, std::string_view reference);
    /// In small letters; empty when the address has none.
    static Text Host(std::string_view address);
    /// True for an address on this machine, where any of its users may have opened the port.
    static bool IsOnThisMachine(std::string_view address);
    /// One value of the part after "?", decoded; null when the address lacks it.
    static Text Query(std::string_view address, std::string_view key);
    /// As a part of an address: everything but letters, digits and "-._~" becomes "%XX".
    static Text Encode(std::string_view text);
    static Text Decode(std::string_view text);
};

}  // namespace engine
