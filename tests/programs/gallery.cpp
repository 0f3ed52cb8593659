/*
 * Inspects the chosen gallery windows in parallel processes and turns the findings into files and
 * an exit status. main hands the entries either to Exhibition, for pictures, sheets and an index
 * page, or to SaveOutdated, for text files by feature. The work runs in forked children, so
 * results come back only through files in the folder. Each result file first holds a crash
 * message, which finished work overwrites. The order matters: pictures and fault files, then
 * sheets, then the index and the count.
 */
#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "tests/client/gallery/Inspection.h"
#include "tests/client/gallery/Outdated.h"
#include "tests/client/gallery/Sheets.h"

#include <atomic>
#include <filesystem>
#include <iostream>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

// gallery FOLDER JOBS [NAME [LANGUAGE]]   saves pictures, contact sheets and an index page, and prints the faults
// gallery --unlisted                      prints only the windows that have no line
// gallery --outdated FOLDER JOBS [NAME]   writes for each feature what its windows show wrongly when the player changes behind them

using namespace game;

namespace {

using Entries = std::vector<const GalleryEntry*>;

/// Calls `run` for each number below `count`, in several processes: a client takes a whole one. A crash costs only its own call.
void RunSideBySide(size_t count, int jobs, const std::function<void(size_t)>& run) {
    // A fork copies ordinary memory, so the counter lies in a shared mapping: a number that one
    // child has taken is gone for all others, even if that child crashes on it.
    void* shared = mmap(nullptr, sizeof(std::atomic<size_t>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& next = *new (shared) std::atomic<size_t>(0);
    // Ends when every number is taken and every child has been waited for. With 20 calls and 4
    // jobs, four children share the numbers; if the one at number 7 crashes, wait returns, and a
    // new child goes on with the next free number.
    for (int running = 0; running > 0 || next < count;) {
        if (next >= count || running >= std::min<int>(jobs, static_cast<int>(count))) {
            wait(nullptr);
            --running;
            continue;
        }
        const pid_t child = fork();
        if (child < 0) throw IoError("No process can be started.");
        if (child == 0) {
            for (size_t i = next++; i < count; i = next++) Guard("gallery", "run", [&] { run(i); });
            // _exit skips the exit handlers and stream buffers inherited from the parent, which
            // would otherwise run or be printed a second time.
            _exit(0);
        }
        ++running;
    }
}

class Exhibition {
public:
    // Groups all entries, not only those of this run, because the index covers every feature. Only
    // pointers are kept, so the list behind GalleryEntries() has to outlive the exhibition.
    Exhibition(Text folder, int jobs) : _folder(std::move(folder)), _jobs(jobs) {
        for (const GalleryEntry& entry : GalleryEntries()) _features[entry.Feature()].push_back(&entry);
    }

    /// Saves the pictures, sheets and the index, prints the faults and returns their number.
    uint32_t Show(const Entries& entries, const GalleryLook& look) const {
        // Has to come before any child starts: the fault file reports a crash until Save replaces
        // it.
        for (const GalleryEntry* entry : entries) {
            SetAside(*entry);
            WriteFile(FaultFile(*entry), AsBytes("error: the client crashed"));
        }
        RunSideBySide(entries.size(), _jobs, [&](size_t i) { Save(*entries[i], Inspect(*entries[i], look, true)); });
        SaveSheets(entries);
        SaveIndex();
        uint32_t count = 0;
        for (const GalleryEntry* entry : entries) {
            for (const Text& fault : FaultsOf(*entry)) {
                std::cout << entry->Name << ": " << fault << '\n';
                ++count;
            }
        }
        return count;
    }

private:
    static constexpr size_t kPerSheet = 9;
    Text _folder;
    int _jobs;
    std::map<Text, Entries> _features;

    Text PictureOf(const GalleryEntry& entry) const { return Format("{0}/{1}.png", _folder, entry.Name); }
    Text FaultFile(const GalleryEntry& entry) const { return Format("{0}/faults/{1}.txt", _folder, entry.Name); }
    Array<Text> FaultsOf(const GalleryEntry& entry) const { return Text(AsText(ReadFile(FaultFile(entry)))).Split("\n", true); }
    // `first` is the index of the sheet's first entry: 0 gives sheet 1, 9 gives 2 and 18 gives 3.
    static Text SheetName(const Text& feature, size_t first) { return Format("sheets/{0}-{1}.png", feature, first / kPerSheet + 1); }

    /// The picture of the last run, which is kept only where it differs.
    Text EarlierOf(const GalleryEntry& entry) const { return Format("{0}/earlier/{1}.png", _folder, entry.Name); }

    void SetAside(const GalleryEntry& entry) const {
        const std::filesystem::path picture = std::string(PictureOf(entry)), earlier = std::string(EarlierOf(entry));
        // Comes first for the case that there is no current picture to move: otherwise one from an
        // older run would stay and pass for the last one.
        std::filesystem::remove(earlier);
        std::filesystem::create_directories(earlier.parent_path());
        if (std::filesystem::exists(picture)) std::filesystem::rename(picture, earlier);
    }

    // Keeps the earlier picture only if both have the same size and their files differ in some
    // byte. One of another size is dropped.
    void ForgetEqual(const GalleryEntry& entry, std::span<const uint8_t> png) const {
        const std::string earlier(EarlierOf(entry));
        if (!std::filesystem::exists(earlier)) return;
        const Bytes old = ReadFile(Text(earlier));
        const Picture before = Picture::Read(old), now = Picture::Read(png);
        const bool isOtherLook = before.Width() != now.Width() || before.Height() != now.Height();
        if (isOtherLook || std::ranges::equal(old, png)) std::filesystem::remove(earlier);
    }

    // A single frame is saved as it is; several are drawn into one sheet and numbered from 1. The
    // fault file is written last, so that a crash while drawing still leaves the crash message.
    void Save(const GalleryEntry& entry, const Inspection& found) const {
        std::vector<Tile> frames;
        for (const Picture& frame : found.Pictures) frames.push_back({frame, Format("{0}", frames.size() + 1)});
        if (!frames.empty()) {
            const Bytes png = (frames.size() == 1 ? frames[0].Shown : DrawSheet(frames)).ToPng();
            WriteFile(PictureOf(entry), png);
            ForgetEqual(entry, png);
        }
        Text lines = "";
        // FaultsOf takes each line for a fault, so line breaks within one become spaces.
        for (const Fault& fault : found.Faults) lines += fault.ToText().Replace("\n", " ") + "\n";
        WriteFile(FaultFile(entry), AsBytes(lines));
    }

    // Draws only the sheets on which an entry of this run appears; their other tiles come from
    // files of earlier runs. A feature with 20 entries has sheets of 9, 9 and 2, and a run for its
    // 12th entry redraws only the second.
    void SaveSheets(const Entries& changed) const {
        std::vector<std::pair<Text, std::span<const GalleryEntry* const>>> sheets;
        for (const auto& [feature, all] : _features) {
            for (size_t first = 0; first < all.size(); first += kPerSheet) {
                auto shown = std::span(all).subspan(first, std::min(kPerSheet, all.size() - first));
                if (std::ranges::find_first_of(shown, changed) != shown.end()) sheets.emplace_back(SheetName(feature, first), shown);
            }
        }
        RunSideBySide(sheets.size(), _jobs, [&](size_t i) {
            std::vector<Tile> tiles;
            for (const GalleryEntry* entry : sheets[i].second) {
                tiles.push_back({Picture::Read(ReadFile(PictureOf(*entry))), entry->Name, !FaultsOf(*entry).IsEmpty()});
            }
            WriteFile(_folder + "/" + sheets[i].first, DrawSheet(tiles).ToPng());
        });
    }

    void SaveIndex() const {
        Text page = R"(<!doctype html><meta charset="utf-8"><title>Gallery</title>
<style>body{background:#222;color:#eee;font:16px sans-serif} a{color:#9cf} figure{display:inline-block;width:480px;margin:8px;
vertical-align:top} img{width:100%} p{color:#f77}</style>
)";
        page += "<h2>Changed since the last run: now and before</h2>\n";
        for (const auto& [feature, all] : _features) {
            for (const GalleryEntry* entry : all) {
                // ForgetEqual has removed the pictures that did not change, so an existing file
                // marks a change.
                if (!std::filesystem::exists(std::string(EarlierOf(*entry)))) continue;
                page += Format("<div>{0}<br><img style='width:49%' src='{0}.png'> <img style='width:49%' src='earlier/{0}.png'></div>\n",
                               entry->Name);
            }
        }
        for (const auto& [feature, all] : _features) {
            page += Format("<h2>{0}", feature);
            for (size_t first = 0; first < all.size(); first += kPerSheet) {
                page += Format(" <a href='{0}'>sheet</a>", SheetName(feature, first));
            }
            page += "</h2>\n";
            for (const GalleryEntry* entry : all) {
                page += Format("<figure><a href='{0}.png'><img loading='lazy' src='{0}.png'></a>{0}", entry->Name);
                // The ampersand is replaced first: the other way round, the one that stands in for
                // a less-than sign would itself be replaced.
                for (const Text& fault : FaultsOf(*entry)) page += "<p>" + fault.Replace("&", "&amp;").Replace("<", "&lt;") + "</p>";
                page += "</figure>\n";
            }
        }
        WriteFile(_folder + "/index.html", AsBytes(page));
    }
};

uint32_t PrintUnlisted() {
    const Array<Fault> faults = FindUnlisted(GalleryEntries());
    for (const Fault& fault : faults) std::cout << fault.ToText() << '\n';
    return faults.Count();
}

Entries FindEntries(const Text& name) {
    Entries entries;
    for (const GalleryEntry& entry : GalleryEntries()) {
        if (name == "all" || name == entry.Name || name == entry.WindowClass() || name == entry.Feature()) entries.push_back(&entry);
    }
    return entries;
}

// Fills one part file per entry and then joins the parts by feature. A feature's file is written
// anew from the entries of this run alone, even when there are no lines; a crash counts as one
// line.
uint32_t SaveOutdated(const Text& folder, int jobs, const Entries& entries) {
    auto fileOf = [&](const GalleryEntry& entry) { return Format("{0}/parts/{1}.txt", folder, entry.Name); };
    for (const GalleryEntry* entry : entries) WriteFile(fileOf(*entry), AsBytes(entry->Name + ": the client crashed\n"));
    RunSideBySide(entries.size(), jobs, [&](size_t i) {
        Text lines = "";
        for (const Text& line : FindOutdated(*entries[i])) lines += line + "\n";
        WriteFile(fileOf(*entries[i]), AsBytes(lines));
    });
    std::map<Text, Text> features;
    for (const GalleryEntry* entry : entries) features[entry->Feature()] += Text(AsText(ReadFile(fileOf(*entry))));
    uint32_t count = 0;
    for (const auto& [feature, lines] : features) {
        WriteFile(Format("{0}/{1}.txt", folder, feature), AsBytes(lines));
        const uint32_t here = lines.Split("\n", true).Count();
        std::cout << feature << ": " << here << '\n';
        count += here;
    }
    return count;
}

}  // namespace

int main(int count, char** arguments) {
    // An empty argument counts as a missing one, so that a later one can be given without it.
    auto argument = [&](int i, const Text& otherwise) { return i < count && *arguments[i] ? Text(arguments[i]) : otherwise; };
    const auto jobs = [&](int i) { return std::max(std::atoi(std::string(argument(i, "1")).c_str()), 1); };
    // The exit status is 0 without faults, 1 with some and 2 for wrong arguments. The number
    // itself would not do: only its low 8 bits arrive, so 256 faults would look like none.
    if (argument(1, "") == "--unlisted") return PrintUnlisted() > 0;
    if (argument(1, "") == "--outdated") {
        Entries entries = FindEntries(argument(4, "all"));
        std::erase_if(entries, [](const GalleryEntry* entry) { return entry->IsPage; });
        if (!entries.empty()) return SaveOutdated(argument(2, "build/outdated"), jobs(3), entries) > 0;
        std::cerr << "The gallery has no window for " << argument(4, "all") << ".\n";
        return 2;
    }
    if (argument(1, "-").StartsWith("-")) {
        std::cerr << "gallery FOLDER JOBS [NAME [LANGUAGE]]\n";
        return 2;
    }
    const Text folder = arguments[1], name = argument(3, "all"), language = argument(4, "en");
    const Entries entries = FindEntries(name);
    const GalleryLook* look = std::ranges::find(kGalleryLooks, language.View(), &GalleryLook::Language);
    if (entries.empty() || look == std::end(kGalleryLooks)) {
        std::cerr << "The gallery has no line, window or feature " << name << " in the language " << language << ".\n";
        return 2;
    }
    uint32_t faults = Exhibition(folder, jobs(2)).Show(entries, *look);
    if (name == "all") faults += PrintUnlisted();
    std::cout << "See " << folder << "/index.html\n" << entries.size() << " windows, " << faults << " faults\n";
    return faults > 0;
}
