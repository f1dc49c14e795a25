#pragma once

#include "social/chat/ChatController.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

// Masks offensive words in another player's text, and escapes markup, so that the text appears as it was typed.
inline std::string SanitizeUserText(Platform::Engine& engine, const std::string& text) {
    return Platform::RichText::Escape(Chat::ChatController::Instance(engine)->Words.ReplaceSensitiveWords(text));
}

}  // namespace Marrowvale
