#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "libs/utilities/Logger.h"

namespace game {

/// Writes texts to the engine log, a line an entry, and the records of the library logger with the names of their levels. The client
/// doesn't use it; whoever looks for a fault can attach it to the logger.
class EngineLogWriter final : public ILogTarget {
public:
    void Write(std::string_view text);
    /// Writes out what has no line end yet.
    void Flush();
    void Log(const LogRecord& record);

private:
    std::string Buffer;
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
