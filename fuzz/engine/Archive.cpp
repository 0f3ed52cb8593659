/*
 * Opens arbitrary bytes as a zip archive, packs the entries that could be read into a new one, and
 * traps unless that one opens and gives back the same paths and contents.
 */
#include "engine/assets/FileSource.h"
#include "engine/assets/Manifest.h"
#include "engine/platform/Files.h"

using namespace engine;

/// Files that can be read can be packed again, and then read as the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    auto archive = OpenZip(Bytes(data, data + size));
    if (!archive) return 0;
    Array<ArchiveEntry> entries;
    for (uint32_t i = 0; i < archive->Paths().Count(); ++i) {
        try {
            // Added before the manifest is parsed, so content that is no manifest still gets
            // packed.
            entries.Add({archive->Paths()[i], archive->Read(i)});
            Manifest::Parse(AsText(entries.Last().Content));
        } catch (const Error&) {
        }
    }
    if (entries.IsEmpty()) return 0;
    auto packed = OpenZip(WriteArchive(entries));
    if (!packed || packed->Paths().Count() != entries.Count()) __builtin_trap();
    for (uint32_t i = 0; i < entries.Count(); ++i) {
        // Matched by path, so the packed order is free to differ.
        auto same = std::ranges::find(entries, packed->Paths()[i], &ArchiveEntry::Path);
        if (same == entries.end() || packed->Read(i) != same->Content) __builtin_trap();
    }
    return 0;
}
