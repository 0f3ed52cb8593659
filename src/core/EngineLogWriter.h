#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "libs/utilities/Logger.h"

namespace game {

/// Writes to the engine log: texts, as soon as one ends in a line break, and records of the library logger with their levels. The client
/// doesn't use it; whoever looks for a fault can attach it to the logger.
class EngineLogWriter final : public ILogTarget {
public:
    void Write(std::string_view text);
    /// Writes the texts that still wait for a line break.
    void Flush();
    void Log(const LogRecord& record);

private:
    std::string _buffer;
};

/// Says which revision of the sources the scene was built from.
class SvnRevisionStub final : public Component {
    COMPONENT(SvnRevisionStub)

public:
    int32_t Revision() const { return m_Revision; }

private:
    int32_t m_Revision = 0;
};

}  // namespace game
