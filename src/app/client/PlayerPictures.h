#pragma once

#include "metagame/clients/people/PictureClient.h"

namespace Marrowvale {

// Shows the pictures that players have of themselves on the engine's stage.
Metagame::PictureClient::Gallery PlayerPictures(const Platform::Engine& engine);

}  // namespace Marrowvale
