// Blurs a picture in one direction, which _Offsets holds as a share of it. Run it across and along.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
uniform vec4 _Offsets;
void main() {
    // Each outer pair lies between two pixels, whose mean the sampler gives for free.
    vec2 near = _Offsets.xy * 1.3846, far = _Offsets.xy * 3.2308;
    fragment = texture(_MainTex, point) * 0.2270 +
               (texture(_MainTex, point + near) + texture(_MainTex, point - near)) * 0.3162 +
               (texture(_MainTex, point + far) + texture(_MainTex, point - far)) * 0.0703;
}
#endif
