// A ring on the court. _Radius and _Width are shares of half the quad's size. A ring with a radius of 0 is a disc.
#pragma include Mark
#pragma queue 2560
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef FRAGMENT
uniform float _Radius, _Width;
void main() {
    float away = abs(length(place) - _Radius), pixel = fwidth(length(place));
    fragment = vec4(_Color.rgb, _Color.a * clamp((_Width * 0.5 - away) / pixel + 0.5, 0.0, 1.0));
}
#endif
