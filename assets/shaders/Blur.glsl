// Blurs a picture in one direction. _Offsets is the direction and the reach of the blur, as a share of the picture's
// size. Run it once horizontally and once vertically.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
uniform vec4 _Offsets;
void main() {
    // Each sample is between two pixels, so the sampler returns their weighted average at no extra cost.
    vec2 near = _Offsets.xy * 1.3846, far = _Offsets.xy * 3.2308;
    fragment = texture(_MainTex, point) * 0.2270 +
               (texture(_MainTex, point + near) + texture(_MainTex, point - near)) * 0.3162 +
               (texture(_MainTex, point + far) + texture(_MainTex, point - far)) * 0.0703;
}
#endif
