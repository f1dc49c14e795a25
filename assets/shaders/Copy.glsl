// Draws a texture over a whole target.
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
in vec2 point;
void main() { fragment = texture(_MainTex, point); }
#endif
