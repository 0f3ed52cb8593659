#pragma once

#include "engine/render/Picture.h"
#include "tests/client/SampleClient.h"

// The lines of the gallery. They stand in files named "...Gallery.cpp", one in each feature's folder; see docs/testing.md.
//
//     GALLERY(ShopWnd) { ShopWnd::Create(); }
//     GALLERY(ShopWnd_Packs, .Player = "late") { ShopWnd::Create(kPacksTab); }
//     GALLERY_PAGE(Buttons) { client.Show(R"(<Row stretch="all">...</Row>)"); }

namespace game {

/// The `client` in a line of the gallery.
class GalleryClient final : public SampleClient {
public:
    GalleryClient(const ClientOptions& options, bool takesPictures) : SampleClient(options), _takesPictures(takesPictures) {}

    /// An empty object that fills the screen, to put things on.
    Handle<SceneObject> Page();
    /// Puts a copy of this layout on the page. It can use the theme and the kit.
    Handle<SceneObject> Show(std::string_view layout);
    /// Adds the screen as it is now to a strip, which is then the line's picture.
    void Frame();
    const std::vector<Picture>& Frames() const { return _frames; }

private:
    const bool _takesPictures;
    Handle<SceneObject> _page;
    std::vector<Asset<Template>> _layouts;
    std::vector<Picture> _frames;
};

struct GalleryOptions {
    Text Player = "mid";
    /// In pixels, for a line that is made for one shape of the screen. Such a line is checked once, in English.
    Vector2 Size {};
    /// Faults whose texts contain one of these are intended, like the cut of a running line.
    Array<Text> Except {};
    /// Full screens always have it.
    bool HasMainBar = false;
};

struct GalleryEntry {
    /// For a window: its class, and "_State" where it has several lines.
    Text Name;
    Text File;
    bool IsPage = false;
    GalleryOptions Options {};
    std::function<void(GalleryClient& client)> Open;

    /// Empty for a page.
    Text WindowClass() const;
    /// The folder of its file.
    Text Feature() const;
};

std::span<const GalleryEntry> GalleryEntries();

/// Lists an entry, and makes a test of it for each look.
struct GalleryRegistrar {
    explicit GalleryRegistrar(GalleryEntry entry);
};

}  // namespace game

#define GALLERY(name, ...) GALLERY_ENTRY(name, false, __VA_ARGS__)
/// For anything but a window: no window has to open, and nothing is closed afterwards.
#define GALLERY_PAGE(name, ...) GALLERY_ENTRY(name, true, __VA_ARGS__)

#define GALLERY_ENTRY(name, isPage, ...)                                                                        \
    static void Open##name(::game::GalleryClient& client);                                                      \
    static const ::game::GalleryRegistrar listed##name {{#name, __FILE__, isPage, {__VA_ARGS__}, &Open##name}}; \
    static void Open##name(::game::GalleryClient& client)
