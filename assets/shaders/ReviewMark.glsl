// A ball's mark in an official review: an oval with a bright rim.
#pragma include Mark
#pragma queue 2560
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef FRAGMENT
uniform vec4 _RimColor;
void main() {
    float from_middle = length(place), soft = fwidth(from_middle) * 1.5 + 1e-4;
    float rim = smoothstep(0.9 - soft, 0.9, from_middle);
    fragment = mix(_Color, _RimColor, rim);
    fragment.a *= 1.0 - smoothstep(1.0 - soft, 1.0, from_middle);
}
#endif
