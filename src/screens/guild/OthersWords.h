#pragma once

#include "social/chat/ChatController.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

// What others have written, as the player reads it: bad words are masked, and marks stand as they were typed.
inline std::string OthersWords(Platform::Engine& engine, const std::string& text) {
    return Platform::RichText::Escape(Chat::ChatController::Instance(engine)->Words.ReplaceSensitiveWords(text));
}

}  // namespace Marrowvale
