#include "net/transport/MessageHandlers.h"

#include "net/transport/KcpSession.h"

namespace Net {

void WriteMessage(Platform::NetworkWriter& writer, const AnyMessage& message) {
    writer.Clear();
    writer.WriteUInt16(message.type.id);
    message.type.write(writer, message.value);
    if (writer.Size() > KcpSession::MaxMessage) {
        throw Platform::WireError(std::string(message.type.name) + " takes " + std::to_string(writer.Size()) +
                                  " bytes, which is more than the limit of " + std::to_string(KcpSession::MaxMessage));
    }
}

}  // namespace Net
