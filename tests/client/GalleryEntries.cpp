/*
 * Collects the gallery's lines while static objects are being set up, and turns each into one
 * googletest case per look. A registrar stores its entry in a shared list and registers tests that
 * hold only the index; when such a test runs, it fetches the entry, has it inspected and reports
 * each fault as a failure. The client's methods serve the lines themselves: they fill one page and
 * collect pictures of it.
 */
#include "core/GData.h"
#include "engine/render/Stage.h"
#include "libs/utilities/Format.h"
#include "tests/client/Gallery.h"
#include "tests/client/gallery/Inspection.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace game {

namespace {

// A local static is made at its first use, so registrars in other source files can add to it
// whatever the order of static initialization.
std::vector<GalleryEntry>& Entries() {
    static std::vector<GalleryEntry> entries;
    return entries;
}

class EntryTest : public testing::Test {
public:
    EntryTest(size_t entry, const GalleryLook& look) : _entry(entry), _look(look) {}

private:
    // An index stays valid when the vector grows and moves its entries; a reference would not.
    size_t _entry;
    const GalleryLook& _look;

    void TestBody() override {
        for (const Fault& fault : Inspect(Entries()[_entry], _look).Faults) ADD_FAILURE() << fault.ToText();
    }
};

}  // namespace

Handle<SceneObject> GalleryClient::Page() {
    if (_page) return _page;
    _page = World::Make("Page", GData::MainCanvas);
    _page->SetAnchors({0, 0}, {1, 1});
    _page->SetCorners({}, {});
    return _page;
}

Handle<SceneObject> GalleryClient::Show(std::string_view layout) {
    return Duplicate(_layouts.emplace_back(Template::Parse(layout, "Assets/Bundles/GUI/Page"))->Root(), Page());
}

void GalleryClient::Frame() {
    // Steps even when no pictures are taken, so a line runs the same way in both cases.
    Engine.Step(1, 0);
    if (_takesPictures) _frames.push_back(Capture());
}

Text GalleryEntry::WindowClass() const {
    return IsPage ? "" : Name.Split("_").First();
}

Text GalleryEntry::Feature() const {
    return std::filesystem::path(File.View()).parent_path().filename().string();
}

std::span<const GalleryEntry> GalleryEntries() {
    return Entries();
}

GalleryRegistrar::GalleryRegistrar(GalleryEntry entry) {
    // Taken before the entry is added at the end, where it will have this index.
    const size_t index = Entries().size();
    const size_t looks = entry.Options.Size.X > 0 ? 1 : std::size(kGalleryLooks);
    for (const GalleryLook& look : std::span(kGalleryLooks).first(looks)) {
        const std::string suite = "Gallery_" + std::string(look.Language), name(entry.Name), file(entry.File);
        testing::RegisterTest(suite.c_str(), name.c_str(), nullptr, nullptr, file.c_str(), 1,
                              [index, &look] { return new EntryTest(index, look); });
    }
    Entries().push_back(std::move(entry));
}

}  // namespace game
