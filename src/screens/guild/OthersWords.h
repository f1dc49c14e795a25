#pragma once

#include "social/chat/ChatController.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

// Prepares a text by another player for display: masks offensive words, and escapes markup so that it shows as typed.
inline std::string OthersWords(Platform::Engine& engine, const std::string& text) {
    return Platform::RichText::Escape(Chat::ChatController::Instance(engine)->Words.ReplaceSensitiveWords(text));
}

}  // namespace Marrowvale
