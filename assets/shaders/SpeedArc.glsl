// An arc of a gauge, drawn clockwise from the bottom. _vMinFill and _vMaxFill are its ends, as shares of the whole
// circle. _Radius and _Width are shares of half the quad's size.
#pragma include Mark
#pragma queue 3050
#pragma pass blend=alpha cull=off depthWrite=off depthTest=off
#ifdef FRAGMENT
uniform float _vMinFill, _vMaxFill, _Radius, _Width;
const float Round = 6.2831853;

vec2 End(float share) { return _Radius * vec2(-sin(share * Round), -cos(share * Round)); }

void main() {
    float share = fract(atan(-place.x, -place.y) / Round + 1.0);
    float away = share >= _vMinFill && share <= _vMaxFill
                     ? abs(length(place) - _Radius)
                     : min(distance(place, End(_vMinFill)), distance(place, End(_vMaxFill)));
    float pixel = fwidth(length(place));
    fragment = vec4(_Color.rgb, _Color.a * clamp((_Width * 0.5 - away) / pixel + 0.5, 0.0, 1.0));
}
#endif
