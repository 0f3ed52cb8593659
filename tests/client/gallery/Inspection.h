#pragma once

#include "tests/client/Gallery.h"
#include "tests/client/gallery/Faults.h"

namespace game {

struct GalleryLook {
    std::string_view Language;
    Vector2 ScreenSize;
};
inline constexpr GalleryLook kGalleryLooks[] {{"en", {1280, 720}}, {"tw", {960, 720}}, {"jp", {1680, 720}}};

struct Inspection {
    Array<Fault> Faults;
    /// Empty unless they were asked for; several for a strip.
    std::vector<Picture> Pictures;
};

/// Opens the entry in a client of its own, looks at it, closes it and looks at what is left.
Inspection Inspect(const GalleryEntry& entry, const GalleryLook& look, bool takesPictures = false);

/// True for a full screen, and for an entry that asks for the main bar.
bool NeedsMainBar(const GalleryEntry& entry);
/// Closes the windows like a player, the topmost first. Full screens, and what stays open, are destroyed as when the next screen comes.
void CloseAll(Driver& client, const Handle<Component>& shown);

/// The window classes of the program that none of the entries shows, and names that two entries have.
Array<Fault> FindUnlisted(std::span<const GalleryEntry> entries);

}  // namespace game
