// Blurs a picture in one direction, which _Offsets holds as a share of it. Run it across and along.
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef VERTEX
out vec2 point;
void main() {
    point = uv;
    gl_Position = vec4(position, 1.0);
}
#endif
#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 _Offsets;
in vec2 point;
void main() {
    // Each outer pair lies between two pixels, whose mean the sampler gives for free.
    vec2 near = _Offsets.xy * 1.3846, far = _Offsets.xy * 3.2308;
    fragment = texture(_MainTex, point) * 0.2270 +
               (texture(_MainTex, point + near) + texture(_MainTex, point - near)) * 0.3162 +
               (texture(_MainTex, point + far) + texture(_MainTex, point - far)) * 0.0703;
}
#endif
