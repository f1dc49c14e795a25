// Unlit objects with a colour in each vertex, such as screens.
#pragma pass
#ifdef VERTEX
uniform vec4 _Color;
out vec3 shade;
void main() {
    shade = color.rgb * _Color.rgb;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
