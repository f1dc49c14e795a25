#pragma once

#include "metagame/clients/people/PictureClient.h"

namespace Marrowvale {

// Returns what a PictureClient needs to show the players' profile pictures: a placeholder and a function that decodes
// images.
Metagame::PictureClient::Gallery PlayerPictures(const Platform::Engine& engine);

}  // namespace Marrowvale
