#pragma once

#include "core/Prelude.h"
#include "engine/http/Http.h"

namespace server {
class Publisher;
}

namespace game {

/// While it lives, the client reaches the publisher without a browser or a socket, and its pages lead back at once.
class PublisherLine {
public:
    explicit PublisherLine(const server::Publisher& publisher);
    ~PublisherLine();
    PublisherLine(const PublisherLine&) = delete;
    PublisherLine& operator=(const PublisherLine&) = delete;

    /// The answer for an `Http::Script`; none when the call is not for the publisher.
    std::optional<HttpAnswer> Answer(const HttpCall& call);
    /// Whether the client has yet to take the publisher's last answer.
    bool IsBusy() const;

private:
    const server::Publisher& _publisher;
    uint64_t _busyUntil = 0;  // a frame
};

}  // namespace game
