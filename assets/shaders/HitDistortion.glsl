// Distorts the picture around a point of the screen, as a round normal map describes.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
uniform sampler2D _NormalTex;
uniform vec4 _ScreenPos;
uniform float _Aspect, _Size, _Intensity;
void main() {
    vec2 away = (point - _ScreenPos.xy) * vec2(1.0, _Aspect) / _Size;
    float inside = _ScreenPos.z > 0.0 ? clamp(1.0 - dot(away, away), 0.0, 1.0) : 0.0;
    vec2 shift = texture(_NormalTex, away * 0.5 + 0.5).xy * 2.0 - 1.0;
    fragment = texture(_MainTex, point + shift * vec2(1.0, 1.0 / _Aspect) * (_Size * _Intensity * inside));
}
#endif
