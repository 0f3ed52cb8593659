#include "engine/http/Transfers.h"

#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"

#include <curl/curl.h>
#include <list>
#include <thread>

namespace engine {

namespace {

using TimePoint = std::chrono::steady_clock::time_point;

template <auto Free>
struct Freer {
    void operator()(auto* object) const { Free(object); }
};
using Easy = std::unique_ptr<CURL, Freer<curl_easy_cleanup>>;
using UrlParts = std::unique_ptr<CURLU, Freer<curl_url_cleanup>>;
using HeaderList = std::unique_ptr<curl_slist, Freer<curl_slist_free_all>>;
using CurlText = std::unique_ptr<char, Freer<curl_free>>;

constexpr unsigned kUrlFlags = CURLU_URLENCODE | CURLU_ALLOW_SPACE | CURLU_NON_SUPPORT_SCHEME;

HttpAnswer Failure(HttpResult result, Text error, int status = 0) {
    return {.Result = result, .Status = status, .Error = std::move(error)};
}

}  // namespace

HttpAnswer Transfer::KeepInStore(const HttpCall& call, HttpAnswer answer) {
    HttpStore* store = call.Options.Store.get();
    if (!store || answer.Result != HttpResult::Success) return answer;
    try {
        store->Keep(answer.Content);
    } catch (const std::exception& error) {
        return Failure(HttpResult::DataError, error.what(), answer.Status);
    }
    return answer;
}

namespace {

class Download {
public:
    Download(std::shared_ptr<Transfer> transfer, Transfer::FinishFunction finish)
        : _transfer(std::move(transfer)), _finish(std::move(finish)), _easy(curl_easy_init()), _url(curl_url()) {
        const HttpCall& call = _transfer->Call;
        CURL* easy = _easy.get();
        curl_url_set(_url.get(), CURLUPART_URL, std::string(call.Address).c_str(), kUrlFlags);
        curl_easy_setopt(easy, CURLOPT_CURLU, _url.get());
        const bool isHere = Url::IsOnThisMachine(call.Address), isSecret = !isHere && call.Address.ToLower().StartsWith("https:");
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, isSecret ? "https" : "http,https");
        curl_easy_setopt(easy, CURLOPT_SSLVERSION, CURL_SSLVERSION_TLSv1_2);  // or newer
        if (isHere) curl_easy_setopt(easy, CURLOPT_PROXY, "");                // whatever the environment says
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_USERAGENT, std::string(_transfer->UserAgent).c_str());
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, _error);
        curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(easy, CURLOPT_XFERINFODATA, this);
        curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, +[](void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t sent) {
            static_cast<Download*>(self)->Moved(total, now, sent);
            return 0;
        });
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t count, void* self) {
            return static_cast<Download*>(self)->Take({data, count}) ? count : 0;
        });
        if (call.Method == "HEAD") {
            curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
        } else {
            curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");  // all that the library can unpack
        }
        if (call.Method == "POST") {
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.Content.Count()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, call.Content.begin());
        }
        for (const auto& [name, value] : call.Options.Headers) {
            _headers.reset(curl_slist_append(_headers.release(), std::string(name + ": " + value).c_str()));
        }
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, _headers.get());
    }

    CURL* Easy() const { return _easy.get(); }
    bool IsCancelled() const { return _transfer->IsCancelled(); }
    bool IsTooSlow(TimePoint now) const {
        return std::chrono::duration<double>(now - _lastByte).count() > _transfer->Call.Options.TimeLimit;
    }
    void FailAsTooSlow() { _finish(Failure(HttpResult::ConnectionError, "The request timed out.")); }

    void Finish(CURLcode code) {
        long status = 0;
        curl_easy_getinfo(Easy(), CURLINFO_RESPONSE_CODE, &status);
        HttpAnswer answer {.Status = static_cast<int>(status), .Headers = ReadHeaders()};
        if (_isTooLarge || code == CURLE_BAD_CONTENT_ENCODING) {
            answer.Result = HttpResult::DataError;
            answer.Error = _isTooLarge ? "The answer is too large." : curl_easy_strerror(code);
        } else if (code != CURLE_OK) {
            answer.Result = HttpResult::ConnectionError;
            answer.Error = *_error ? _error : curl_easy_strerror(code);
        } else {
            answer.Content = Bytes(_content.begin(), _content.end());
            if (status >= 400) {
                answer.Result = HttpResult::StatusError;
                answer.Error = Format("The server answered with status {0}.", status);
            } else {
                answer = Transfer::KeepInStore(_transfer->Call, std::move(answer));
            }
        }
        _finish(std::move(answer));
    }

private:
    std::shared_ptr<Transfer> _transfer;
    Transfer::FinishFunction _finish;
    engine::Easy _easy;
    UrlParts _url;
    HeaderList _headers;
    std::string _content;
    TimePoint _lastByte = std::chrono::steady_clock::now();
    curl_off_t _moved = 0;
    bool _isTooLarge = false;
    char _error[CURL_ERROR_SIZE] {};

    bool Take(std::string_view bytes) {
        _isTooLarge = _content.size() + bytes.size() > _transfer->Call.Options.SizeLimit;
        if (!_isTooLarge) _content += bytes;
        return !_isTooLarge;
    }
    void Moved(curl_off_t total, curl_off_t received, curl_off_t sent) {
        _transfer->Total = static_cast<uint64_t>(total);
        _transfer->Received = static_cast<uint64_t>(received);
        if (_moved != received + sent) _lastByte = std::chrono::steady_clock::now();
        _moved = received + sent;
    }
    Array<HttpHeader> ReadHeaders() const {
        Array<HttpHeader> headers;
        auto after = [&](curl_header* header) { return curl_easy_nextheader(Easy(), CURLH_HEADER, -1, header); };
        for (curl_header* at = after(nullptr); at; at = after(at)) headers.Add({at->name, at->value});
        return headers;
    }
};

// After "file://" comes a plain path. An address library may have encoded it, so that is tried next.
HttpAnswer ReadLocal(Transfer& transfer) {
    Text path = transfer.Call.Address.View().substr(std::string_view("file://").size());
    Bytes content = ReadFile(path);
    if (content.IsNull()) content = ReadFile(Url::Decode(path));
    if (content.IsNull()) return Failure(HttpResult::StatusError, Format("There is no file '{0}'.", path), 404);
    if (content.Count() > transfer.Call.Options.SizeLimit) return Failure(HttpResult::DataError, "The file is too large.");
    HttpAnswer answer {.Headers = {{"Content-Length", Format("{0}", content.Count())}}};
    transfer.Total = transfer.Received = content.Count();
    if (transfer.Call.Method == "HEAD") return answer;
    answer.Content = std::move(content);
    return Transfer::KeepInStore(transfer.Call, std::move(answer));
}

// The answer from the store or a local file; none when the network is needed.
std::optional<HttpAnswer> FindHere(Transfer& transfer) {
    if (HttpStore* store = transfer.Call.Options.Store.get()) {
        if (Bytes content = store->Find(); !content.IsNull()) {
            transfer.Total = transfer.Received = content.Count();
            return HttpAnswer {.Content = std::move(content)};
        }
    }
    if (transfer.Call.Address.ToLower().StartsWith("file://")) return ReadLocal(transfer);
    return {};
}

// The thread that downloads: one serves all transfers, which share their connections.
class Loop {
public:
    static Loop& Get() {
        static Loop loop;
        return loop;
    }

    void Add(std::shared_ptr<Transfer> transfer, Transfer::FinishFunction finish) {
        {
            std::lock_guard lock(_mutex);
            _fresh.emplace_back(std::move(transfer), std::move(finish));
        }
        Wake();
    }
    void Wake() { curl_multi_wakeup(_multi); }

private:
    using Fresh = std::pair<std::shared_ptr<Transfer>, Transfer::FinishFunction>;

    CURLM* _multi;
    std::mutex _mutex;
    std::vector<Fresh> _fresh;
    std::list<Download> _downloads;
    std::atomic<bool> _isEnding = false;
    std::thread _thread;

    Loop() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = curl_multi_init();
        _thread = std::thread([this] { Run(); });
    }
    ~Loop() {
        _isEnding = true;
        Wake();
        _thread.join();
        curl_multi_cleanup(_multi);
        curl_global_cleanup();
    }

    void Run() {
        while (!_isEnding) {
            int running = 0, left = 0;
            for (Fresh& fresh : TakeFresh()) Begin(fresh);
            curl_multi_perform(_multi, &running);
            while (CURLMsg* message = curl_multi_info_read(_multi, &left)) {
                if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
            }
            DropDead();
            curl_multi_poll(_multi, nullptr, 0, _downloads.empty() ? 60'000 : 100, nullptr);
        }
        RemoveIf([](Download&) { return true; });
    }
    std::vector<Fresh> TakeFresh() {
        std::lock_guard lock(_mutex);
        return std::exchange(_fresh, {});
    }
    void Begin(Fresh& fresh) {
        auto& [transfer, finish] = fresh;
        if (transfer->IsCancelled()) return;
        if (auto answer = FindHere(*transfer)) return finish(std::move(*answer));
        Download& download = _downloads.emplace_back(std::move(transfer), std::move(finish));
        curl_multi_add_handle(_multi, download.Easy());
    }
    void End(CURL* easy, CURLcode code) {
        RemoveIf([&](Download& download) {
            if (download.Easy() != easy) return false;
            if (!download.IsCancelled()) download.Finish(code);
            return true;
        });
    }
    void DropDead() {
        auto now = std::chrono::steady_clock::now();
        RemoveIf([&](Download& download) {
            if (download.IsCancelled()) return true;
            if (!download.IsTooSlow(now)) return false;
            download.FailAsTooSlow();
            return true;
        });
    }
    template <class F>
    void RemoveIf(F isOver) {
        std::erase_if(_downloads, [&](Download& download) {
            if (!isOver(download)) return false;
            curl_multi_remove_handle(_multi, download.Easy());
            return true;
        });
    }
};

}  // namespace

void Transfer::Start(std::shared_ptr<Transfer> transfer, FinishFunction finish) {
    transfer->_isStarted = true;
    Loop::Get().Add(std::move(transfer), std::move(finish));
}

void Transfer::Cancel() {
    if (!_isCancelled.exchange(true) && _isStarted) Loop::Get().Wake();
}

Text Url::Resolve(std::string_view base, std::string_view reference) {
    UrlParts url(curl_url());
    char* text = nullptr;
    for (std::string_view part : {base, reference}) {
        if (!part.empty() && curl_url_set(url.get(), CURLUPART_URL, std::string(part).c_str(), kUrlFlags) != CURLUE_OK) return "";
    }
    curl_url_get(url.get(), CURLUPART_URL, &text, 0);
    return CurlText(text).get();
}

Text Url::Host(std::string_view address) {
    UrlParts url(curl_url());
    char* text = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, std::string(address).c_str(), kUrlFlags) != CURLUE_OK) return "";
    if (curl_url_get(url.get(), CURLUPART_HOST, &text, CURLU_URLDECODE) != CURLUE_OK) return "";
    return Text(CurlText(text).get()).ToLower();
}

bool Url::IsOnThisMachine(std::string_view address) {
    const Text host = Host(address);
    return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}

Text Url::Query(std::string_view address, std::string_view key) {
    size_t start = address.find('?');
    if (start == std::string_view::npos) return {};
    address = address.substr(0, address.find('#'));
    if (start >= address.size()) return {};
    for (const Text& pair : Text(address.substr(start + 1)).Split("&")) {
        std::string_view name = pair.View().substr(0, pair.View().find('='));
        if (Decode(name) == key) return name.size() == pair.Length() ? Text("") : Decode(pair.View().substr(name.size() + 1));
    }
    return {};
}

// A length of 0 would make the library measure the text itself.

Text Url::Encode(std::string_view text) {
    if (text.empty()) return "";
    return CurlText(curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()))).get();
}

Text Url::Decode(std::string_view text) {
    if (text.empty()) return "";
    int length = 0;
    CurlText decoded(curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length));
    return std::string_view(decoded.get(), static_cast<size_t>(length));
}

}  // namespace engine
