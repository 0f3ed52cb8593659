#pragma once

#include "tools/sources/Sources.h"

namespace game {

/// An SVG file becomes a PNG file of its width and height.
void MakePicture(const Source& source, Products& products);
/// An atlas gets a PNG file for each sprite that names an SVG file or a part of one.
void MakeAtlas(const Source& source, Products& products);
/// A film becomes an MP4 file in which a camera moves over a drawing, which it names as a sprite does.
void MakeFilm(const Source& source, Products& products);

}  // namespace game
