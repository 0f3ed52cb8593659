#pragma once

#include "engine/assets/FileSource.h"

namespace engine {
struct ComponentInfo;
}

namespace game {

using namespace engine;

/// A usable template for a window class, made from its described fields: a title, a widget for each field by its type, and a button that
/// closes it.
Text PlainLayout(const ComponentInfo& window);

/// The same files, and beside them a plain layout for each window class whose template is not among them. So a window can be opened, seen
/// and tested from the day it is written.
std::shared_ptr<FileSource> WithPlainLayouts(std::shared_ptr<const FileSource> files);

}  // namespace game
