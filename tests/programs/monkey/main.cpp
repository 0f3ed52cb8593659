#include "core/Window.h"
#include "engine/platform/Files.h"
#include "tests/client/Walk.h"
#include "tests/programs/monkey/BlankPictures.h"
#include "tests/programs/monkey/Monkey.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <regex>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

// monkey PACKED FOLDER JOBS SECONDS SEED   plays rounds side by side until the time is up
// monkey PACKED FOLDER 1 0 SEED            plays one round, the same on every machine

// Noting the whole stack at each allocation takes a tenth of the time. The replay tells it.
extern "C" const char* __asan_default_options() {
    return "malloc_context_size=3";
}

using namespace game;
namespace fs = std::filesystem;

namespace {

constexpr int kOutingsOfARound = 12;
constexpr uint64_t kPressesOfASingleRound = 300;
constexpr rlim_t kLongestRound = 900;  // seconds of processor time, after which it counts as hanging

/// Each round is a process of its own, so that a crash costs only that round. It leaves SEED.walk and SEED.txt, which stay when they
/// tell of a new fault.
class MonkeyRun {
public:
    MonkeyRun(Text packed, Text folder, int seconds)
        : _packed(std::move(packed)), _folder(std::move(folder)), _seconds(seconds), _end(Now() + std::chrono::seconds(seconds)) {
        fs::remove_all(std::string(_folder));
        fs::create_directories(std::string(_folder));
    }

    void Play(size_t jobs, int seed) {
        std::map<pid_t, int> rounds {{Begin(seed), seed}};
        const auto beginNext = [&] {
            ++seed;
            rounds[Begin(seed)] = seed;
        };
        while (!rounds.empty()) {
            while (rounds.size() < jobs && Now() < _end) beginNext();
            int status = 0;
            const int ended = rounds.extract(wait(&status)).mapped();
            if (status == 0 || !NoteFault(ended, status)) Discard(ended);
            if (rounds.empty() && Now() < _end) beginNext();
        }
    }

    /// True without faults.
    bool Report() const {
        for (const auto& [kind, fault] : _faults) std::cout << Format("{0} times: {1}\n", fault.Count, fault.Told);
        const Array<Text> unseen = _experience.UnseenWindows();
        std::ofstream list(std::string(_folder + "/unseen.txt"));
        for (const Text& name : unseen) list << name << '\n';
        const size_t all = Window::Kinds().size();
        std::cout << Format("{0} presses, {1} of {2} windows, {3} faults\n", _experience.Presses(), all - unseen.Count(), all,
                            _faults.size());
        return _faults.empty();
    }

private:
    struct Fault {
        Text Told;
        int Count = 0;
    };

    const Text _packed, _folder;
    const int _seconds;
    const std::chrono::steady_clock::time_point _end;
    Experience& _experience = Experience::MakeShared();
    std::map<std::string, Fault> _faults;

    static std::chrono::steady_clock::time_point Now() { return std::chrono::steady_clock::now(); }
    Text PathOf(int seed, const char* ending) const { return Format("{0}/{1}{2}", _folder, seed, Text(ending)); }

    pid_t Begin(int seed) {
        std::cout.flush();
        const pid_t child = fork();
        if (child < 0) throw IoError("No process can be started.");
        if (child == 0) std::exit(PlayRound(seed) ? 0 : 1);
        return child;
    }

    bool PlayRound(int seed) {
        const rlimit limit {kLongestRound, kLongestRound + 1};
        setrlimit(RLIMIT_CPU, &limit);
        if (!std::freopen(std::string(PathOf(seed, ".txt")).c_str(), "w", stdout)) return false;
        dup2(STDOUT_FILENO, STDERR_FILENO);
        auto isEnough = [&](int outings) {
            return _seconds == 0 ? _experience.Presses() >= kPressesOfASingleRound : outings >= kOutingsOfARound || Now() > _end;
        };
        // The single round does not change with the walks.
        const Array<Trail> trails = _seconds == 0 ? Array<Trail>() : Trail::ReadAll("tests/walks");
        Monkey monkey(seed, _experience, fs::relative("tests/walks/parts", std::string(_folder)).string(), trails, isEnough);
        Walk walk(_packed, PathOf(seed, ""), std::cout);
        return walk.Improvise(PathOf(seed, ".walk"), [&] { return monkey.NextLine(); });
    }

    /// The sanitizer's summary, or else what follows the walk's failed line.
    Text Headline(int seed, int status) const {
        const Array<Text> lines = Text(AsText(ReadFile(PathOf(seed, ".txt")))).Split("\n", true);
        if (WIFSIGNALED(status) && WTERMSIG(status) == SIGXCPU) return "It hangs.";
        Text headline = "It has crashed.";
        for (uint32_t i = 0; i < lines.Count(); ++i) {
            if (lines[i].StartsWith("SUMMARY: ")) return lines[i];
            if (lines[i].Contains(".walk:") && i + 1 < lines.Count()) headline = lines[i + 1];
            if (lines[i].StartsWith("On the screen:") && headline.Contains("not the home screen")) headline += " " + lines[i];
        }
        return headline;
    }

    /// False when the fault is known already.
    bool NoteFault(int seed, int status) {
        const Text headline = Headline(seed, status);
        Fault& fault = _faults[std::regex_replace(std::string(headline), std::regex("[0-9]+"), "")];
        if (++fault.Count > 1) return false;
        fault.Told = Format("{0}\n    ./dev play {1}", headline, PathOf(seed, ".walk"));
        std::cout << "Found: " << fault.Told << std::endl;
        return true;
    }

    void Discard(int seed) const {
        for (const char* ending : {"", ".walk", ".txt"}) fs::remove_all(std::string(PathOf(seed, ending)));
    }
};

}  // namespace

int main(int count, char** arguments) {
    int jobs, seconds, seed;
    if (count != 6 || !TryParse(arguments[3], jobs) || !TryParse(arguments[4], seconds) || !TryParse(arguments[5], seed)) {
        std::cerr << "monkey PACKED FOLDER JOBS SECONDS SEED\n";
        return 2;
    }
    LeavePicturesBlank();
    MonkeyRun run(arguments[1], arguments[2], seconds);
    run.Play(std::max(jobs, 1), seed);
    return run.Report() ? 0 : 1;
}
