// Included by effects that process a whole picture. Provides the position of each pixel and the source picture.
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

// Returns the size of a pixel of _MainTex, as a share of the picture.
vec2 Pixel() { return 1.0 / vec2(textureSize(_MainTex, 0)); }
#endif
