#pragma once

#include "tests/client/HomeCheck.h"
#include "tests/driver/Driver.h"

#include <iosfwd>

namespace server {
struct GameServerOptions;
}

namespace game {

/// Plays the whole client, from the splash on, by a script of one verb a line; docs/testing.md lists the verbs.
class Walk final : public Driver {
public:
    /// Plays on the packed content of a folder. Pictures go into the folder `pictures`, lists and failures to `out`.
    Walk(Text packed, Text pictures, std::ostream& out);
    ~Walk() override;

    /// False when a line has failed. Then it has told which, why and what was on the screen, and has saved "failed.png".
    bool Play(const Text& file);
    /// Plays the lines that `next` makes up, until it returns none. Each is added to the file before it is played.
    bool Improvise(const Text& file, const std::function<std::optional<Text>()>& next);

protected:
    bool IsWaiting() override;

private:
    using Words = Array<Text>;
    struct Verb;
    struct Surroundings;

    DateTime _begin;
    Text _packed, _pictures;
    std::ostream& _out;
    Text _player = "new";
    Array<Text> _files;  // that are being played, the innermost last
    std::unique_ptr<Surroundings> _surroundings;
    HomeCheck _home;

    /// The words of a line. Blanks part them, except between double quotes; a "#" before a word begins a comment.
    static Array<Text> Split(const Text& line);
    static std::span<const Verb> Verbs();
    /// False when `play` throws or the client has quit, which is told.
    bool Try(const std::function<void()>& play);
    void PlayFile(const Text& file);
    void PlayLine(const Text& line, int number);
    void PlayWords(const Words& words);
    void CheckLog();
    void CheckHome();
    void Start(server::GameServerOptions options);
    /// Ends the client and the servers, and starts both on what they have saved. The servers' clock has gone on by `later`.
    void StartAgain(TimeSpan later);
    void WaitFor(const Text& failure, double seconds, const std::function<bool()>& isSo);
};

}  // namespace game
