/*
 * Reads a developer's typed words one at a time, through a position that stops at the end of the
 * list.
 */
#include "screens/RequestWords.h"

#include "platform/data/Arguments.h"
#include "platform/data/TypeName.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

std::string RequestWords::ScreenOf(const std::type_info& request) {
    const std::string name = Platform::TypeName(request);
    if (name.ends_with('>')) return "";
    // "Marrowvale::BuyCoinsRequest" gives the 8 characters from index 12. Without a colon, npos +
    // 1 wraps to 0, so the name starts at the first character.
    return name.substr(name.rfind(':') + 1, name.rfind("Request") - name.rfind(':') - 1);
}

IUIWalletViewController& RequestWords::Wallet() const { return hub.Wallet(); }

double RequestWords::NextNumber() {
    const std::string word = NextText();
    if (word.empty() || word == "false") return 0.0;
    return word == "true" ? 1.0 : Platform::Arguments::Within("a request", word, -1e15, 1e15);
}

std::string RequestWords::NextText() { return next < words.size() ? words[next++] : ""; }

void RequestWords::Refuse() { throw Platform::DataError("These words don't match the fields of the screen's request"); }

}  // namespace Marrowvale
