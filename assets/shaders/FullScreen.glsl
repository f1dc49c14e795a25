// For effects on whole pictures: where each pixel lies, and what is there.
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

// One pixel of _MainTex.
vec2 Pixel() { return 1.0 / vec2(textureSize(_MainTex, 0)); }
#endif
