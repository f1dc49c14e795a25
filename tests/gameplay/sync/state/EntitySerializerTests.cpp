/*
 * Checks which bytes a serialized entity produces, that reading back a message of zeros strips the
 * entity of its components, and that an unknown number in a message throws WireError.
 */
#include "gameplay/sync/state/EntitySerializer.h"

#include <gtest/gtest.h>

#include "ecs/contexts/Contexts.h"

using namespace Gameplay;

namespace {

TEST(EntitySerializer, NoComponentHasAMessageFormatYet) {
    Contexts world;
    GameEntity* entity = world.game().CreateEntity();
    entity->AddECSClock(7);
    entity->setECSStroker(true);
    const Platform::NetworkWriter message = EntitySerializer::SerializeEntity(*entity, 258);
    // 258 is 0x0102 and the low byte goes first, hence 2, 1, 0, 0.
    EXPECT_EQ(std::vector(message.Bytes().begin(), message.Bytes().end()), (std::vector<uint8_t>{2, 1, 0, 0, 0, 0}));

    Platform::NetworkReader reader(message.Bytes().subspan(2));
    EntitySerializer::DeserializeEntity(*entity, reader);
    EXPECT_TRUE(entity->Held().Empty());

    const uint8_t unknown[] = {1, 0, 0, 0, 70, 0, 0, 0};
    Platform::NetworkReader bad(unknown);
    EXPECT_THROW(EntitySerializer::DeserializeEntity(*entity, bad), Platform::WireError);
}

}  // namespace
