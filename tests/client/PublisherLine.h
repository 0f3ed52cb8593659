#pragma once

#include "core/Prelude.h"
#include "engine/http/Http.h"

namespace server {
class Publisher;
}

namespace game {

/// While it lives, the publisher's pages are visited without a browser or a socket, and lead back at once.
class PublisherLine {
public:
    explicit PublisherLine(const server::Publisher& publisher);
    ~PublisherLine();
    PublisherLine(const PublisherLine&) = delete;
    PublisherLine& operator=(const PublisherLine&) = delete;

    /// For an `Http::Script`; none for a call that is not for the publisher.
    std::optional<HttpAnswer> Answer(const HttpCall& call);
    /// Whether the client has yet to take something that the publisher said.
    bool IsBusy() const;

private:
    const server::Publisher& _publisher;
    uint64_t _busyUntil = 0;  // a frame
};

}  // namespace game
