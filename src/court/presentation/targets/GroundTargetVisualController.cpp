#include "court/presentation/targets/GroundTargetVisualController.h"

#include "court/presentation/targets/PracticeUtil.h"
#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/ui/drawing/Canvas.h"

using namespace Platform;

namespace Gameplay {

namespace {

const ShaderProperty BorderColor{"_BorderColor"}, BorderMask{"_BorderMask"};

void Place(SceneObject& rectangle, const GroundTargetParams& parameters) {
    rectangle.transform.SetPosition(parameters.Position);
    rectangle.transform.localScale = {parameters.Scale.x, 1.0f, parameters.Scale.y};
}

Color Faded(Color color, float alpha) { return color.WithAlpha(color.a * alpha); }

// Moves the text of a target to a place where the net doesn't hide it. In tall windows, such as on phones, the camera
// looks from high above, and the net hides the ground just behind it. In wide windows, the camera is lower: the ground
// is visible through the net, but the tape at the top of the net hides a strip further back.
Vector3 ClearOfNet(Vector3 place, float depth, bool isWide) {
    constexpr float Hidden = 2.2f, TapeFrom = 4.5f, TapeTo = 6.5f;
    const float half = depth * 0.5f;
    if (!isWide) {
        place.z = std::max(place.z, Hidden + half);
    } else if (place.z + half > TapeFrom && place.z - half < TapeTo) {
        place.z = place.z < (TapeFrom + TapeTo) * 0.5f ? TapeFrom - half : TapeTo + half;
    }
    return place;
}

}  // namespace

void GroundTargetVisualController::SetupWithParameters(const GroundTargetParams& parameters,
                                                       const Marrowvale::Localization& texts) {
    Place(*mainTarget, parameters);
    renderers = {mainTarget->Get<MeshRenderer>()};
    renderers[0]->values.Set(BorderMask, GetTargetBorderMask(parameters));
    for (const GroundTargetParams& extra : parameters.ExtraTargets) AddExtraTarget(extra);

    const GroundTargetParams::ColorScheme& scheme = parameters.Colors;
    mayShowTap = scheme.NormalColor.a != 0.0f && parameters.EnableTapTutorial;
    flashAnimator->SetEnabled(mayShowTap);
    tapToTarget->transform.SetPosition(GetPosition());
    ShowPoints(parameters, texts);
    points = parameters.Points;
    targetType = parameters.Target;
    normalColors = {scheme.NormalColor, scheme.BorderColor};
    hitColors = {scheme.HitColor, scheme.HitBorderColor};
    SetTargetColor(normalColors);
    CacheCurrentColors();
    ExecuteFade(1.0f);
}

void GroundTargetVisualController::AddExtraTarget(const GroundTargetParams& parameters) {
    SceneObject& extra = Object().CreateChild("ExtraTarget");
    extra.layer = mainTarget->layer;
    Place(extra, parameters);
    auto& renderer = extra.Add<MeshRenderer>(renderers[0]->mesh, renderers[0]->materials[0]);
    renderer.values.Set(BorderMask, GetTargetBorderMask(parameters));
    extraTargets.push_back(&extra);
    renderers.push_back(&renderer);
}

void GroundTargetVisualController::ShowPoints(const GroundTargetParams& parameters,
                                              const Marrowvale::Localization& texts) {
    if (parameters.Points <= 0 || parameters.PointsScale <= 0.0f) {
        canvasPoints->Destroy();
        return;
    }
    const GroundTargetParams::ColorScheme& scheme = parameters.Colors;
    canvasPoints->transform.SetPosition(parameters.Position + Vector3::Up * 0.02f);
    textPoints->SetText(texts.GetLocalizedString(PracticeUtil::GetPointsMessageKey(parameters.Points)));
    textPoints->SetColor(scheme.TextColor);
    TextEffect shadow = textPoints->Shadow(), outline = textPoints->Outline();
    shadow.color = scheme.EnableShadow ? scheme.ShadowColor : Color::Clear;
    outline.color = scheme.EnableOutline ? scheme.OutlineColor : Color::Clear;
    textPoints->SetShadow(shadow);
    textPoints->SetOutline(outline);
    FitPoints(parameters.Scale, parameters.PointsScale);
}

Vector4 GroundTargetVisualController::GetTargetBorderMask(const GroundTargetParams& parameters) {
    constexpr float Width = 0.08f;  // in metres
    const auto [left, bottom, right, top] = parameters.BorderMask;
    const float across = Width / parameters.Scale.x, deep = Width / parameters.Scale.y;
    return {left != 0.0f ? across : 0.0f, bottom != 0.0f ? deep : 0.0f, right != 0.0f ? 1.0f - across : 1.0f,
            top != 0.0f ? 1.0f - deep : 1.0f};
}

// Scales the text to fit into the rectangle, without changing its proportions. The template has stretched the letters
// along the court, because they would otherwise look flat from the camera's low angle. Removes text that would be too
// small to read. The target's colour still shows how many points it is worth.
void GroundTargetVisualController::FitPoints(Vector2 rectangle, float wantedSize) {
    constexpr float Filled = 0.85f, SmallestShare = 0.6f;
    Transform& canvas = canvasPoints->transform;
    const Vector2 text{textPoints->PreferredWidth() * canvas.localScale.x,
                       textPoints->PreferredHeight() * canvas.localScale.y};
    const float size = std::min(wantedSize, Filled * std::min(rectangle.x / text.x, rectangle.y / text.y));
    if (size < SmallestShare * wantedSize) return canvasPoints->Destroy();
    canvas.localScale = canvas.localScale * size;
    pointsPlace = canvas.Position();
    pointsSize = text * size;
    PlacePoints();
    turning = Stage::Of(GetEngine())->screen.onTurned.Add([this](bool) { PlacePoints(); });
}

void GroundTargetVisualController::PlacePoints() {
    constexpr int OverNet = 1, BehindNet = -1;
    constexpr float Sign = 1.1f;  // the width of the hand that shows where to tap, in metres
    if (!canvasPoints) return;
    const bool isWide = Stage::Of(GetEngine())->screen.IsWide();
    Vector3 place = ClearOfNet(pointsPlace, pointsSize.y, isWide);
    if (mayShowTap) {  // centre the hand and the text as one group
        tapToTarget->transform.SetPosition(place - Vector3::Right * (pointsSize.x * 0.5f));
        place.x += Sign * 0.5f;
    }
    canvasPoints->transform.SetPosition(place);
    canvasPoints->Get<Canvas>()->sortingOrder = isWide ? OverNet : BehindNet;
}

void GroundTargetVisualController::ShowTap(bool shown) {
    if (mayShowTap && !isDestroyed) tapToTarget->SetActive(shown);
}

void GroundTargetVisualController::SetTargetColor(const Colors& colors) {
    for (const auto& renderer : renderers) {
        renderer->values.Set(Properties::Color, colors.fill);
        renderer->values.Set(BorderColor, colors.border);
    }
}

void GroundTargetVisualController::PlayHighlight() {
    constexpr float Seconds = 0.3f;
    isLit = true;
    ExecuteHighlight(normalColors, hitColors);
    anims.push_back(GetEngine().tweens.Wait(Seconds, [this] {
        if (isDestroyed) return;
        isLit = false;
        ExecuteHighlight(hitColors, normalColors);
    }));
}

void GroundTargetVisualController::ExecuteHighlight(const Colors& from, const Colors& to) {
    constexpr float Seconds = 0.2f;
    anims.push_back(GetEngine().tweens.FromTo(0.0f, 1.0f, Seconds, [this, from, to](float share) {
        SetTargetColor({Lerp(from.fill, to.fill, share), Lerp(from.border, to.border, share)});
    }));
    anims.back().SetEase(Ease::OutCirc);
}

void GroundTargetVisualController::ExecuteFade(float alpha) {
    constexpr float Seconds = 0.4f, TextSeconds = 0.25f;
    Tweens& tweens = GetEngine().tweens;
    anims.push_back(tweens.FromTo(1.0f - alpha, alpha, Seconds, [this](float shown) {
        SetTargetColor({Faded(currentColors.fill, shown), Faded(currentColors.border, shown)});
    }));
    if (!textPoints) return;
    anims.push_back(tweens.FromTo(1.0f - alpha, alpha, TextSeconds, [text = textPoints](float shown) {
        if (text) text->SetAlpha(shown);
    }));
}

void GroundTargetVisualController::AnimateFadeOut(std::function<void()> completion) {
    constexpr float WhileLit = 0.5f, Seconds = 0.25f;
    CacheCurrentColors();
    TweenSequence sequence = GetEngine().tweens.Sequence();
    sequence.AppendInterval(isLit ? WhileLit : 0.0f).AppendCallback([this] { ExecuteFade(0.0f); });
    sequence.AppendInterval(Seconds);
    if (completion) sequence.AppendCallback(std::move(completion));
    anims.push_back(sequence);
}

SceneObject& GroundTargetVisualController::Destroy() {
    if (!isDestroyed) {
        isDestroyed = true;
        flashAnimator->SetEnabled(false);
        Object().Destroy();
    }
    return Object();
}

void GroundTargetVisualController::OnDestroyed() {
    for (Tween& anim : anims) anim.Kill();
    anims.clear();
}

}  // namespace Gameplay
