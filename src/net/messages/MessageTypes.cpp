/*
 * Builds one description per match message, through which other code can create, copy, write and
 * read messages without knowing their C++ types. A single macro list is expanded twice, once to
 * define the TypeOf specializations and once to fill the array behind AllMessageTypes, so the two
 * can't differ. The functions in a description take untyped pointers, so callers must pass a
 * message of exactly the described type.
 */
#include "ecs/generated/components/rules.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/InputMessage.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/MessageFields.h"
#include "net/messages/MessageType.h"
#include "net/messages/SessionMessages.h"
#include "net/messages/StateMessages.h"

namespace Net {

namespace {

// Creates the description of T. The lambdas capture nothing, so they convert to plain function
// pointers and the result can be a compile-time constant. A shared_ptr<void> made from
// make_shared<T> still destroys the object as a T.
template <class T>
constexpr MessageType Describe(std::string_view name) {
    // The values are assigned by position, so they must follow the order of the members of
    // MessageType.
    return {
        name,
        MessageId(name),
        [] { return std::shared_ptr<void>(std::make_shared<T>()); },
        [](const void* message) { return std::shared_ptr<void>(std::make_shared<T>(*static_cast<const T*>(message))); },
        [](Platform::NetworkWriter& writer, const void* message) {
            // Messages without fields, such as CancelMatchMessage, add no data. Their id says
            // everything.
            if constexpr (!std::is_empty_v<T>) WriteValue(writer, *static_cast<const T*>(message));
        },
        [](Platform::NetworkReader& reader, void* message) {
            // Must skip the same types as the write function above.
            if constexpr (!std::is_empty_v<T>) ReadValue(reader, *static_cast<T*>(message));
        }};
}

}  // namespace

// The list of all match messages. Don't rename a message, because its id is calculated from its name. Older clients and
// servers wouldn't recognise the new id.
#define MATCH_MESSAGES(MESSAGE)                         \
    MESSAGE(Server, JoinMatchMessage)                   \
    MESSAGE(Server, JoinSpectatorMessage)               \
    MESSAGE(Server, PrepareMatchMessage)                \
    MESSAGE(Server, PreparingMatchMessage)              \
    MESSAGE(Server, EquippingMessage)                   \
    MESSAGE(Server, EquippedMessage)                    \
    MESSAGE(Server, ReadyForMatchMessage)               \
    MESSAGE(Server, StartMatchMessage)                  \
    MESSAGE(Server, LeftMatchMessage)                   \
    MESSAGE(Server, CancelMatchMessage)                 \
    MESSAGE(Server, GameplayErrorMessage)               \
    MESSAGE(Server, HealthCheckMessage)                 \
    MESSAGE(Server, LatencyLevelMessage)                \
    MESSAGE(Server, GameplayFeaturesCheatMessage)       \
    MESSAGE(Server, NullMessage)                        \
    MESSAGE(Server, MatchEndedMessage)                  \
    MESSAGE(Server, ReplayMatchEndedMessage)            \
    MESSAGE(Server, EndMatchPrize)                      \
    MESSAGE(Server, MatchEndOfferMessage)               \
    MESSAGE(Server, MatchEndArenaOfferMessage)          \
    MESSAGE(Gameplay, InputMessage)                     \
    MESSAGE(Server, StateChangeBallMessage)             \
    MESSAGE(Server, StateChangePlayerMessage)           \
    MESSAGE(Gameplay, ECSGameStateRemoteStateComponent) \
    MESSAGE(Gameplay, ECSEmojiInputComponent)           \
    MESSAGE(Server, BullseyeGameStateMessage)           \
    MESSAGE(Server, BullseyeEndMatchMessage)

// Defines TypeOf for one message. The adjacent literals join into a name such as
// "Server.JoinMatchMessage", so moving a message to another namespace changes its id too. The
// description is static, so references to it, such as those in LoopbackManager's queue, stay
// valid.
#define DEFINE_TYPE(Space, Message)                                                        \
    template <>                                                                            \
    const MessageType& TypeOf<Space::Message>() {                                          \
        static constexpr MessageType type = Describe<Space::Message>(#Space "." #Message); \
        return type;                                                                       \
    }
// The header only declares TypeOf, so using it with a type that isn't in the list compiles but
// doesn't link. Names in the list must have different 16-bit ids, because MessageType compares
// nothing else.
MATCH_MESSAGES(DEFINE_TYPE)

std::span<const MessageType* const> AllMessageTypes() {
#define LIST_TYPE(Space, Message) &TypeOf<Space::Message>(),
    // The array is static because the returned span only points to it.
    static const MessageType* const types[] = {MATCH_MESSAGES(LIST_TYPE)};
    return types;
}

}  // namespace Net
