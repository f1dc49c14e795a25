#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A number in the corner of a card: red for new cards, green for possible upgrades.
class UILineupViewCardBadge final : public Platform::UiBehaviour {
public:
    enum class BadgeType { Upgrade, NewCard };

    void ActivateBadge(const std::string& text, BadgeType type);
    void DeactivateBadge() { Object().SetActive(false); }

    FIELDS(ground, text)

private:
    Platform::Ref<Platform::Picture> ground;
    Platform::Ref<Platform::Text> text;
};

// A card that can show a badge.
class IUIBadgeCardView {
public:
    virtual ~IUIBadgeCardView() = default;
    virtual void CardActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType type) = 0;
    virtual void CardDeactivateBadge() = 0;
};

}  // namespace Marrowvale
